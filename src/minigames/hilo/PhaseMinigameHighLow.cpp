// Hi-lo as a phase. The arcade leads here, and so can the lobby's notices.
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "minigames/hilo/PanelHiLo.h"
#include "net/game/OVNetwork.h"
#include "rewards/awards/AchievementUI.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "startup/profile/PanelMyInfo.h"
#include "ui/Doors.h"
#include "ui/PanelBtnBack.h"

namespace bowling {

class PhaseMinigameHighLow final : public PhaseBase {
    static PanelHiLo& Screen() { return *Prefabs().panelHiLo(); }

    void OnInit() override {}
    void OnEnter() override {
        OVNetwork& server = *OVNetwork::Instance();
        AchievementUI::CanShowBanner(true);
        AchievementUI::CanShowPopup(true);
        UIPopupPanelManager::Play(&Screen(),
                                  {Ref<UIPopupPanel>(Prefabs().panelTopMenu()), Ref<UIPopupPanel>(Prefabs().panelBtnBack())});
        Prefabs().panelBtnBack()->AddBackBtnClickDelegate(Bind<&PhaseMinigameHighLow::BackBtnClick>(this));
        server.HiLowStartAck  = Bind<&PanelHiLo::StartAck>(&Screen());
        server.HiLowPlayAck   = Bind<&PanelHiLo::PalyAck>(&Screen());
        server.HiLowRewardAck = Bind<&PanelHiLo::RewardAck>(&Screen());
        Screen().PlayReady();
    }
    void OnLeave(CommonDefine::Phase) override {
        PlayWithFriendsUI::CloseGameMatch();
        Screen().Out();
        Prefabs().panelBtnBack()->Out();
        Prefabs().panelTopMenu()->Out();
    }
    void BackBtnClick() {
        PlayWithFriendManager::Instance()->CancelFriendBattle();
        PhaseMainmenu::SetState(PhaseMainmenu::State::Minigame);
        PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
        GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::MiniGame);
    }
};
COMPONENT(PhaseMinigameHighLow, PhaseBase)

}  // namespace bowling
