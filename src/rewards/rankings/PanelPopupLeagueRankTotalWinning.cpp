/*
 * Opens the weekly rankings on a chosen tab and passes the matching ranking type to one shared
 * panel. OnIn sets the tab icons and the callback, then starts through SelectTap, which turns on
 * one toggle and plays its ranking.
 */
#include "rewards/rankings/PanelPopupLeagueRankTotalWinning.h"

#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Button.h"
#include "rewards/rankings/PanelPopupTotalRanking.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRankTotalWinning, UIPopupPanel)

void PanelPopupLeagueRankTotalWinning::OnIn(bool) {
    const auto mine   = RankManager::Instance()->MyInfo(RankingType::League, static_cast<uint8_t>(ESCORE_TYPE::ClearStage));
    const auto league = mine ? RankManager::Instance()->GetMyLeagueInfo(mine->i32MainLeagueID) : nullptr;
    // Bronze stands in both when the player has no league entry and when his league id is not
    // found.
    checkboxLeague->SetIcon("A_LeagueIcon" + (league ? league->strName : "Bronze"));
    checkboxLocal->SetIcon("flag-" + *AccountManager::Instance()->CountryCode);
    totalWinning->onChallenge = Bind<&PanelPopupLeagueRankTotalWinning::OnChallenge>(this);
    // None makes SelectTap run in full, so a reopened popup plays its ranking again.
    m_tap                     = TapType::None;
    SelectTap(m_FirstTap);
}

void PanelPopupLeagueRankTotalWinning::SelectTap(TapType tap) {
    if (std::exchange(m_tap, tap) == tap) return;
    const std::tuple<TapType, Ref<Toggle>, RankingType> taps[] = {
        {TapType::League, checkboxLeague, RankingType::League},
        {TapType::Global, checkboxGlobal, RankingType::Global},
        {TapType::Local, checkboxLocal, RankingType::Country},
        {TapType::Friends, checkboxFriends, RankingType::Friend},
        {TapType::Tournament, checkboxTournament, RankingType::Tournament}};
    // The loop goes through all five tabs, since the others must be switched off; only the
    // matching one starts the panel.
    for (const auto& [one, toggle, type] : taps) {
        toggle->SetOn(one == tap);
        if (one == tap) totalWinning->Play(type);
    }
}

}  // namespace bowling
