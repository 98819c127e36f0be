/*
 * Switches between two rankings and counts down to the end of the season. OnIn asks the A/B test
 * whether the score tab exists, starts the countdown and selects the first tab; later changes also
 * go through SelectTap, which keeps toggles, lists and m_tap in step.
 */
#include "modes/challenge/PanelPopupTotalChallengeRanking.h"

#include "core/MainMenuBadgeManager.h"
#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/PanelPopupChallengeRanking.h"
#include "services/ABTestManager.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelPopupTotalChallengeRanking, UIPopupPanel)

/// Players of the older variant know the list of cleared challenges alone.
void PanelPopupTotalChallengeRanking::OnIn(bool) {
    const bool hasScores = ABTestManager::Instance()->GetChallengeNewRewardEnable();
    checkboxScore->SetActive(hasScores);
    goRanking->SetActive(hasScores && MainMenuBadgeManager::Instance()->Get(EMAIN_MENU_ID::WeeklyChallengeBestScore) != 0);
    Run(CountDown());
    // None equals neither tab, so the call below cannot return early and the list is played again
    // at each opening.
    m_tap = TapType::None;
    SelectTap(hasScores ? TapType::Score : TapType::Order);
}

void PanelPopupTotalChallengeRanking::SelectTap(TapType tap) {
    // m_tap holds the new tab before the toggles change, so a nested call for the same tab ends
    // here.
    if (std::exchange(m_tap, tap) == tap) return;
    const bool isScore = tap == TapType::Score;
    checkboxOrder->SetOn(!isScore);
    checkboxScore->SetOn(isScore);
    ChallengeOrderRanking->SetActive(!isScore);
    ChallengeScoreRanking->SetActive(isScore);
    isScore ? ChallengeScoreRanking->Play(ESCORE_TYPE::BestScore) : ChallengeOrderRanking->Play(ESCORE_TYPE::ClearStage);
}

Routine PanelPopupTotalChallengeRanking::CountDown() {
    // The wait stands in the loop's last clause, so the first text is written at once and not
    // after a second.
    for (;; co_await Seconds(1)) {
        const TimeSpan left = RankManager::Instance()->CurrentSeasonTimeLeft(RankingType::Single);
        labelSeasonEndRemainTime->SetText(Localisation::Get("TimeLeft_Ends", TimeLeft::Words(left)));
    }
}

}  // namespace bowling
