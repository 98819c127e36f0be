/*
 * Counts a game throw by throw. A frame is opened first, then each throw goes to the newest frame,
 * which finds strikes and spares by itself, and after that to the earlier frames that still wait
 * for a bonus. A frame can thus be over while its score is still open. The total is the sum of the
 * frame scores, except in quick fire, where it is left to be set from outside. The tie-break throw
 * is kept apart and touches neither frames nor total.
 */
#include "simulation/score/BowlingScoreBoard.h"

#include "simulation/BowlingDefine.h"

namespace bowling {

// ---- one frame -----------------------------------------------------------------------------------------------------

int BowlingScoreBoard::FrameInfo::MaxThrowCount() const {
    if (isQuickfire) return BowlingDefine::QuickfireThrowCount;
    return IsBonusThrow ? BowlingDefine::maxRoundThrowCount : BowlingDefine::throwCount;
}

void BowlingScoreBoard::FrameInfo::AddPinFallCount(int pinFallCount, bool isGutter, bool isTimeOut) {
    if (!isQuickfire || RoundInfos.empty()) RoundInfos.emplace_back();
    RoundInfos.back() = {.pinFallCount = pinFallCount, .isGutter = isGutter, .isTimeOut = isTimeOut};

    // Has to be read before the flags of the throw before are cleared below. A full count on a
    // fresh rack is a strike; 0 and then 10 in one frame is a spare.
    const bool isFreshRack = ThrowCount() == 1 || IsLastStrike || IsLastSpare;
    TotalPinFallCount += pinFallCount;
    m_currentPinFallCount += pinFallCount;
    Score += pinFallCount;
    IsLastGutter  = isGutter;
    IsLastTimeOut = isTimeOut;
    IsLastStrike = IsLastSpare = false;

    if (isFreshRack && pinFallCount == PinCount)
        Strike();
    else if (ThrowCount() > 1 && pinFallCount > 0 && m_currentPinFallCount == PinCount)
        Spare();

    // A spare that is not in the last frame ends the frame but leaves its score open for the next
    // throw. An ordinary strike ends its frame in Strike() and waits for two.
    if (ThrowCount() == MaxThrowCount()) {
        IsFrameComplete = true;
        if (!IsSpare || IsMaxFrame) IsScoreComplete = true;
    }
}

void BowlingScoreBoard::FrameInfo::Strike() {
    IsStrike = IsLastStrike = RoundInfos.back().isStrike = true;
    m_currentPinFallCount                                = 0;
    if (isQuickfire) return;
    m_bonusScoreCount                             = 2;
    (IsMaxFrame ? IsBonusThrow : IsFrameComplete) = true;
}

void BowlingScoreBoard::FrameInfo::Spare() {
    IsSpare = IsLastSpare = RoundInfos.back().isSpare = true;
    m_currentPinFallCount                             = 0;
    if (isQuickfire) return;
    m_bonusScoreCount = 1;
    if (IsMaxFrame) IsBonusThrow = true;
}

void BowlingScoreBoard::FrameInfo::AddBonusScore(int pinFallCount) {
    if (IsScoreComplete || m_bonusScoreCount <= 0) return;
    Score += pinFallCount;
    if (--m_bonusScoreCount == 0) IsScoreComplete = true;
}

// ---- the game ------------------------------------------------------------------------------------------------------

void BowlingScoreBoard::InitGame(int maxFrame) {
    m_maxFrame   = maxFrame;
    m_totalScore = m_currentFrame = m_strikeComboCount = 0;
    m_vFrameInfo.clear();
}

void BowlingScoreBoard::PlayFrame(int pinCount) {
    m_nMaxPinCount = pinCount;
    // Counted up first, because IsMaxFrame() compares the new number. Adding a frame may move the
    // others in memory, so pointers to a FrameInfo do not outlive this call.
    ++m_currentFrame;
    m_vFrameInfo.emplace_back(pinCount, IsMaxFrame(), isQuickfire);
}

void BowlingScoreBoard::EndRound(int pinFallCount, bool isGutter, bool isTimeOut) {
    if (m_vFrameInfo.empty()) return;
    FrameInfo& current = m_vFrameInfo.back();
    current.AddPinFallCount(pinFallCount, isGutter, isTimeOut);
    m_strikeComboCount = current.IsLastStrike ? m_strikeComboCount + 1 : 0;
    if (isQuickfire) return;

    // Summed anew, as one throw can change several frames. A strike followed by 3 and 4 grows from
    // 10 to 13 to 17; with the 7 of the second frame that makes 24.
    m_totalScore = 0;
    for (FrameInfo& frame : m_vFrameInfo) {
        if (&frame != &current) frame.AddBonusScore(pinFallCount);
        m_totalScore += frame.Score;
    }
}

void BowlingScoreBoard::EndExtraRound(int pinFallCount, bool isGutter, bool isTimeOut) {
    m_nExtraScore     = pinFallCount;
    m_bIsExtraGutter  = isGutter;
    m_bIsExtraTimeOut = isTimeOut;
}

void BowlingScoreBoard::EndGame() {
    for (FrameInfo& frame : m_vFrameInfo) frame.IsScoreComplete = true;
}

void BowlingScoreBoard::RewindFrame(int frame) {
    if (frame < 1 || frame >= m_currentFrame) return;
    // The frames that stay are played again from their throws, which also takes back bonuses from
    // the erased ones: a strike in frame 1 that had grown to 17 is 10 again and waits for two
    // throws.
    std::vector<FrameInfo> played = std::move(m_vFrameInfo);
    played.erase(played.begin() + frame - 1, played.end());
    InitGame(m_maxFrame);
    for (const FrameInfo& info : played) {
        PlayFrame(info.PinCount);
        for (const RoundInfo& round : info.RoundInfos) EndRound(round.pinFallCount, round.isGutter, round.isTimeOut);
    }
}

std::vector<int> BowlingScoreBoard::FrameScores() const {
    std::vector<int> scores;
    for (const FrameInfo& frame : m_vFrameInfo) scores.push_back(frame.Score);
    return scores;
}

}  // namespace bowling
