/*
 * Lists last week's ranking in a popup. Opening it starts ShowBest as a routine, which clears the
 * old rows, fetches the history if the list is not at hand, and then copies a template row for
 * each record in order of rank.
 */
#include "minigames/rush/PanelBowlingRushLastWeekResult.h"

#include "core/Countdown.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/ScrollView.h"
#include "minigames/rush/PanelBowlingRushContent.h"

namespace bowling {

COMPONENT(PanelBowlingRushLastWeekResult, UIPopupPanel)

void PanelBowlingRushLastWeekResult::OnIn(bool) { Run(ShowBest()); }

/// Unasked the server tells only those who are there when the week ends. Its answer comes ranking by ranking, and in the first
/// week it tells of nobody.
Routine PanelBowlingRushLastWeekResult::ShowBest() {
    constexpr float LongestWait = 5, LongestAnswer = 0.3f;
    for (const auto& row : m_arrContents) row->Destroy();
    m_arrContents.clear();
    m_obContent->SetActive(false);
    m_obNobody->SetActive(false);

    RankManager& ranks = *RankManager::Instance();
    if (!ranks.GetLastRankingList(RankingType::BowlingRush)) {
        ranks.RequestHistory();
        const Countdown patience(LongestWait);
        // Ends with the request or after five seconds, whichever comes first.
        co_await Until([&ranks, patience] { return !ranks.IsRequestingHistory() || patience.IsOver(); });
        // The request may be over before this ranking has arrived, so it gets another 0.3 seconds.
        if (!ranks.GetLastRankingList(RankingType::BowlingRush)) co_await Seconds(LongestAnswer);
    }
    const auto* last = ranks.GetLastRankingList(RankingType::BowlingRush);
    // Sorting works on a copy and leaves the manager's list alone. A missing list counts as an
    // empty one.
    auto        best = last ? *last : std::vector<CRankingUserHistory>();
    std::ranges::sort(best, {}, &CRankingUserHistory::Ranking);
    m_obNobody->SetActive(best.empty());
    for (const CRankingUserHistory& one : best) {
        Object* row = m_arrContents.emplace_back(m_obContent->Owner()->Copy(m_grid));
        row->SetActive(true);
        row->Get<PanelBowlingRushContent>()->initialize(one);
    }
    list->ResetPosition();
}

}  // namespace bowling
