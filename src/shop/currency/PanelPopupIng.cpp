/*
 * Shows a waiting message and takes it away after LongestWait seconds or when the login is lost.
 */
#include "shop/currency/PanelPopupIng.h"

#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelPopupIng, UIPopupPanel)

/// An answer that takes longer will not come.
static constexpr float LongestWait = 20;

void PanelPopupIng::Open(const char* message) {
    labelMsg->SetKey(message);
    m_patience = Countdown(LongestWait);
    // A popup already up only gets the new message and a fresh countdown; one on its way out is
    // played again.
    if (!IsPopup || IsLeaving()) UIPopupPanelManager::PlayPopup(this);
}

void PanelPopupIng::OnUpdate() {
    const bool isHopeless = m_patience.IsOver() || !OVNetwork::Instance()->IsLogin();
    if (isHopeless && !IsLeaving()) Out();
}

}  // namespace bowling
