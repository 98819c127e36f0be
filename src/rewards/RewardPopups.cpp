// How the popups of rankings, awards and rewards open.
#include "data/rankings/RankManager.h"
#include "rewards/center/PanelPopupRewardCenterList.h"
#include "rewards/rankings/PanelNationalSelected.h"
#include "rewards/rankings/PanelPopupLastTotalRanking.h"
#include "rewards/rankings/PanelPopupLeagueRank.h"
#include "rewards/rankings/PanelPopupLeagueRankTotalWinning.h"
#include "rewards/rankings/PanelPopupRankingInfo.h"
#include "services/ABTestManager.h"
#include "ui/Doors.h"

namespace bowling {

using namespace doors;

void PopupUI::OpenLeagueRank() {
    Show(Entry::panelLeagueRank);
    OpenSeasonEnds();
}
// The tap is set before the panel is shown. If there is no panel to set it on, the plain opening
// still runs.
void PopupUI::OpenLeagueRank(int tapType) {
    if (const Ref<PanelPopupLeagueRank> popup = Prefabs().panelLeagueRank())
        popup->SetEnterTap(static_cast<PanelPopupLeagueRank::TapType>(tapType));
    OpenLeagueRank();
}
void PopupUI::CloseLeagueRank() { Close(Entry::panelLeagueRank); }
// Shows no panel of its own: it clears the player's history info. Both ways of opening the league
// rank end here, so that info is gone once the panel has been asked for.
void PopupUI::OpenSeasonEnds() { RankManager::Instance()->ClearMyHistoryInfo(); }
// Show gets the setter and its argument together with the panel, as in the ranking openers below;
// the seasons are read after that.
void PopupUI::OpenTotalRanking(int tap) {
    Show(Prefabs().panelPopupLeagueRankTotalWinning(), &PanelPopupLeagueRankTotalWinning::SetTapType, tap);
    ReadSeasons();
}
void PopupUI::ClosTotalRanking() { Close(Entry::panelPopupLeagueRankTotalWinning); }
void PopupUI::OpenRankingInfo(RankingType type) {
    Show(Prefabs().panelPopupRankingInfo(), &PanelPopupRankingInfo::SetType, type);
}
void PopupUI::OpenLastTotalRanking(RankingType type) {
    Show(Prefabs().panelPopupLastTotalRanking(), &PanelPopupLastTotalRanking::SetRankingType, type);
}
void PopupUI::OpenNationalSelected(int rank) { Show(Prefabs().panelNationalSelected(), &PanelNationalSelected::SetRank, rank); }
// Only the value 1 picks the new panel; 0, 2 or any other value opens the old one.
void PopupUI::OpenJackpotKingLastWeekResult() {
    Show(ABTestManager::Instance()->GetJackpotKingNewVersion() == 1 ? Entry::panelPopupJackpotKingLastWeekResult
                                                                    : Entry::panelPopupJackpotKingLastWeekResultOld);
}
// A callback goes to the panel through OpenResultRewardAds. An empty one is not passed on, and the
// list opens by its entry alone.
void PopupUI::OpenRewardCenterList(const VoidDelegate& callback) {
    if (callback)
        Show(Prefabs().panelPopupRewardCenterList(), &PanelPopupRewardCenterList::OpenResultRewardAds, callback);
    else
        Show(Entry::panelPopupRewardCenterList);
}

}  // namespace bowling
