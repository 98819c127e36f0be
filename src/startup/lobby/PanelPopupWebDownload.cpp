/*
 * Leafs through pages by sliding one strip sideways and lighting the mark of the page in view.
 * OnIn and a finished drag both go through Show, which forces the page into range.
 */
#include "startup/lobby/PanelPopupWebDownload.h"

#include "engine/services/Device.h"
#include "engine/storage/Settings.h"
#include "engine/widgets/ScrollView.h"

namespace bowling {

COMPONENT(PanelPopupWebDownload, UIPopupPanel)

void PanelPopupWebDownload::OnIn(bool) {
    m_UIDraggablePanel->restrictsAfterDrag = false;
    Show(m_nPage, true);
}

void PanelPopupWebDownload::Show(int page, bool isInstant) {
    // Without marks the inner max keeps the upper bound at 0, as clamp needs bounds in order.
    page = std::clamp(page, 0, std::max(static_cast<int>(goIndex.size()) - 1, 0));
    for (int i = 0; const Ref<Object>& mark : goIndex) mark->SetActive(i++ == page);
    const Vec3 place(-pageWidth * static_cast<float>(page), 0);
    isInstant ? m_UIDraggablePanel->MoveTo(place) : m_UIDraggablePanel->SpringTo(place);
}

/// To the page that is nearest.
void PanelPopupWebDownload::OnDragFinished() {
    m_UIDraggablePanel->StopMomentum();
    // The strip moves left as pages advance: x = -700 gives 700 / 460 = 1.52, so page 2.
    Show(static_cast<int>(std::lround(-m_UIDraggablePanel->Owner()->LocalPosition().x / pageWidth)), false);
}

void PanelPopupWebDownload::OnGoogleStore() { Service<Device>().OpenLink(Settings::Text("GoogleStoreUrl")); }
void PanelPopupWebDownload::OnAppleStore() { Service<Device>().OpenLink(Settings::Text("AppleStoreUrl")); }

}  // namespace bowling
