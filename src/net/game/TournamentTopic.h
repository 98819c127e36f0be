// What client and game server tell each other about tournaments.
#pragma once

#include "engine/objects/Action.h"
#include "protocol/Records.h"

#include <string>

namespace bowling {

using namespace engine;

namespace OrventoGS2C {
class Stub;
}

/// Players of a tournament are named by their actor id.
class TournamentTopic {
public:
    void JoinTournamentReq(int stageID, int btRoundID);
    void NotifyLeaveTournament(int i32MatchID, bool bLeaveTournament);
    void NotifyTurnScoreForTournament(int pinFallCount, const std::vector<bool>& pinStates, bool isGutter);

    // ---- who hears the answers: one listener each, whoever set it last
    Action<int>                            JoinTournamentAck;  ///< error code
    Action<const CTournamentMatchHistory&> NotifyTournamentMatchHistory;
    Action<int>                            NotifyReadyToStartTournamentMatch;  ///< seconds until it starts
    Action<>                               NotifyStartTournamentMatch;
    /// Thrower, who throws next, fallen pins, which pins stand, gutter.
    Action<int, int, int, const std::vector<bool>&, bool> NotifyResultTurnForTournament;
    Action<int, int>                                      NotifyStartDeathMatchForTournament;  ///< player, round
    Action<EWIN_TYPE, int>                                NotifyResultMatchForTournament;      ///< how, and who won
    Action<>                                              NotifyResultTournament, NotifyEndTournament;

protected:
    void Listen(OrventoGS2C::Stub& server);

private:
    void OnStartMatch(int32_t achieved, const std::vector<int32_t>& achievements, const Dictionary<uint8_t, int32_t>& boxes,
                      bool isMyFirst);
};

}  // namespace bowling
