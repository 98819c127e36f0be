// The tournament the player is in.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/TournamentRecords.h"

#include <map>

namespace bowling {

struct TournamentStageInfo {
    int         nID = 0, nFrameCnt = 3;
    std::string strAssetID, strCodeName;
};

/// The bracket as the game server tells it, and how the last match and the whole ended.
class TournamentManager : public OVSingleton<TournamentManager> {
public:
    static constexpr int cstInitID = 10000;  ///< no match, no seed

    std::shared_ptr<TournamentStageInfo> CurTournamentStageInfo;
    int                                  m_nMyMatchID = cstInitID, m_nMySeedID = cstInitID;
    ETOURNAMENT_MATCH_TYPE               CurRoundType = ETOURNAMENT_MATCH_TYPE::Normal;
    bool                                 IsStartMatch = false, IsEndedMatch = false;

    // ---- the bracket, by match
    void                                          SetMatchesInfo(const std::vector<CTournamentMatchHistory>& listMatches);
    const CTournamentMatchHistory&                UpdateMatchesInfo(const CTournamentMatchHistory& cMatchHistory);
    const std::map<int, CTournamentMatchHistory>& Matches() const { return m_matches; }

    // ---- results
    struct Result {
        int                    matchID   = 0;
        ETOURNAMENT_MATCH_TYPE roundType = ETOURNAMENT_MATCH_TYPE::Normal;
        EWIN_TYPE              winType   = EWIN_TYPE::None;
        CTournamentBaseEntry   champion, runnerUp;
        int                    championPrize = 0, runnerUpPrize = 0;
    };
    void          SetResultTournament(int matchID, EWIN_TYPE winType, int winnerActorID);
    void          SetFinalResultTournament(EWIN_TYPE winType, const CTournamentBaseEntry& champion, int championPrize,
                                           const CTournamentBaseEntry& runnerUp, int runnerUpPrize);
    const Result& LastResult() const { return m_result; }

    // ---- tickets to begin in the second round, by stage
    void SetRound2Ticket(const Dictionary<int32_t, int16_t>& tickets);
    void SetRound2Ticket(int stageID, int count) { m_round2Tickets[stageID] = count; }
    int  GetRound2Ticket(int stageID) const;

private:
    std::map<int, CTournamentMatchHistory> m_matches;
    std::map<int, int>                     m_round2Tickets;
    Result                                 m_result;
};

/// How many play in each tournament now.
class TournamentStageInfoManager : public OVSingleton<TournamentStageInfoManager> {
public:
    void SetUserCount(int id, int count) { m_userCounts[id] = count; }
    int  GetUserCount(int id) const;

private:
    std::map<int, int> m_userCounts;
};

}  // namespace bowling
