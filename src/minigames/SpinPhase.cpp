/*
 * Drives the turns that slot machine and wheel have in common, while the derived phase supplies
 * the screen, the price and the spin itself. Ready hands the turn to the player, Ask starts a
 * spin, and calling Ready again after it either starts the next of the run or ends it. The count
 * in m_remaining links the two.
 */
#include "minigames/SpinPhase.h"

#include "rewards/awards/AchievementUI.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "startup/profile/PanelMyInfo.h"
#include "ui/Doors.h"
#include "ui/PanelBtnBack.h"

namespace bowling {

COMPONENT(SpinPhase, PhaseBase)

PanelMyInfo& SpinPhase::Bar() { return *Prefabs().panelTopMenu(); }

void SpinPhase::OnEnter() {
    // A run that was cut short by leaving would otherwise go on by itself in Ready.
    m_remaining = 0;
    UIPopupPanelManager::Play(&Screen(),
                              {Ref<UIPopupPanel>(Prefabs().panelTopMenu()), Ref<UIPopupPanel>(Prefabs().panelBtnBack())});
    Prefabs().panelBtnBack()->AddBackBtnClickDelegate(Bind<&SpinPhase::Leave>(this));
    Ready();
}

void SpinPhase::OnLeave(CommonDefine::Phase) {
    PopupUI::CloseTouchDefence();  // a friend's challenge may lead away while it turns
    PlayWithFriendsUI::CloseGameMatch();
    Screen().Out();
    Prefabs().panelBtnBack()->Out();
    Bar().Out();
}

void SpinPhase::Leave() {
    PlayWithFriendManager::Instance()->CancelFriendBattle();
    GoBack();
}

void SpinPhase::Ready() {
    if (m_remaining > 0) return Ask(m_remaining);
    AchievementUI::CanShowBanner(true);
    AchievementUI::CanShowPopup(true);
    Bar().StartUpdateMoney();
    PlayReady();
}

void SpinPhase::Ask(int spins) {
    if (!IsEnter()) return;  // he has left with a finger on the machine, and lets go now
    // Asked for 10 with money for 4, it keeps 4, and 3 once this spin is taken off. The balance is
    // read anew for each spin, so a run shortens if the money goes elsewhere.
    m_remaining = static_cast<int>(std::min<int64_t>(spins, Affordable()));
    if (m_remaining < 1) {
        // Ready must find no run here, or it would ask again. It comes before the shop, so the
        // player has his turn back when that closes.
        m_remaining = 0;
        Ready();
        return OpenShop();
    }
    --m_remaining;
    AchievementUI::CanShowBanner(false);
    AchievementUI::CanShowPopup(false);
    // The bar catches up before it stops, and stops before Spin asks the server, so the answer
    // cannot show in it.
    Bar().UpdateChipNow();
    Bar().StopUpdateMoney();
    Spin();
}

}  // namespace bowling
