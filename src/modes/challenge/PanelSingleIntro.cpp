/*
 * Announces a game with a sound and, where the player is alone, with the stage and the score to
 * reach, then starts to close at once.
 */
#include "modes/challenge/PanelSingleIntro.h"

#include "core/GameManager.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "match/top/PanelGameTopSingle.h"

namespace bowling {

COMPONENT(PanelSingleIntro, UIPopupPanel)

void PanelSingleIntro::Play() {
    const GameManager& game  = *GameManager::Instance();
    const GameRules&   rules = game.Rules();
    SetActive(true);
    AudioManager::Instance()->PlayAudioClip(openAudioClip, AudioType::Effect);
    // Other displays leave both labels as they are but still get the sound and the closing.
    // Offline play changes the title alone; the goal is written either way.
    if (rules.display == MatchDisplay::Alone) {
        m_LBStage->SetText(rules.isOffline ? LocalMgr::Get("PopupFail_LabelPlay Offline")
                                           : LocalMgr::Get("PanelSingleIntro_StageNum", game.CurChallengeID));
        m_LBStageDesc->SetText(LocalMgr::Get("PanelSingleIntro_StageDesc", PanelGameTopSingle::ClearScore()));
    }
    Out();  // it is seen on its way out
}

}  // namespace bowling
