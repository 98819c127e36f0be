#include "net/game/TournamentTopic.h"

#include "net/game/Sending.h"

namespace bowling {

void TournamentTopic::JoinTournamentReq(int stageID, int btRoundID) {
    OVNetwork::Instance()->ChangeLaneState(OVNetwork::LaneState::None);
    Send(&C2GS::JoinTournamentReq, stageID, btRoundID);
}
void TournamentTopic::NotifyLeaveTournament(int i32MatchID, bool bLeaveTournament) {
    OVNetwork::Instance()->ChangeLaneState(OVNetwork::LaneState::None);
    Send(&C2GS::NotifyLeaveTournament, i32MatchID, bLeaveTournament);
}
void TournamentTopic::NotifyTurnScoreForTournament(int pinFallCount, const std::vector<bool>& pinStates, bool isGutter) {
    Send(&C2GS::NotifyTurnScoreForTournament, pinFallCount, pinStates, isGutter);
}

void TournamentTopic::Listen(OrventoGS2C::Stub& server) {
    server.JoinTournamentAck.Tell(JoinTournamentAck);
    server.NotifyReadyToStartTournamentMatch.Tell(NotifyReadyToStartTournamentMatch);
    server.NotifyStartDeathMatchForTournament.Tell(NotifyStartDeathMatchForTournament);
    server.NotifyEndTournament.Tell(NotifyEndTournament);
}

}  // namespace bowling
