// The bracket of a tournament, and the weekly challenge.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "protocol/Dictionary.h"
#include "protocol/Enums.h"
#include "protocol/WireUID.h"

namespace bowling {

NAMED_ENUM(ETOURNAMENT_MATCH_TYPE, Normal, SemiFinal, Final)
NAMED_ENUM(ETOURNAMENT_MATCH_STATE, Ready, CreateBattleLane, Start, GiveUp, End, Destroy)

/// Of a match by its number: 1 the final, 2 and 3 the semi-finals, 4 to 7 the first round.
inline std::optional<ETOURNAMENT_MATCH_TYPE> MatchTypeOf(int matchID) {
    if (matchID < 1 || matchID > 7) return {};
    return matchID == 1  ? ETOURNAMENT_MATCH_TYPE::Final
           : matchID < 4 ? ETOURNAMENT_MATCH_TYPE::SemiFinal
                         : ETOURNAMENT_MATCH_TYPE::Normal;
}

struct CTournamentBaseEntry {
    int32_t     i32Seed    = 0;
    int32_t     i32ActorID = 0;
    std::string strUID, strFacebookUID;
    int32_t     i32Level  = 0;
    int32_t     i32WinCnt = 0, i32LoseCnt = 0;
};

struct CTournamentMatchHistory {
    int32_t                           i32MatchID = 0;  ///< 1 the final, 2 and 3 the semi-finals, 4 to 7 the first round
    ETOURNAMENT_MATCH_TYPE            eMatchType = ETOURNAMENT_MATCH_TYPE::Normal;
    std::vector<CTournamentBaseEntry> listMatchEntries;
    ETOURNAMENT_MATCH_STATE           eMatchState      = ETOURNAMENT_MATCH_STATE::Ready;
    EWIN_TYPE                         eWinType         = EWIN_TYPE::None;
    int32_t                           i32WinnerActorID = 0;

    bool IsJoined(int32_t i32ActorID) const {
        return std::any_of(listMatchEntries.begin(), listMatchEntries.end(),
                           [&](auto& entry) { return entry.i32ActorID == i32ActorID; });
    }
};

struct COmniataTournament {
    int32_t i32StageID = 0;
    uint8_t btRoundID = 0, btGameID = 0, btResult = 0;
    bool    bIsWithAI = false;
};

/// One node on the map of the week.
struct CNetWeeklyChallenge {
    int32_t                      i32ChallengeID    = 0;  ///< from 1
    int32_t                      i32StageID        = 0;
    int32_t                      i32MissionGroupID = 0;
    Dictionary<uint8_t, int32_t> DicStageTSPresetID;  ///< trick-shot preset by frame
};
struct CNetWeeklyChallengeState {
    int32_t i32ChallengeID = 0;
    bool    bIsClear       = false;
    int32_t i32BestScore   = 0;
    bool    bIsRecvReward  = false;
};
struct CNetWeeklyChallengeFriendState {
    int32_t i32ChallengeID = 0;  ///< the last one that the friend has reached
    int32_t i32PID         = 0;
    WireUID strUID;
};

}  // namespace bowling
