// The game being played, as opposed to each player's board.
#pragma once

#include "core/SceneComponent.h"
#include "engine/time/DateTime.h"
#include "simulation/score/BowlingPlayer.h"

namespace bowling {

/// The phases of every mode write it at fixed moments; the screens, the commentary and the roster read it.
class BowlingGameSystem final : public SceneComponent, public SceneSingleton<BowlingGameSystem> {
public:
    static BowlingGameSystem* Instance();

    // ---- the course of a game
    void PlayGame();
    /// The winner comes from the server; 0 is a draw.
    void EndGame(int myScore, int rivalScore, bool isMyPerfect, bool isAllPlayed, int winnerPID);
    void LeaveGame() { m_isPlaying = false; }  ///< whether or not it has ended
    void PlayRound();                          ///< a throw begins
    void PlayExtraRound();                     ///< one to break a tie
    /// After each throw that a board has recorded.
    void SetLastRoundInfo(BowlingPlayer* lastRoundPlayer);
    void SetLastExtraRoundInfo(BowlingPlayer* lastRoundPlayer) { m_lastRoundPlayer = lastRoundPlayer; }
    void ResetLastRoundPlayer() { m_lastRoundPlayer = nullptr; }
    void PlayRewind() { ++m_rewindCount; }
    /// The game that starts now is a rematch this client asked for.
    void ReMatch();

    /// What the commentary and the banners wait for. Throws that break a tie are begun, but not recorded.
    Event<> gameBegun, gameEnded, throwBegun, throwRecorded;

    bool           IsPlaying() const { return m_isPlaying; }
    int            TotalPlayRoundCount() const { return m_totalPlayRoundCount; }  ///< throws begun
    int            TotalEndRoundCount() const { return m_totalEndRoundCount; }    ///< throws recorded
    BowlingPlayer* LastRoundPlayer() const { return m_lastRoundPlayer; }
    int            RewindCount() const { return m_rewindCount; }

    /// Which pins stood when the throw began.
    const std::vector<bool>& PinStates() const { return m_pinStates; }
    void                     SetPinState(std::vector<bool> pinStates) { m_pinStates = std::move(pinStates); }

    // ---- breaking a tie: a pair of throws makes a round, and whole counts open one
    float ExtraRoundCount    = 0.5f;
    int   MaxExtraRoundCount = 0;  ///< rounds that the server announced
    bool  IsExtraRound() const { return MaxExtraRoundCount > 0; }

    // ---- stakes
    void    SetCurrentGameChip(int64_t entryChip, int64_t winChip, int64_t finalWinChip);
    void    SetNextGameEntryChip(int64_t entryChip) { m_nextGameEntryChip = entryChip; }
    void    SetCurrentGameBonusRate(int rate) { m_currentGameBonusRate = rate; }
    int64_t CurrentGameEntryChip() const { return m_currentGameEntryChip; }
    int64_t CurrentGameWinChip() const { return m_currentGameWinChip; }
    int64_t NextGameEntryChip() const { return m_nextGameEntryChip; }
    int     CurrentGameBonusRate() const { return m_currentGameBonusRate; }
    bool    HasCurrentGameBonus() const { return m_currentGameBonusRate != 0; }
    int64_t CurrentGameFinalWinChip = 0;

    // ---- clocks; they only show: the server decides when the time is up
    float    RoundTime() const;
    float    QuickfireTime() const;
    void     SetQuickfireStartTime(float fDelayTime);
    DateTime dtQuickfireStartTime;  ///< as the server sent it
    /// So many seconds into a turn its player is told to hurry.
    float TurnWarningTime() const;
    /// The share of the turn that is left, 1 to 0.
    float RemainRoundTime01(float fAddTime, float fMultiply) const;
    /// The share left of so many seconds from the start of the quick-fire game.
    float RemainQuickFireRoundTime(float fAddTime) const;

    // ---- the last game, until the next one ends; my strikes and spares belong to the one that runs
    int  LastMyScore() const { return m_lastMyScore; }
    int  LastRivalScore() const { return m_lastRivalScore; }
    bool IsLastMyPerfectGame() const { return m_isLastMyPerfect; }
    bool IsLastAllPlayed() const { return m_isLastAllPlayed; }
    bool IsLastGameRematch() const { return m_isLastGameRematch; }
    bool IsLastWin() const;
    bool IsLastLose() const { return !IsLastDraw() && !IsLastWin(); }
    bool IsLastDraw() const { return m_lastGameWinnerPID == 0; }
    int  LastStrikeCount() const { return m_strikeCount; }
    int  LastSpareCount() const { return m_spareCount; }
    int  LastStrikeCombo() const { return m_strikeCombo; }
    void OpenRewardCenter() { m_isOpenRewardCenter = true; }
    bool CanOpenRewardCenter() const { return !m_isOpenRewardCenter && IsLastLose(); }

private:
    void Wake() override { Register(this); }
    void CountThrow(const BowlingScoreBoard& board);  // of mine

    std::vector<bool>  m_pinStates;
    Ref<BowlingPlayer> m_lastRoundPlayer;
    bool               m_isPlaying = false, m_isRematch = false, m_isOpenRewardCenter = false;
    int                m_totalPlayRoundCount = 0, m_totalEndRoundCount = 0, m_rewindCount = 0;
    int                m_strikeCount = 0, m_spareCount = 0, m_strikeCombo = 0;
    double             m_playRoundTime = 0, m_playQuickfireTime = 0;  // on the real clock
    int64_t            m_currentGameEntryChip = 0, m_currentGameWinChip = 0, m_nextGameEntryChip = 0;
    int                m_currentGameBonusRate = 0;
    int                m_lastMyScore = 0, m_lastRivalScore = 0, m_lastGameWinnerPID = 0;
    bool               m_isLastAllPlayed = false, m_isLastMyPerfect = false, m_isLastGameRematch = false;
};

}  // namespace bowling
