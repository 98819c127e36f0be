/*
 * Adds league icon, place and match statistics to a profile popup whose common part is filled by
 * PanelRankProfile. Everything is read from m_data, apart from the league, which is worked out
 * from the level.
 */
#include "rewards/rankings/PanelPopupRankFriendProfile.h"

#include "core/CommonDefine.h"
#include "core/UILocalizationManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

COMPONENT(PanelPopupRankFriendProfile, PanelRankProfile)

void PanelPopupRankFriendProfile::OnIn(bool isFirstCall) {
    PanelRankProfile::OnIn(isFirstCall);
    constexpr int      Highest = 1;  // whose places are known to everybody
    const RankManager& ranks   = *RankManager::Instance();
    const auto         league  = ranks.GetMyLeagueInfo(ranks.LeagueOfLevel(m_data.Level));
    // With no league for this level the icon is hidden and its name is not read.
    spriteTier->SetActive(league != nullptr);
    if (league) spriteTier->SetSprite("A_LeagueIcon" + league->strName);
    labelRank->SetActive(m_data.Tier == Highest);
    labelRank->SetText(CommonDefine::NumberToRankString(m_data.Ranking));
    // The cast cuts off the fraction: 7 wins in 9 games give 77.7, shown as 77. With no games
    // played the share is 0, which avoids a division by zero.
    const int share = m_data.TotalGame > 0 ? static_cast<int>(100.0 * m_data.TotalWin / m_data.TotalGame) : 0;
    labelPlayerStat->SetText(
        LocalMgr::Get("PopupFriendProfile_PlayerStat", m_data.TotalWin, m_data.TotalGame, LocalMgr::Get("Percent", share)));
    labelWinStreak->SetText(std::to_string(m_data.TopWinStreak));
    label1on1Stat->SetText(LocalMgr::Get("PopupFriendProfile_1on1Stat", m_data.Score));
}

}  // namespace bowling
