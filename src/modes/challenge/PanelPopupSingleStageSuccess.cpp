/*
 * Shows the score of a cleared challenge, its stars and a sound for them. SetInfo must come before
 * OnIn, which turns m_Score into stars and notes whether the last stage has just been cleared.
 * OnDisabled passes that note on to the map and then runs the callback.
 */
#include "modes/challenge/PanelPopupSingleStageSuccess.h"

#include "core/GameManager.h"
#include "core/UILocalizationManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/PanelPopupSingleStagePlay.h"
#include "modes/challenge/PanelSingleMap.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "shop/offers/PanelPopupHeartOffer.h"

namespace bowling {

COMPONENT(PanelPopupSingleStageSuccess, UIPopupPanel)

void PanelPopupSingleStageSuccess::SetInfo(int nScore) {
    m_Score = nScore;
    UILabelTitle->SetText(LocalMgr::Get("PanelPopupSingleStageSuccess_Title", GameManager::Instance()->CurChallengeID));
    UILabelScore->SetText(LocalMgr::Get("Number", nScore));
}

void PanelPopupSingleStageSuccess::OnIn(bool) {
    m_bFirstClearLastStage = !PanelSingleMap::bClearGame && WeeklyChallengeInfo::Instance()->CheckClearLastStage();
    // A cleared stage shows at least one star, even where StarsOf gives 0.
    const int stars        = std::max(StarsOf(m_Score), 1);
    for (int i = 0; const Ref<Object>& star : m_UISpriteStarSlot) star->SetActive(i++ < stars);
    AniStar->Play();
    Run(PlayStarSound(stars));
}

Routine PanelPopupSingleStageSuccess::PlayStarSound(int nCount) {
    for (size_t i = 0; i < std::min(m_fSoundTime.size(), static_cast<size_t>(nCount)); ++i) {
        // The waits add up: times of 0.5, 0.3 and 0.3 sound at 0.5, 0.8 and 1.1 seconds. Stars
        // without a time stay silent.
        co_await Seconds(m_fSoundTime[i]);
        AudioManager::Instance()->PlayAudioClip(StarSound, AudioType::Effect);
    }
}

void PanelPopupSingleStageSuccess::OnUpdate() {
    if (IsBackPressed()) OutNow();
}

void PanelPopupSingleStageSuccess::OnOut() { PanelPopupHeartOffer::CheckHeardOffer(); }

void PanelPopupSingleStageSuccess::OnDisabled() {
    // Set before the callback, so that a map drawn from within it already finds the flag.
    PanelSingleMap::bClearGame = m_bFirstClearLastStage;
    m_back();
}

}  // namespace bowling
