/*
 * Plays the end of a jackpot game as one timed routine. OnIn shows the first stage and starts
 * Celebrate, which counts the score up, switches to the second stage with flowers or chips, waits
 * and closes the popup. SetResultUI picks what is visible from the stage and the layout. Score and
 * chips are read from BowlingGameSystem, so they must be stored there before the popup opens.
 */
#include "minigames/jackpot/PanelJackpotResult.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "services/ABTestManager.h"
#include "simulation/BowlingGameSystem.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelJackpotResult, UIPopupPanel)

static bool IsNewLayout() { return ABTestManager::Instance()->GetJackpotKingNewVersion() == 1; }

void PanelJackpotResult::OnIn(bool) {
    SetResultUI(true);
    Run(Celebrate());
}

Routine PanelJackpotResult::Celebrate() {
    constexpr float CountFrom = 0.5f, CountTo = 1.1f, PauseOfOld = 2, Flowers = 2, Chips = 3.5f;
    Run(UIUtility::ChipLabelAnim(labelScore, CountFrom, CountTo, 0, BowlingGameSystem::Instance()->LastMyScore()));
    co_await Seconds(CountFrom);
    AudioManager::Instance()->PlayAudioClip(ScoreAudioClip, AudioType::Effect);
    // The count runs beside this routine and ends at 1.1 s, so 0.6 s remain after the sound. The
    // older layout waits 2.6 s here, and its whole show takes 0.5 + 2.6 + 3.5 = 6.6 s against 3.1
    // s in the new one.
    co_await Seconds(CountTo - CountFrom + (IsNewLayout() ? 0 : PauseOfOld));
    SetResultUI(false);
    AudioManager::Instance()->PlayAudioClip(ResultAudioClip, AudioType::Effect);
    co_await Seconds(IsNewLayout() ? Flowers : Chips);
    ClosePopup();
}

void PanelJackpotResult::SetResultUI(bool bIsFirst) {
    // False in both stages of the new layout, so there the chip labels stay hidden and their texts
    // are not set.
    const bool showsChips = !bIsFirst && !IsNewLayout();
    Switch(goParticleFlower, !bIsFirst && IsNewLayout());
    for (const Ref<Object>& chips : {goParticleChip, goChip}) Switch(chips, showsChips);
    labelJackpotKingRewardCount->SetActive(showsChips);
    if (!showsChips) return;
    labelJackpotKingRewardCount->SetText(
        LocalMgr::Get("PanelJackpotKingResult_JackpotKingRewardCount", ShardConfigInfo::Instance()->JackpotKingRewardCount()));
    labelChip->SetText(LocalMgr::Get("Number", BowlingGameSystem::Instance()->CurrentGameFinalWinChip));
}

/// Whoever has paid in chips is offered one game more, while the season runs.
void PanelJackpotResult::ClosePopup() {
    const bool isOffered = !JackpotKingUI::bIsViewADForJackpotKing && JackpotKingUI::Instance()->IsSeasonOn();
    OutNow();
    // When the offer opens, the phase is not changed here; declining the offer does that.
    if (isOffered)
        PopupUI::OpenJackpotResultAd();
    else
        PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
}

}  // namespace bowling
