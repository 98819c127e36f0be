#include "modes/challenge/PanelPopupTotalChallengeRanking.h"

#include "core/MainMenuBadgeManager.h"
#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "modes/challenge/PanelPopupChallengeRanking.h"
#include "services/ABTestManager.h"

namespace bowling {

COMPONENT(PanelPopupTotalChallengeRanking, UIPopupPanel)

static TimeSpan TimeLeft() { return RankManager::Instance()->CurrentSeasonTimeLeft(RankingType::Single); }

/// Players of the older variant know the list of cleared challenges alone.
void PanelPopupTotalChallengeRanking::OnIn(bool) {
    const bool hasScores = ABTestManager::Instance()->GetChallengeNewRewardEnable();
    checkboxScore->SetActive(hasScores);
    goRanking->SetActive(hasScores && MainMenuBadgeManager::Instance()->Get(EMAIN_MENU_ID::WeeklyChallengeBestScore) != 0);
    UpdateSeasonEndRemainTime(TimeLeft());
    m_tap = TapType::None;
    SelectTap(hasScores ? TapType::Score : TapType::Order);
}

void PanelPopupTotalChallengeRanking::SelectTap(TapType tap) {
    if (std::exchange(m_tap, tap) == tap) return;
    const bool isScore = tap == TapType::Score;
    checkboxOrder->SetOn(!isScore);
    checkboxScore->SetOn(isScore);
    ChallengeOrderRanking->SetActive(!isScore);
    ChallengeScoreRanking->SetActive(isScore);
    isScore ? ChallengeScoreRanking->Play(ESCORE_TYPE::BestScore) : ChallengeOrderRanking->Play(ESCORE_TYPE::ClearStage);
}

void PanelPopupTotalChallengeRanking::OnUpdate() {
    const TimeSpan left = TimeLeft(), last = m_lastSeasonEndRemainTime;
    if (left.Days() != last.Days() || left.Hours() != last.Hours() || left.Minutes() != last.Minutes())
        UpdateSeasonEndRemainTime(left);
}

void PanelPopupTotalChallengeRanking::UpdateSeasonEndRemainTime(TimeSpan remainTime) {
    m_lastSeasonEndRemainTime = remainTime;
    labelSeasonEndRemainTime->SetText(
        remainTime.Days() > 0 ? Localisation::Get("PanelPopupChallengeRanking_Time1", remainTime.Days(), remainTime.Hours())
                              : Localisation::Get("PanelPopupChallengeRanking_Time2", remainTime.Hours(), remainTime.Minutes()));
}

}  // namespace bowling
