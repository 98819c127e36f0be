/*
 * Leads the player into the weekly challenge, either to the map or straight into a learning game,
 * and back out again. Both ways set the Single game mode first, and every game started here passes
 * through Play, which stores the IDs and stage before changing the phase. The back button's
 * delegate is added on opening and removed on closing, so the two must stay paired.
 */
#include "modes/challenge/WeeklyChallengeUI.h"

#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "modes/challenge/PanelMySingleInfo.h"
#include "modes/challenge/PanelSingleMap.h"
#include "modes/stages/StageManager.h"
#include "services/ABTestManager.h"
#include "ui/PanelBtnBack.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(WeeklyChallengeUI, Component)

using CommonDefine::GameMode;

bool WeeklyChallengeUI::IsOpen() {
    const auto map = Prefabs().panelSingleMain();
    return map && map->_activeSelf();
}

void WeeklyChallengeUI::OpenWeeklyChallenge() {
    GameManager::Instance()->ChangeGameMode(GameMode::Single);
    // Bound to the singleton, the same object that Close binds as this when it removes the
    // delegate.
    Prefabs().panelBtnBack()->AddBackBtnClickDelegate(Bind<&WeeklyChallengeUI::BackBtnClick>(Instance()));
    UIPopupPanelManager::PlayPopup(Prefabs().panelSingleMain(), {Prefabs().panelMySingleInfo(), Prefabs().panelBtnBack()});
}

bool WeeklyChallengeUI::IsLearning() {
    const AccountManager& account = *AccountManager::Instance();
    // All three must hold: the new tutorial is switched on, the player is a new installer, and he
    // has no learning game counted yet.
    return ABTestManager::Instance()->GetTutorialNewVersion() && account.IsNewInstaller && account.ChallengeTutorialCount == 0;
}

void WeeklyChallengeUI::OnSignIn() {
    // These flags are static and outlive the account, so what the last player left is cleared
    // here.
    EndTutorialChallenge = OpenTutorialChallenge = false;
    LockChallenge                                = IsLearning() && !AccountManager::Instance()->IsTutorialWin;
}

void WeeklyChallengeUI::ClickOpenWeeklyChallenge() {
    // Checked before the assets, so a beginner starts the learning game even when "Hurdle" is not
    // there.
    if (IsLearning()) return OkTutorialChallenge();
    if (DownloadAssetManager::Instance()->IsAsset("Hurdle")) return OpenWeeklyChallenge();
    PopupUI::OpenNotice(LocalMgr::Get("PanelJackpotKing_StageDownload_Title"),
                        LocalMgr::Get("PanelJackpotKing_StageDownload_Msg"));
}

// Marks the learning game in CurChallengeID; map progress starts at 1, so the two do not meet.
constexpr int FirstSteps = -1;

bool WeeklyChallengeUI::IsFirstSteps() {
    const GameManager& game = *GameManager::Instance();
    // The mode is checked as well, because BackBtnClick leaves CurChallengeID as it was.
    return game.CurrentGameMode() == GameMode::Single && game.CurChallengeID == FirstSteps;
}

void WeeklyChallengeUI::OkTutorialChallenge() {
    GameManager::Instance()->ChangeGameMode(GameMode::Single);
    Play(FirstSteps, ShardConfigInfo::Instance()->TutorialChallengeStageID(), 0);
}

void WeeklyChallengeUI::Play(int nChallengeID, int nStageID, int nMissionID) {
    GameManager& game      = *GameManager::Instance();
    game.CurMissionGroupID = nMissionID;
    game.CurChallengeID    = nChallengeID;
    StageManager::Instance()->SetStageIndex(nStageID, CommonDefine::StageObjectKeys::My,
                                            EquipmentManager::Instance()->CurrentLaneId());
    // Comes last, so the new phase finds the IDs and the stage already set.
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::SingleGameReady);
}

void WeeklyChallengeUI::BackBtnClick() {
    GameManager::Instance()->ChangeGameMode(GameMode::Invalid);
    Close();
}

void WeeklyChallengeUI::Close() {
    Prefabs().panelBtnBack()->DeleteBackBtnClickDelegate(Bind<&WeeklyChallengeUI::BackBtnClick>(this));
    // The panels have different types, so each is turned into a Ref to their common base for one
    // loop.
    for (const Ref<UIPopupPanel>& panel :
         {Ref<UIPopupPanel>(Prefabs().panelBtnBack()), Ref<UIPopupPanel>(Prefabs().panelMySingleInfo()),
          Ref<UIPopupPanel>(Prefabs().panelSingleMain())})
        panel->Out();
}

}  // namespace bowling
