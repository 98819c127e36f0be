#pragma once

#include "simulation/score/BowlingScoreBoard.h"

#include <cstdint>
#include <vector>

namespace bowling {

/// One player's game as the server counts it. Clients report which pins stand; what lay before cannot stand again, and a report
/// that does not fit the rack is a miss.
class Bowler {
public:
    /// In quick fire each throw is a frame of its own.
    void Begin(int frames, int pins, bool isQuickFire = false);

    /// Ends a throw and returns how many pins it felled.
    int Throw(const std::vector<bool>& standing, bool isGutter);
    /// He did not throw in time: the rack stays as it was.
    void MissThrow();
    /// Takes back everything from that frame on; 1 is the first.
    void Rewind(int frame);

    /// As the last throw left them; the next one of a frame finds them so.
    const std::vector<bool>& Standing() const { return standing; }
    const BowlingScoreBoard& Board() const { return board; }
    int                      Score() const { return score; }
    int                      Frame() const { return board.CurrentFrame(); }
    /// His next throw is the first of a frame.
    bool BeginsFrame() const { return board.IsFrameComplete() || board.CurrentRound() == 0; }
    /// His turn is over.
    bool HasEndedFrame() const { return board.IsFrameComplete(); }
    bool HasEndedGame() const { return board.IsMaxFrame() && board.IsFrameComplete(); }

private:
    void OpenFrame();
    void Count(int fallen, bool isGutter, bool isTimeOut);

    BowlingScoreBoard board;
    std::vector<bool> standing;
    int               pins = 10, score = 0;
    bool              isQuickFire = false;
};

}  // namespace bowling
