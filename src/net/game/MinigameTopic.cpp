#include "net/game/MinigameTopic.h"

#include "net/game/Sending.h"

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

void MinigameTopic::RequestJackpotKingTopRankingReq(const Action<int64_t, const TopRanks&>& received) {
    m_JackpotKingTopRankingAck = received;
    Send(&C2GS::RequestJackpotKingTopRankingReq);
}
void MinigameTopic::RequestJackpotKingSeasonInfoReq(const SeasonInfo& received) {
    m_JackpotKingSeasonInfoAck = received;
    Send(&C2GS::RequestJackpotKingSeasonInfoReq);
}
void MinigameTopic::JoinJackpotKingGameReq(const JoinedJackpot& joined, EMINI_GAME_COST_TYPE eType) {
    m_JoinJackpotKingGameAck = joined;
    Send(&C2GS::JoinJackpotKingGameReqVer2, eType);
}
void MinigameTopic::NotifyPlayJackpotKingGame(uint8_t btFallPinCnt) { Send(&C2GS::NotifyPlayJackpotKingGame, btFallPinCnt); }
void MinigameTopic::LeaveJackpotKingGameReq(const Action<bool>& left) {
    OVNetwork::Instance()->ChangeLaneState(OVNetwork::LaneState::None);
    LeaveJackpotKingGameAck = left;
    Send(&C2GS::LeaveJackpotKingGameReq);
}

void MinigameTopic::RequestBowlingRushGameInfoReq() { Send(&C2GS::RequestBowlingRushGameInfoReq); }
void MinigameTopic::JoinBowlingRushGameReq(EMINI_GAME_COST_TYPE costType) { Send(&C2GS::JoinBowlingRushGameReq, costType); }
void MinigameTopic::EndBowlingRushGameReq(int i32TotalScore, int i32TotalChip, int i32Distance, int i32FallPinCnt,
                                          int i32ObtainChipCnt) {
    Send(&C2GS::EndBowlingRushGameReq, i32TotalScore, i32TotalChip, i32Distance, i32FallPinCnt, i32ObtainChipCnt);
}
void MinigameTopic::ContinueBowlingRushGameReq() { Send(&C2GS::ContinueBowlingRushGameReq); }

void MinigameTopic::Listen(OrventoGS2C::Stub& server) {
    server.PlaySlotMachineAck.Tell(PlaySlotMachineAck);
    server.RequestJackpotKingTopRankingAckVer2.TellOnce(m_JackpotKingTopRankingAck);
    server.RequestJackpotKingSeasonInfoAckVer2.TellOnce(m_JackpotKingSeasonInfoAck);
    server.NotifyJackpotKingEntityRecord.Tell(NotifyJackpotKingEntityRecordAck);
    server.NotifyStartJackpotKingSeason.Tell(NotifyStartJackpotKingSeasonAck);
    server.NotifyEndJackpotKingSeason.Tell(NotifyEndJackpotKingSeasonAck);
    server.LeaveJackpotKingGameAck.TellOnce(LeaveJackpotKingGameAck);
    server.RequestBowlingRushGameInfoAck.TellOnce(RequestBowlingRushInfoAck);
    server.JoinBowlingRushGameAck.TellOnce(JoinBowlingRushAck);
    server.EndBowlingRushGameAck.TellOnce(EndBowlingRushAck);
    server.ContinueBowlingRushGameAck.TellOnce(ContinueBowlingRushAck);
}

}  // namespace bowling
