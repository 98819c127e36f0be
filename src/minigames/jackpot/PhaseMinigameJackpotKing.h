// A game for the jackpot: two frames with a hundred pins each, alone on a lane that the server has chosen.
#pragma once

#include "core/CommonDefine.h"
#include "match/phases/PhaseOnlineMatch.h"
#include "protocol/Enums.h"

namespace bowling {

struct COmniataJackpotKing;

/// Sets everything up, and a moment later the game begins.
class PhaseMinigameJackpotKingReady final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase) override {}
    void Step() override;

    Ref<Object> m_ObjLoading;
    FIELDS(OPTIONAL(m_ObjLoading))
};

/// The server is told how many pins have fallen, and decides how the game goes on.
class PhaseMinigameJackpotKing final : public PhaseOnlineMatch {
public:
    /// How the game was paid.
    inline static EMINI_GAME_COST_TYPE GameType = EMINI_GAME_COST_TYPE::None;

    /// Has the server heard of a throw? From then on the game counts.
    bool HasThrown() const { return m_hasThrown; }

private:
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase phase) override;
    void OnTurn() override;
    void EndRound() override;
    void SendThrow(int pinFallCount, bool isGutter) override;

    void OnNext(int, uint8_t, uint8_t);
    void OnOver(int, int16_t score, int chips, const COmniataJackpotKing&);
    void UpdateEndRound();
    void EndGame();

    bool    m_bIsFirstStartUI = true;  // the intro was not shown yet
    bool    m_hasThrown       = false;
    int16_t m_i16FinalScore   = 0;
    int     m_i32RewardChip   = 0;

    // The last throw as it was counted: a pin that topples afterwards still stands for the next one.
    int               m_fallen = 0;
    std::vector<bool> m_standing;
    bool              m_isGutter = false;
};

/// Shows what came of it, and offers one game more.
class PhaseMinigameJackpotKingResult final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase) override;
};

}  // namespace bowling
