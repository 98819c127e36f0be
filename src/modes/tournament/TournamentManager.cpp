#include "modes/tournament/TournamentManager.h"

#include "data/AccountManager.h"

namespace bowling {

static int CountOf(const std::map<int, int>& counts, int id) {
    const auto found = counts.find(id);
    return found == counts.end() ? 0 : found->second;
}

void TournamentManager::SetMatchesInfo(const std::vector<CTournamentMatchHistory>& listMatches) {
    for (const CTournamentMatchHistory& match : listMatches) UpdateMatchesInfo(match);
}

const CTournamentMatchHistory& TournamentManager::UpdateMatchesInfo(const CTournamentMatchHistory& cMatchHistory) {
    CTournamentMatchHistory& match = m_matches[cMatchHistory.i32MatchID] = cMatchHistory;
    const int                me                                          = AccountManager::Instance()->ActorID;
    for (const CTournamentBaseEntry& entry : match.listMatchEntries) {
        if (entry.i32ActorID != me) continue;
        m_nMySeedID = std::min(m_nMySeedID, entry.i32Seed);
        if (match.i32MatchID < m_nMyMatchID) {  // the later a round, the smaller its numbers
            m_nMyMatchID = match.i32MatchID;
            CurRoundType = match.eMatchType;
        }
    }
    return match;
}

void TournamentManager::SetResultTournament(int matchID, EWIN_TYPE winType, int winnerActorID) {
    m_result.matchID             = matchID;
    m_result.winType             = winType;
    m_result.champion.i32ActorID = winnerActorID;
    if (matchID == 1)
        m_result.roundType = ETOURNAMENT_MATCH_TYPE::Final;
    else if (matchID == 2 || matchID == 3)
        m_result.roundType = ETOURNAMENT_MATCH_TYPE::SemiFinal;
    else if (matchID >= 4 && matchID <= 7)
        m_result.roundType = ETOURNAMENT_MATCH_TYPE::Normal;
}

void TournamentManager::SetFinalResultTournament(EWIN_TYPE winType, const CTournamentBaseEntry& champion, int championPrize,
                                                 const CTournamentBaseEntry& runnerUp, int runnerUpPrize) {
    IsEndedMatch           = true;
    m_result.winType       = winType;
    m_result.champion      = champion;
    m_result.championPrize = championPrize;
    m_result.runnerUp      = runnerUp;
    m_result.runnerUpPrize = runnerUpPrize;
}

void TournamentManager::SetRound2Ticket(const Dictionary<int32_t, int16_t>& tickets) {
    m_round2Tickets = std::map<int, int>(tickets.begin(), tickets.end());
}
int TournamentManager::GetRound2Ticket(int stageID) const { return CountOf(m_round2Tickets, stageID); }

int TournamentStageInfoManager::GetUserCount(int id) const { return CountOf(m_userCounts, id); }

}  // namespace bowling
