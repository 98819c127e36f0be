/*
 * Opens the tutorial challenge with a sound and the configured score to reach; unlike
 * PanelSingleIntro, Play does not start the closing itself.
 */
#include "modes/challenge/PanelSingleTutorialIntro.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelSingleTutorialIntro, UIPopupPanel)

void PanelSingleTutorialIntro::Play() {
    SetActive(true);
    AudioManager::Instance()->PlayAudioClip(openAudioClip, AudioType::Effect);
    m_LBStageDesc->SetText(
        LocalMgr::Get("PanelSingleIntro_StageDesc", ShardConfigInfo::Instance()->TutorialChallengeClearScore()));
}

}  // namespace bowling
