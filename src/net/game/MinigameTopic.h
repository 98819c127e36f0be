// What client and game server tell each other about the minigames.
#pragma once

#include "core/define/Minigames.h"
#include "engine/objects/Action.h"
#include "protocol/Records.h"

namespace bowling {

using namespace engine;

namespace OrventoGS2C {
class Stub;
}

class MinigameTopic {
public:
    using TopRanks = Dictionary<uint8_t, CJackpotKingTopRankInfoVer2>;  ///< by rank

    // ---- slot machine, roulette, hi-lo
    void PlaySlotMachineReq(CommonDefine::SlotMachineTicketType ticketType);
    void ReqeuestRouletteStart(int i32SectionID, int i32AutoCount);
    void MiniGameHiLowStartReq(uint8_t btSectionID);
    void MiniGameHiLowPlayReq(uint8_t choice);
    void MiniGameHiLowEndReq();
    /// The outcome and its error code, the stake, the symbol, what it pays, the multiple, and when the next spin is free.
    Action<bool, int, CommonDefine::SlotMachineTicketType, int, int, int, const DateTime&> PlaySlotMachineAck;
    Action<RouletteResultType, const CReward&>                                             RouletteStartAck;
    Action<int, int, int>       HiLowStartAck;   ///< section, step, the dealer's card
    Action<int, int, int, bool> HiLowPlayAck;    ///< section, step, the player's card, and whether he won
    Action<int>                 HiLowRewardAck;  ///< chips

    // ---- jackpot king; what is asked is heard once
    void RequestJackpotKingTopRankingReq(const Action<int64_t, const TopRanks&>& received);
    /// The season's start and end, its prize and best players, the last season, the player's best score and his games.
    using SeasonInfo = Action<const DateTime&, const DateTime&, int64_t, const TopRanks&, const CJackpotKingSeasonHistoryVer2&,
                              int16_t, int16_t>;
    void RequestJackpotKingSeasonInfoReq(const SeasonInfo& received);
    /// 1, the stage, the obstacles by frame, and when the player may come again. A refusal is shown, and the listener stays.
    using JoinedJackpot = Action<int, int, const Dictionary<uint8_t, int32_t>&, const DateTime&>;
    void JoinJackpotKingGameReq(const JoinedJackpot& joined, EMINI_GAME_COST_TYPE eType);
    void NotifyPlayJackpotKingGame(uint8_t btFallPinCnt);
    void LeaveJackpotKingGameReq(const Action<bool>& left);
    /// Leaves a game that was never entered, whatever else he plays by now.
    void ReturnJackpotKingEntry();

    Action<bool>                                          LeaveJackpotKingGameAck;           ///< heard once
    Action<int, uint8_t, uint8_t>                         NotifyNextPlayJackpotKingGameAck;  ///< 1, frame, eTurnType
    Action<int, int16_t, int, const COmniataJackpotKing&> NotifyEndJackpotKingGameAck;       ///< 1, score, chips
    Action<int16_t, int16_t>                              NotifyJackpotKingEntityRecordAck;  ///< best score, games
    Action<>                                              NotifyStartJackpotKingSeasonAck, NotifyEndJackpotKingSeasonAck;

    // ---- bowling rush; all answers are heard once
    void RequestBowlingRushGameInfoReq();
    void JoinBowlingRushGameReq(EMINI_GAME_COST_TYPE costType);
    void EndBowlingRushGameReq(int i32TotalScore, int i32TotalChip, int i32Distance, int i32FallPinCnt, int i32ObtainChipCnt);
    void ContinueBowlingRushGameReq();
    /// The outcome, when the player may come again, and how often he may play and watch a video.
    Action<bool, const DateTime&, int16_t, int16_t> RequestBowlingRushInfoAck;
    Action<int>                                     JoinBowlingRushAck, ContinueBowlingRushAck;  ///< error code
    Action<int, int, int>                           EndBowlingRushAck;  ///< error code, total score, total chips

protected:
    void Listen(OrventoGS2C::Stub& server);

private:
    Action<int64_t, const TopRanks&> m_JackpotKingTopRankingAck;
    SeasonInfo                       m_JackpotKingSeasonInfoAck;
    JoinedJackpot                    m_JoinJackpotKingGameAck;
};

}  // namespace bowling
