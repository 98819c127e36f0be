#include "shop/currency/PanelPopupIng.h"

#include "core/TimeHelper.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelPopupIng, UIPopupPanel)

/// An answer that takes longer will not come.
static constexpr float LongestWait = 20;

void PanelPopupIng::Open(const char* message) {
    labelMsg->SetKey(message);
    m_openedAt = TimeHelper::realtimeSinceStartup();
    if (!IsPopup || IsLeaving()) UIPopupPanelManager::PlayPopup(this);
}

void PanelPopupIng::OnUpdate() {
    const bool isHopeless = TimeHelper::realtimeSinceStartup() - m_openedAt >= LongestWait || !OVNetwork::Instance()->IsLogin();
    if (isHopeless && !IsLeaving()) Out();
}

}  // namespace bowling
