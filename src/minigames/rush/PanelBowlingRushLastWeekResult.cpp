#include "minigames/rush/PanelBowlingRushLastWeekResult.h"

#include "data/rankings/RankManager.h"
#include "minigames/rush/PanelBowlingRushContent.h"

namespace bowling {

COMPONENT(PanelBowlingRushLastWeekResult, UIPopupPanel)

void PanelBowlingRushLastWeekResult::OnIn(bool) {
    for (const auto& row : m_arrContents) row->Destroy();
    m_arrContents.clear();
    m_obContent->SetActive(false);

    const auto* last = RankManager::Instance()->GetLastRankingList(RankingType::BowlingRush);
    auto        list = last ? *last : std::vector<CRankingUserHistory>();
    std::ranges::sort(list, {}, &CRankingUserHistory::Ranking);
    m_obNobody->SetActive(list.empty());
    for (const CRankingUserHistory& one : list) {
        Object* row = m_arrContents.emplace_back(m_obContent->Owner()->Copy(m_grid));
        row->SetActive(true);
        row->Get<PanelBowlingRushContent>()->initialize(one);
    }
}

}  // namespace bowling
