// Hi-lo as a phase. The arcade leads here, and so can the lobby's notices.
#include "core/CheckAge.h"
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

// Brings the hi-lo panel up with top bar and back button, and connects it to the server's answers.
// The panel itself decides which answers it still wants. Leaving sends no request to end a game,
// so one may stay open on the server and come back through StartAck at the next start.
class PhaseMinigameHighLow final : public PhaseBase {
    static PanelHiLo& Screen() { return *Prefabs().panelHiLo(); }

    void OnInit() override {}
    void OnEnter() override {
        OVNetwork& server = *OVNetwork::Instance();
        AchievementUI::CanShowPopup(true);
        UIPopupPanelManager::Play(&Screen(),
                                  {Ref<UIPopupPanel>(Prefabs().panelTopMenu()), Ref<UIPopupPanel>(Prefabs().panelBtnBack())});
        Prefabs().panelBtnBack()->AddBackBtnClickDelegate(Bind<&PhaseMinigameHighLow::BackBtnClick>(this));
        // Connected before PlayReady offers the stakes, so the answer to the first request already
        // finds the panel.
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
    /// A notice also leads those here whom the arcade would first ask for their age.
    void BackBtnClick() {
        // Asked once, so that lobby state and game mode agree: an adult returns to the arcade with
        // MiniGame, anyone else to the menu with Invalid.
        const bool toArcade = CheckAge::IsAdultUser();
        PlayWithFriendManager::Instance()->CancelFriendBattle();
        // The state is chosen before the phase changes, so the lobby has it when it opens.
        PhaseMainmenu::SetState(toArcade ? PhaseMainmenu::State::Minigame : PhaseMainmenu::State::Menu);
        PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
        GameManager::Instance()->ChangeGameMode(toArcade ? CommonDefine::GameMode::MiniGame : CommonDefine::GameMode::Invalid);
    }
};
COMPONENT(PhaseMinigameHighLow, PhaseBase)

}  // namespace bowling
