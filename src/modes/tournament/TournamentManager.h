// The tournament the player is in.
#pragma once

#include "modes/tournament/TournamentStageInfo.h"
#include "protocol/TournamentRecords.h"

#include <map>

namespace bowling {

/// The bracket as the game server tells it, and how the last match and the whole ended.
class TournamentManager : public OVSingleton<TournamentManager> {
public:
    static constexpr int cstInitID = 10000;  ///< no match, no seed

    // ---- what the player has joined
    void SetStageIndex(int id, int nRound);
    /// Forgets the bracket before.
    void InitMatchData();
    int  GetSkipNextRoundCash() const { return CurTournamentStageInfo ? CurTournamentStageInfo->nRound2_EntryFee : 0; }

    std::shared_ptr<TournamentStageInfo> CurTournamentStageInfo;
    int                                  CurRound     = -1;     ///< 1 or 2
    bool                                 IsNextRound  = false;  ///< he is still in
    bool                                 IsStartMatch = false;  ///< the server has begun his match, and the game phase has not
    bool IsEndedMatch = false;  ///< the tournament has a result that the bracket has not shown yet

    // ---- the bracket, by match
    void                                          SetMatchesInfo(const std::vector<CTournamentMatchHistory>& listMatches);
    const CTournamentMatchHistory&                UpdateMatchesInfo(const CTournamentMatchHistory& cMatchHistory);
    const std::map<int, CTournamentMatchHistory>& dicMatches() const { return m_matches; }
    bool                                          IsMatch() const { return !m_matches.empty(); }

    /// The player's own match and place; the later a round, the lower they are.
    int                    MyMatchID = cstInitID, MySeedID = cstInitID;
    ETOURNAMENT_MATCH_TYPE CurRoundType = ETOURNAMENT_MATCH_TYPE::Normal;
    /// As messages to the server name a match.
    static int IdForServer(int matchID) { return matchID < cstInitID ? matchID : -1; }

    // ---- results
    void SetResultTournament(int matchID, EWIN_TYPE winType, int winnerActorID);
    void SetFinalResultTournament(EWIN_TYPE winType, const CTournamentBaseEntry& champion, int championPrize,
                                  const CTournamentBaseEntry& runnerUp, int runnerUpPrize);

    /// Of the last match; the bracket has moved on since.
    int                    ResultMyMatchID  = 0;
    ETOURNAMENT_MATCH_TYPE ResultrRoundType = ETOURNAMENT_MATCH_TYPE::Normal;
    /// Of the last match, then of the whole.
    EWIN_TYPE            eWinType = EWIN_TYPE::None;
    CTournamentBaseEntry cChampionBaseEntity, cRunnerUpBaseEntity;
    int                  i32ChampionPrize = 0, i32RunnerUpPrize = 0;
    /// That this cup has brought him, and of which he has not heard.
    int NewLevels = 0;

    // ---- tickets to begin in the second round, by stage
    void SetRound2Ticket(const Dictionary<int32_t, int16_t>& tickets);
    void SetRound2Ticket(int stageID, int count) { m_round2Tickets[stageID] = count; }
    int  GetRound2Ticket(int stageID) const;

private:
    std::map<int, CTournamentMatchHistory> m_matches;
    std::map<int, int>                     m_round2Tickets;
};

}  // namespace bowling
