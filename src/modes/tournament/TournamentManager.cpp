/*
 * Holds the state of the cup that the player has joined: its stage, the matches by number, his own
 * place among them, and the results. Joining sets the stage and empties the bracket; the match
 * records that arrive later fill it and may move his own match on. Results are stored apart from
 * the bracket, so they survive its next update.
 */
#include "modes/tournament/TournamentManager.h"

#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/AccountSwitch.h"
#include "modes/stages/StageLoader.h"

namespace bowling {

void TournamentManager::SetStageIndex(int id, int nRound) {
    CurRound               = nRound;
    CurTournamentStageInfo = TournamentStageInfoManager::Instance()->GetStageInfo(id);
    // An unknown id has already become the first cup, so this is null only while no cups are
    // loaded; the asset pack then stays as it was.
    if (CurTournamentStageInfo) StageLoader::Instance()->SetStageAssetID(CurTournamentStageInfo->strAssetID, false);
}

void TournamentManager::InitMatchData() {
    m_matches.clear();
    // The start value lies above the numbers of real matches, because UpdateMatchesInfo only ever
    // lowers these two.
    MyMatchID = MySeedID = cstInitID;
    CurRoundType         = ETOURNAMENT_MATCH_TYPE::Normal;
    IsEndedMatch = IsStartMatch = false;
    NewLevels                   = 0;
}

static const AccountSwitch::AtLogout logout([] { TournamentManager::Instance()->NewLevels = 0; });

// ---- the bracket ---------------------------------------------------------------------------------------------------

void TournamentManager::SetMatchesInfo(const std::vector<CTournamentMatchHistory>& listMatches) {
    for (const CTournamentMatchHistory& match : listMatches) UpdateMatchesInfo(match);
}

// A record replaces the one with the same number. The reference returned points into m_matches: it
// outlives later updates, but not InitMatchData.
const CTournamentMatchHistory& TournamentManager::UpdateMatchesInfo(const CTournamentMatchHistory& cMatchHistory) {
    CTournamentMatchHistory& match = m_matches[cMatchHistory.i32MatchID] = cMatchHistory;
    const int                me                                          = AccountManager::Instance()->ActorID;
    for (const CTournamentBaseEntry& entry : match.listMatchEntries) {
        if (entry.i32ActorID != me) continue;
        MySeedID = std::min(MySeedID, entry.i32Seed);
        // If he stands in match 9 and then in 5, MyMatchID goes from 10000 to 9 to 5; a repeat of
        // 9 after that changes nothing.
        if (match.i32MatchID < MyMatchID) {  // the later a round, the smaller its numbers
            MyMatchID    = match.i32MatchID;
            CurRoundType = match.eMatchType;
        }
    }
    return match;
}

// ---- results -------------------------------------------------------------------------------------------------------

void TournamentManager::SetResultTournament(int matchID, EWIN_TYPE winType, int winnerActorID) {
    ResultMyMatchID                = matchID;
    eWinType                       = winType;
    cChampionBaseEntity.i32ActorID = winnerActorID;
    // Without a type for this number, the round type of the result before stays.
    if (const auto type = MatchTypeOf(matchID)) ResultrRoundType = *type;
}

void TournamentManager::SetFinalResultTournament(EWIN_TYPE winType, const CTournamentBaseEntry& champion, int championPrize,
                                                 const CTournamentBaseEntry& runnerUp, int runnerUpPrize) {
    IsEndedMatch        = true;
    IsNextRound         = false;
    eWinType            = winType;
    cChampionBaseEntity = champion;
    i32ChampionPrize    = championPrize;
    cRunnerUpBaseEntity = runnerUp;
    i32RunnerUpPrize    = runnerUpPrize;
    const int me        = AccountManager::Instance()->ActorID;
    // The prize is added to a running total on each call, so one result must come through here
    // just once.
    AccountStatisticsManager::Instance()->TotalWinningChip += champion.i32ActorID == me   ? championPrize
                                                              : runnerUp.i32ActorID == me ? runnerUpPrize
                                                                                          : 0;
}

// ---- tickets -------------------------------------------------------------------------------------------------------

void TournamentManager::SetRound2Ticket(const Dictionary<int32_t, int16_t>& tickets) {
    m_round2Tickets = std::map<int, int>(tickets.begin(), tickets.end());
}

// A stage without an entry counts as 0 tickets, and asking does not create one.
int TournamentManager::GetRound2Ticket(int stageID) const {
    const auto found = m_round2Tickets.find(stageID);
    return found == m_round2Tickets.end() ? 0 : found->second;
}

}  // namespace bowling
