/*
 * Shows a picture whose button leads to a place in the lobby or to another game, depending on
 * which SetTexture overload was called last. For a promotion, OnGo opens the link, OnAppFocus
 * reports an installed package, and NotifyPayReward records it and closes the popup. The reward
 * listener is registered only while the popup is enabled.
 */
#include "startup/lobby/PanelPopupNotice.h"

#include "core/PhaseManager.h"
#include "engine/services/Device.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "net/web/CrossPromotionManager.h"
#include "startup/lobby/PhaseMainmenu.h"

namespace bowling {

COMPONENT(PanelPopupNotice, UIPopupPanel)

using CommonDefine::NoticeMove;

bool PanelPopupNotice::m_bIsPopup = false;

void PanelPopupNotice::SetTexture(const std::shared_ptr<Texture>& tex, NoticeMove noticeMove) {
    texNotice->texture = tex;
    m_type             = eType::Notice;
    m_noticeMove       = noticeMove;
}
void PanelPopupNotice::SetTexture(const std::shared_ptr<Texture>& tex, std::string goUrl, std::string packageName,
                                  CommonDefine::RewardType rewardType) {
    texNotice->texture = tex;
    m_type             = eType::CrossPromotion;
    m_goUrl            = std::move(goUrl);
    m_packageName      = std::move(packageName);
    m_rewardType       = rewardType;
}

void PanelPopupNotice::OnEnabled() {
    m_bIsPopup = true;
    OVNetwork::Instance()->AddNotifyPayReward(Bind<&PanelPopupNotice::NotifyPayReward>(this));
}
void PanelPopupNotice::OnDisabled() {
    m_bIsPopup = false;
    OVNetwork::Instance()->DeleteNotifyPayReward(Bind<&PanelPopupNotice::NotifyPayReward>(this));
}

void PanelPopupNotice::OnGo() {
    // A promotion leaves the popup open, so that OnAppFocus can still run on return. A notice
    // without a destination does nothing here.
    if (m_type == eType::CrossPromotion) {
        Service<Device>().OpenLink(m_goUrl);
    } else if (m_noticeMove != NoticeMove::Invalid) {
        OutNow();
        // Set before the phase change below, because the lobby looks for it on being entered.
        PhaseMainmenu::SetNoticeMove(m_noticeMove);
        // The lobby leads on when it is entered; a game is played to its end first.
        PhaseManager& phases = *PhaseManager::Instance();
        if (phases.CurrentPhase() == CommonDefine::Phase::Mainmenu) phases.ChangePhase(CommonDefine::Phase::Mainmenu);
    }
}

/// He comes back from the store, perhaps with the other game.
void PanelPopupNotice::OnAppFocus() {
    // If the package is not there yet nothing is sent, and the next return to the app checks
    // again.
    if (m_type == eType::CrossPromotion && Service<Device>().IsInstalled(m_packageName))
        OVNetwork::Instance()->NotifyADReward(static_cast<int>(m_rewardType), "PopupNotice");
}
void PanelPopupNotice::NotifyPayReward(CommonDefine::RewardType, CommonDefine::RewardCostType, int, int) {
    if (m_type == eType::CrossPromotion) CrossPromotionManager::Instance()->SaveLocalCPInfo(m_packageName);
    Out();
}

}  // namespace bowling
