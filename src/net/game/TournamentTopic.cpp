/*
 * Carries tournament messages between the game server and the rest of the game. Requests go
 * straight out through Send, and Listen binds the handlers for what the server says. Where
 * something has to be kept, a handler stores it in the tournament manager before it calls the
 * listener, which can then read it there. A match start takes a longer path: the lane is made
 * ready if needed, the players are entered, and OnStartMatch starts obstacles, boxes and players
 * before it tells the listener.
 */
#include "net/game/TournamentTopic.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "data/awards/AchievementManager.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/MatchPlayers.h"
#include "net/game/Sending.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

void TournamentTopic::JoinTournamentReq(int stageID, int btRoundID) {
    // The lane state is reset before the request leaves, so the answer does not meet the state of
    // an earlier lane.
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

/// A match that begins in the middle of another phase finds no lane made ready.
static void PrepareLane() {
    // The hurdle manager must have the rail before its ReadyGame runs. Network objects and rail
    // may be absent and are then skipped, but a null rail is still handed to the hurdle manager,
    // in place of the one it had.
    PrefabManager& registry = *PrefabManager::Instance();
    if (const auto objects = registry.bowlingNetworkObjects()) objects->Init(true);
    OVNetwork::Instance()->InitGame();
    BowlingPlayerManager::Instance()->Clear();
    const auto rail = registry.bowlingRail();
    HurdleManager::Instance()->SetBowlingRail(rail);
    HurdleManager::Instance()->ReadyGame();
    QuestionBoxManager::Instance()->ReadyGame();
    if (rail) rail->ReadyGame();
}

void TournamentTopic::OnStartMatch(int32_t achieved, const std::vector<int32_t>& achievements,
                                   const Dictionary<uint8_t, int32_t>& boxes, bool isMyFirst) {
    AchievementManager::Instance()->SetOpponentClearInfo(achieved, achievements);
    TournamentManager&     tournament = *TournamentManager::Instance();
    // Frames are keyed from 1 and all get 0: a stage of 10 frames gives the keys 1 to 10. The cap
    // of 255 is the largest key that a uint8_t holds. Without stage information the map stays
    // empty.
    std::map<uint8_t, int> noObstacles;
    if (const auto& stage = tournament.CurTournamentStageInfo)
        for (int frame = 1; frame <= std::min(stage->nFrameCnt, 255); ++frame) noObstacles[static_cast<uint8_t>(frame)] = 0;
    HurdleManager::Instance()->StartGame(noObstacles);
    QuestionBoxManager::Instance()->StartGame({boxes.begin(), boxes.end()});
    BowlingPlayerManager::Instance()->PlayGame(isMyFirst, 0);
    // Set before the listener is called, so that it already finds the match started.
    tournament.IsStartMatch = true;
    NotifyStartTournamentMatch();
}

// The handlers hold plain pointers to this object and to the tournament manager, so both must live
// as long as the stub can call them.
void TournamentTopic::Listen(OrventoGS2C::Stub& server) {
    TournamentManager* const tournament = TournamentManager::Instance();

    // ---- the bracket
    server.JoinTournamentAck.Tell(JoinTournamentAck);
    server.NotifyCompleteJoinTournament.Bind(
        [=](int32_t, const std::vector<CTournamentMatchHistory>& matches) { tournament->SetMatchesInfo(matches); });
    // The listener gets what UpdateMatchesInfo returns, not the message itself.
    server.NotifyTournamentMatchHistory.Bind(
        [=, this](const CTournamentMatchHistory& match) { NotifyTournamentMatchHistory(tournament->UpdateMatchesInfo(match)); });
    server.NotifyChangeTournament2RoundTicket.Bind(
        [=](int32_t stage, int32_t tickets) { tournament->SetRound2Ticket(stage, tickets); });

    // ---- a match
    const auto prepare = [] {
        if (PhaseManager::Instance()->CurrentPhase() != CommonDefine::Phase::TournamentReady) PrepareLane();
    };
    server.NotifyReadyToStartTournamentMatch.Tell(NotifyReadyToStartTournamentMatch);
    server.NotifyStartTournamentMatch.Bind([=, this](const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball,
                                                     const CEquipPinInfo& pin, const CEquipLaneInfo& lane, int32_t achieved,
                                                     const std::vector<int32_t>& achievements, const auto& boxes,
                                                     uint8_t sequence, int32_t tournaments, int32_t tournamentsWon) {
        // PrepareLane clears the player manager, so this has to run before the players are
        // entered.
        prepare();
        EnterPlayers(opponent, ball, pin, lane, tournaments, tournamentsWon);
        // The player begins if the sequence is 1; with 2, for example, isMyFirst is false.
        OnStartMatch(achieved, achievements, boxes, sequence == 1);
    });
    server.NotifyStartTournamentMatchVer2.Bind([=, this](const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball,
                                                         const CEquipPinInfo& pin, const CEquipLaneInfo& lane, int32_t achieved,
                                                         const std::vector<int32_t>& achievements, const auto& boxes,
                                                         uint8_t sequence, const std::vector<CGameRecordForProfile>& games,
                                                         const CEquipInteriorInfo& interior, bool isVip) {
        prepare();
        EnterPlayers(opponent, ball, pin, lane, games, interior, isVip, true);
        OnStartMatch(achieved, achievements, boxes, sequence == 1);
    });
    // The next thrower comes last in the message but second at the listener. Thrower, next and
    // fallen pins are all plain numbers, so a wrong order would compile unnoticed.
    server.NotifyResultTurnForTournament.Bind(
        [this](int32_t thrower, uint8_t fallen, const std::vector<bool>& pins, bool isGutter, int32_t next) {
            NotifyResultTurnForTournament(thrower, next, fallen, pins, isGutter);
        });
    server.NotifyStartDeathMatchForTournament.Tell(NotifyStartDeathMatchForTournament);

    // ---- the end
    server.NotifyResultMatchForTournament.Bind(
        [=, this](int32_t match, EWIN_TYPE how, int32_t winner, const COmniataTournament&) {
            tournament->SetResultTournament(match, how, winner);
            NotifyResultMatchForTournament(how, winner);
        });
    server.NotifyResultTournament.Bind([=, this](EWIN_TYPE how, const CTournamentBaseEntry& champion, int32_t prize,
                                                 const CTournamentBaseEntry& runnerUp, int32_t runnerUpPrize) {
        tournament->SetFinalResultTournament(how, champion, prize, runnerUp, runnerUpPrize);
        NotifyResultTournament();
    });
    server.NotifyEndTournament.Tell(NotifyEndTournament);
}

}  // namespace bowling
