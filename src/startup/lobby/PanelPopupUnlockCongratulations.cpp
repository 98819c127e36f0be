#include "startup/lobby/PanelPopupUnlockCongratulations.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Modes.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/widgets/Label.h"
#include "modes/stages/StageManager.h"

namespace bowling {

COMPONENT(PanelPopupUnlockCongratulations, UIPopupPanel)

using CommonDefine::UnLockTypes;

void PanelPopupUnlockCongratulations::OnIn(bool) {
    const bool isSaga = UnLockType == UnLockTypes::Saga;
    m_labelName->SetKey(isSaga ? "PanelPopupUnLock_ChallengeSaga" : "MainMenu_Challenge");
    m_imageChallege->SetActive(!isSaga);
    m_imageSaga->SetActive(isSaga);
}

void PanelPopupUnlockCongratulations::OnPlay() {
    if (UnLockType == UnLockTypes::Challenge) {
        GameManager& game = *GameManager::Instance();
        game.ChangeGameMode(CommonDefine::GameMode::Single);
        game.CurMissionGroupID = 0;
        game.CurChallengeID    = -1;  // it belongs to no week
        StageManager::Instance()->SetStageIndex(ShardConfigInfo::Instance()->TutorialChallengeStageID(),
                                                CommonDefine::StageObjectKeys::My, EquipmentManager::Instance()->CurrentLaneId());
        PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::SingleGameReady);
    }
    OutNow();
}

}  // namespace bowling
