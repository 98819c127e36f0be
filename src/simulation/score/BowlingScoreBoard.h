// One player's game by the rules of ten-pin bowling. The client and the server count with the same board, which knows
// nothing of pins: it is fed one count a throw.
#pragma once

#include <vector>

namespace bowling {

class BowlingScoreBoard {
public:
    struct RoundInfo {
        int  pinFallCount = 0;
        bool isStrike = false, isSpare = false, isGutter = false, isTimeOut = false;
    };

    class FrameInfo {
    public:
        FrameInfo(int pinCount, bool isMaxFrame, bool isQuickfire)
            : PinCount(pinCount),
              IsMaxFrame(isMaxFrame),
              isQuickfire(isQuickfire) {}

        /// One throw.
        void AddPinFallCount(int pinFallCount, bool isGutter, bool isTimeOut);
        /// A later throw that counts for this frame too.
        void AddBonusScore(int pinFallCount);

        int              ThrowCount() const { return static_cast<int>(RoundInfos.size()); }
        int              MaxThrowCount() const;
        int              LastPinFallCount() const { return RoundInfos.empty() ? 0 : RoundInfos.back().pinFallCount; }
        const RoundInfo* CurrentRoundInfo() const { return RoundInfos.empty() ? nullptr : &RoundInfos.back(); }

        int                    PinCount   = 10;     ///< of a full rack
        bool                   IsMaxFrame = false;  ///< the last of the game
        std::vector<RoundInfo> RoundInfos;
        int                    TotalPinFallCount = 0;
        int                    Score             = 0;  ///< with the bonus so far

        bool IsStrike = false, IsSpare = false;                                                       ///< it holds one
        bool IsLastStrike = false, IsLastSpare = false, IsLastGutter = false, IsLastTimeOut = false;  ///< of the latest throw
        bool IsFrameComplete = false, IsScoreComplete = false;
        bool IsBonusThrow = false;  ///< the last frame has earned its third throw

    private:
        void Strike();
        void Spare();

        int  m_currentPinFallCount = 0;  // of the present rack
        int  m_bonusScoreCount     = 0;  // later throws that are still to be added
        bool isQuickfire           = false;
    };

    /// In quick fire each throw is a frame of its own, nothing earns a bonus and the server tells the total.
    explicit BowlingScoreBoard(bool isQuickfire = false) : isQuickfire(isQuickfire) {}

    void InitGame(int maxFrame);
    /// Begins the next frame.
    void PlayFrame(int pinCount);
    void EndRound(int pinFallCount, bool isGutter, bool isTimeOut = false);
    /// What waits for a bonus shows the score it has.
    void EndGame();
    /// Takes back everything from that frame on (1 is the first); PlayFrame then begins it anew.
    void RewindFrame(int frame);

    // ---- one throw to break a tie
    void PlayExtraFrame(int pinCount) { m_nMaxPinCount = pinCount; }
    void InitExtraScore() { m_nExtraScore = 0; }
    void EndExtraRound(int pinFallCount, bool isGutter, bool isTimeOut);
    int  ExtraScore() const { return m_nExtraScore; }
    bool IsExtraGutter() const { return m_bIsExtraGutter; }
    bool IsExtraTimeOut() const { return m_bIsExtraTimeOut; }

    // ---- the game so far
    int CurrentFrame() const { return m_currentFrame; }  ///< 0 before the first
    /// None before the first frame.
    const FrameInfo* CurrentFrameInfo() const { return FrameAt(m_currentFrame); }
    const FrameInfo* LastFrameInfo() const { return FrameAt(m_currentFrame - 1); }  ///< the one before
    int              CurrentRound() const { return m_currentFrame ? CurrentFrameInfo()->ThrowCount() : 0; }
    int              MaxThrowCount() const { return m_currentFrame ? CurrentFrameInfo()->MaxThrowCount() : 0; }
    bool             IsFrameComplete() const { return m_currentFrame && CurrentFrameInfo()->IsFrameComplete; }
    bool             IsMaxFrame() const { return m_currentFrame >= m_maxFrame; }
    int              MaxFrame() const { return isQuickfire ? m_currentFrame : m_maxFrame; }
    int              MaxPinCount() const { return m_nMaxPinCount; }
    int              TotalScore() const { return m_totalScore; }
    void             SetTotalScore(int score) { m_totalScore = score; }
    int              StrikeComboCount() const { return m_strikeComboCount; }
    bool             IsPerfectGame() const { return m_strikeComboCount == m_maxFrame + 2; }

    const std::vector<FrameInfo>& FrameInfos() const { return m_vFrameInfo; }
    std::vector<int>              FrameScores() const;

private:
    const FrameInfo* FrameAt(int frame) const { return frame < 1 ? nullptr : &m_vFrameInfo[static_cast<size_t>(frame) - 1]; }

    bool                   isQuickfire;
    int                    m_maxFrame = 10, m_currentFrame = 0, m_totalScore = 0, m_strikeComboCount = 0, m_nMaxPinCount = 10;
    std::vector<FrameInfo> m_vFrameInfo;
    int                    m_nExtraScore    = 0;
    bool                   m_bIsExtraGutter = false, m_bIsExtraTimeOut = false;
};

}  // namespace bowling
