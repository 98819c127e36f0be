/*
 * Sends the player's minigame requests to the game server and hands the answers to whoever
 * listens. A request either just goes out or first stores the listener for its answer; Listen
 * binds the server's messages to those same members, so the two directions meet only there. Some
 * answers pass through unchanged, others are cut down to what a screen needs or checked for an
 * error code first. A stub has to go through Listen before its messages can reach a listener.
 */
#include "net/game/MinigameTopic.h"

#include "net/game/Sending.h"
#include "protocol/ErrorCodes.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

void MinigameTopic::PlaySlotMachineReq(CommonDefine::SlotMachineTicketType ticketType) {
    Send(&C2GS::PlaySlotMachineReq, ticketType);
}
void MinigameTopic::ReqeuestRouletteStart(int i32SectionID, int i32AutoCount) {
    Send(&C2GS::ReqeuestRouletteStart, i32SectionID, i32AutoCount);
}
void MinigameTopic::MiniGameHiLowStartReq(uint8_t btSectionID) { Send(&C2GS::MiniGameHiLowStartReq, btSectionID); }
void MinigameTopic::MiniGameHiLowPlayReq(uint8_t choice) { Send(&C2GS::MiniGameHiLowPlayReq, choice); }
void MinigameTopic::MiniGameHiLowEndReq() { Send(&C2GS::MiniGameHiLowEndReq); }

// The listener is stored before the request leaves, so the answer finds it in place. Asking again
// before the answer has come replaces the first listener, as there is room for one.
void MinigameTopic::RequestJackpotKingTopRankingReq(const Action<int64_t, const TopRanks&>& received) {
    m_JackpotKingTopRankingAck = received;
    Send(&C2GS::RequestJackpotKingTopRankingReq);
}
void MinigameTopic::RequestJackpotKingSeasonInfoReq(const SeasonInfo& received) {
    m_JackpotKingSeasonInfoAck = received;
    Send(&C2GS::RequestJackpotKingSeasonInfoReq);
}
// The request goes out as Ver2, while its answer comes in as JoinJackpotKingGameAck without a
// suffix. A listener left over from a refused attempt is overwritten here.
void MinigameTopic::JoinJackpotKingGameReq(const JoinedJackpot& joined, EMINI_GAME_COST_TYPE eType) {
    m_JoinJackpotKingGameAck = joined;
    Send(&C2GS::JoinJackpotKingGameReqVer2, eType);
}
void MinigameTopic::NotifyPlayJackpotKingGame(uint8_t btFallPinCnt) { Send(&C2GS::NotifyPlayJackpotKingGame, btFallPinCnt); }
// The lane state drops to None at once, without waiting for the answer, which only reaches the
// listener.
void MinigameTopic::LeaveJackpotKingGameReq(const Action<bool>& left) {
    OVNetwork::Instance()->ChangeLaneState(OVNetwork::LaneState::None);
    LeaveJackpotKingGameAck = left;
    Send(&C2GS::LeaveJackpotKingGameReq);
}
// The same message as for leaving, but the lane state is not touched, since the player may be in
// another lane by now. The listener for leaving is not replaced either.
void MinigameTopic::ReturnJackpotKingEntry() { Send(&C2GS::LeaveJackpotKingGameReq); }

void MinigameTopic::RequestBowlingRushGameInfoReq() { Send(&C2GS::RequestBowlingRushGameInfoReq); }
void MinigameTopic::JoinBowlingRushGameReq(EMINI_GAME_COST_TYPE costType) { Send(&C2GS::JoinBowlingRushGameReq, costType); }
void MinigameTopic::EndBowlingRushGameReq(int i32TotalScore, int i32TotalChip, int i32Distance, int i32FallPinCnt,
                                          int i32ObtainChipCnt) {
    Send(&C2GS::EndBowlingRushGameReq, i32TotalScore, i32TotalChip, i32Distance, i32FallPinCnt, i32ObtainChipCnt);
}
void MinigameTopic::ContinueBowlingRushGameReq() { Send(&C2GS::ContinueBowlingRushGameReq); }

// Runs again for each new stub, after a reconnection too. The listeners live in this object and
// not in the stub, so they outlast the change.
void MinigameTopic::Listen(OrventoGS2C::Stub& server) {
    constexpr auto success = static_cast<int32_t>(COMMON_ERROR_CODE::ERROR_SUCCESS);

    server.PlaySlotMachineAck.Tell(PlaySlotMachineAck);
    // Only the first reward is passed on: of three, the screen hears of one. An empty list is
    // reported as NotFound_RewardInfo with a default reward, whatever result came along, because
    // front() must not be called on an empty vector.
    server.NotifyRoulette.Bind([this](RouletteResultType result, const std::vector<CReward>& rewards) {
        rewards.empty() ? RouletteStartAck(RouletteResultType::NotFound_RewardInfo, {})
                        : RouletteStartAck(result, rewards.front());
    });
    server.MiniGameHiLowStartAck.Bind([this](const CNetHiLowDelearPlayInfo& info) {
        HiLowStartAck(info.btCurSectionID, info.btCurPlayStepNo, info.i32DealerCardNo);
    });
    server.MiniGameHiLowPlayAck.Bind([this](const CNetHiLowGamblerPlayInfo& info) {
        HiLowPlayAck(info.btCurSectionID, info.btCurPlayStepNo, info.i32GamblerCardNo, info.bGamblerWin);
    });
    server.NotifyMiniGameHiLowRewardAck.Bind([this](int32_t, int32_t, int32_t chips) { HiLowRewardAck(chips); });

    // ---- jackpot king
    server.RequestJackpotKingTopRankingAckVer2.TellOnce(m_JackpotKingTopRankingAck);
    server.RequestJackpotKingSeasonInfoAckVer2.TellOnce(m_JackpotKingSeasonInfoAck);
    // The listener hears only of success and is then cleared, so it serves one entry.
    server.JoinJackpotKingGameAck.Bind([=, this](int32_t code, int32_t stage, const auto& obstacles, DateTime nextTime) {
        if (code != success) {
            // The touch block is lifted before the error shows, because on a refusal the listener
            // is not called and could not lift it.
            UIPopupPanelManager::Instance()->CloseTouchDefence();
            return ShowError(code);
        }
        m_JoinJackpotKingGameAck(code, stage, obstacles, nextTime);
        m_JoinJackpotKingGameAck = {};
    });
    // A failed turn goes to the error message alone, so listeners can count on the success code in
    // their first argument.
    server.NotifyNextPlayJackpotKingGame.Bind([=, this](int32_t code, uint8_t frame, uint8_t turn) {
        code == success ? NotifyNextPlayJackpotKingGameAck(code, frame, turn) : ShowError(code);
    });
    server.NotifyEndJackpotKingGame.Bind([=, this](int32_t code, int16_t score, int32_t chips, const COmniataJackpotKing& fee) {
        code == success ? NotifyEndJackpotKingGameAck(code, score, chips, fee) : ShowError(code);
    });
    server.NotifyJackpotKingEntityRecord.Tell(NotifyJackpotKingEntityRecordAck);
    server.NotifyStartJackpotKingSeason.Tell(NotifyStartJackpotKingSeasonAck);
    server.NotifyEndJackpotKingSeason.Tell(NotifyEndJackpotKingSeasonAck);
    server.LeaveJackpotKingGameAck.TellOnce(LeaveJackpotKingGameAck);

    // ---- bowling rush
    server.RequestBowlingRushGameInfoAck.TellOnce(RequestBowlingRushInfoAck);
    server.JoinBowlingRushGameAck.TellOnce(JoinBowlingRushAck);
    server.EndBowlingRushGameAck.TellOnce(EndBowlingRushAck);
    server.ContinueBowlingRushGameAck.TellOnce(ContinueBowlingRushAck);
}

}  // namespace bowling
