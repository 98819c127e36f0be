/*
 * Keeps the rack and the score board of one player in step, throw by throw. A finished frame stays
 * open to view until the next throw, miss or rewind opens a new one, so that the caller can still
 * ask whether the frame or the game has ended.
 */
#include "server/matches/Bowler.h"

namespace bowling {

void Bowler::Begin(int frames, int newPins, bool isFast) {
    pins        = newPins;
    isQuickFire = isFast;
    score       = 0;
    board       = BowlingScoreBoard(isFast);
    board.InitGame(frames);
    OpenFrame();
}

void Bowler::OpenFrame() {
    board.PlayFrame(pins);
    standing.assign(static_cast<size_t>(pins), true);
}

int Bowler::Throw(const std::vector<bool>& reported, bool isGutter) {
    if (board.IsFrameComplete()) OpenFrame();
    if (std::ranges::count(standing, true) == 0)
        standing.assign(standing.size(), true);  // the last frame goes on with a new rack
    int fallen = 0;
    // A pin falls if it stood before and is not reported now. With 3 standing, a report of 1 of
    // them and of 2 that already lay fells 2. A report of the wrong size skips the loop, yet the
    // throw is counted.
    for (size_t i = 0; i < standing.size() && reported.size() == standing.size(); ++i) {
        fallen += standing[i] && !reported[i];
        standing[i] = standing[i] && reported[i];
    }
    Count(fallen, isGutter, false);
    return fallen;
}

void Bowler::MissThrow() {
    if (board.IsFrameComplete()) OpenFrame();
    if (std::ranges::count(standing, true) == 0) standing.assign(standing.size(), true);
    Count(0, false, true);
}

void Bowler::Count(int fallen, bool isGutter, bool isTimeOut) {
    board.EndRound(fallen, isGutter, isTimeOut);
    score = isQuickFire ? score + fallen : board.TotalScore();
}

void Bowler::Rewind(int frame) {
    if (board.IsFrameComplete()) OpenFrame();  // the board can only go back to a frame before the open one
    board.RewindFrame(frame);
    score = board.TotalScore();
    OpenFrame();
}

}  // namespace bowling
