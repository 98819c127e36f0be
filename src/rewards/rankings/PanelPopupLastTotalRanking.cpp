#include "rewards/rankings/PanelPopupLastTotalRanking.h"

#include "core/Countdown.h"
#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "rewards/rankings/PanelPopupTotalRankingSlot.h"
#include "rewards/rankings/RankingList.h"
#include "rewards/rankings/RankingMark.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPopupLastTotalRanking, UIPopupPanel)

void PanelPopupLastTotalRanking::OnIn(bool) { Run(UpdateRank()); }

/// The end of each game makes the client forget the player's own result: what is missing is asked for.
Routine PanelPopupLastTotalRanking::UpdateRank() {
    constexpr float LongestWait = 5;
    RankManager&    ranks       = *RankManager::Instance();
    const auto      isThere = [&ranks, this] { return ranks.MyHistoryInfo(m_rankType) && ranks.GetLastRankingList(m_rankType); };
    list->onChallenge       = Bind<&PanelPopupLastTotalRanking::OnChallenge>(this);
    list->Wait();
    ShowMine();
    if (!isThere()) {
        ranks.RequestHistory();
        const Countdown patience(LongestWait);
        co_await Until([&ranks, patience] { return !ranks.IsRequestingHistory() || patience.IsOver(); });
    }
    ShowMine();
    std::vector<CRankingUserData> rows;
    if (const auto* known = ranks.GetLastRankingList(m_rankType))
        for (const CRankingUserHistory& row : *known) rows.push_back(RowOf(row));
    list->Show(std::move(rows), m_rankType);
}

void PanelPopupLastTotalRanking::ShowMine() {
    const auto       mine = RankManager::Instance()->MyHistoryInfo(m_rankType);
    CRankingUserData row  = mine ? MyRow(mine->i32TotalWin, mine->Score, mine->Ranking) : MyRow();
    if (mine) row.Level = mine->i16Level;  // as it was then
    m_RankMySlot->Play(row, m_rankType);
    ShowRankingMark(m_rankType, mine ? mine->i32LeagueID : 0, labelMark, spriteMark, texMark);
}

/// The ranking from which it was opened goes too, or the lobby would wait behind it.
void PanelPopupLastTotalRanking::OnChallenge() {
    OutNow();
    PopupUI::ClosTotalRanking();
}

}  // namespace bowling
