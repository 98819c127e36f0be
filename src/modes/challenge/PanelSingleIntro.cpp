#include "modes/challenge/PanelSingleIntro.h"

#include "core/GameManager.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/WeeklyChallengeScore.h"

namespace bowling {

COMPONENT(PanelSingleIntro, UIPopupPanel)

void PanelSingleIntro::Play() {
    using enum CommonDefine::GameMode;
    const GameManager& game = *GameManager::Instance();
    const auto         mode = game.CurrentGameMode();
    SetActive(true);
    AudioManager::Instance()->PlayAudioClip(openAudioClip, AudioType::Effect);
    if (mode == Single || mode == OffLineGame) {
        m_LBStage->SetText(mode == Single ? LocalMgr::Get("PanelSingleIntro_StageNum", game.CurChallengeID)
                                          : LocalMgr::Get("PopupFail_LabelPlay Offline"));
        m_LBStageDesc->SetText(LocalMgr::Get("PanelSingleIntro_StageDesc",
                                             WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(game.CurChallengeID)));
    }
    Out();  // it is seen on its way out
}

}  // namespace bowling
