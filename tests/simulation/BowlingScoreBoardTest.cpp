/*
 * Plays whole games from written score sheets and compares totals, running sums and marks. Play
 * turns each word into a frame and each mark into a number of pins for the board, Sums shows which
 * frames are final, and Marks shows how the board itself classed the last throws. On top of the
 * ordinary rules come a rack of a hundred pins, taking frames back, and quick fire, where the
 * total is set from outside.
 */
#include "simulation/score/BowlingScoreBoard.h"

#include <gtest/gtest.h>

#include <sstream>

using namespace bowling;

namespace {

/// Throws as on a score sheet, one frame a word: "X 7/ 9- X X 81".
BowlingScoreBoard Play(const std::string& sheet, int maxFrame = 10, int pinCount = 10) {
    BowlingScoreBoard board;
    board.InitGame(maxFrame);
    std::istringstream frames(sheet);
    for (std::string frame; frames >> frame;) {
        board.PlayFrame(pinCount);
        // What the frame has felled so far, so that "/" can stand for the rest: "7/" gives 7 and
        // 3.
        int before = 0;
        for (const char mark : frame) {
            const int pins = mark == 'X' ? pinCount : mark == '/' ? pinCount - before : mark == '-' ? 0 : mark - '0';
            // "-" and "0" both score nothing, but just the dash is reported as a gutter ball.
            board.EndRound(pins, mark == '-');
            // After a strike or a spare the pins are all up again. The last frame needs this: in
            // "X0/" the spare is 10 pins, counted from the 0 and not from the strike.
            before = mark == 'X' || mark == '/' ? 0 : pins;
        }
    }
    return board;
}

/// What stands under the frames, as far as they are final.
std::string Sums(const BowlingScoreBoard& board) {
    std::string text;
    int         sum = 0;
    for (const auto& frame : board.FrameInfos()) {
        // An unfinished frame adds to the sum even though it prints "?", so a final frame behind
        // it would show the right figure.
        sum += frame.Score;
        text += frame.IsScoreComplete ? std::to_string(sum) + " " : "? ";
    }
    return text;
}

/// The marks of the last frame as its own records have them.
std::string Marks(const BowlingScoreBoard& board) {
    std::string text;
    // Taken from the board's own flags and not from the sheet: "X73" comes back as "X7/".
    for (const auto& round : board.CurrentFrameInfo()->RoundInfos)
        text += round.isStrike ? "X" : round.isSpare ? "/" : std::to_string(round.pinFallCount);
    return text;
}

TEST(BowlingScoreBoard, CountsByTheTenPinRules) {
    // The first four fields are given in each case; the defaults describe a game of ten frames
    // whose last frame is over, without a running strike or a perfect game.
    struct Case {
        std::string sheet;
        int         total;
        const char *sums, *last;
        int         combo     = 0;
        int         maxFrame  = 10;
        bool        isEnded   = true;
        bool        isPerfect = false;
    };
    // Nine frames worth nothing, so the total is that of the last frame alone.
    const std::string nine = "-- -- -- -- -- -- -- -- -- ";
    // A frame is final once its bonus throws are in, but the total already counts what has come.
    // For "X X 7" the first strike is final with 10 + 10 + 7 = 27, the second has 17 so far and
    // the open frame 7, which makes 51. In "X 7/ 9-" the strike gets 7 and 3 for 20, and the spare
    // gets 9 for 39.
    for (const Case& game :
         std::vector<Case>{{"X X X X X X X X X XXX", 300, "30 60 90 120 150 180 210 240 270 300 ", "XXX", 12, 10, true, true},
                           {"X X X X X X X X X XX9", 299, "30 60 90 120 150 180 210 240 270 299 ", "XX9"},
                           {"X X X X XXX", 150, "30 60 90 120 150 ", "XXX", 7, 5, true, true},
                           {"5/ 5/ 5/ 5/ 5/ 5/ 5/ 5/ 5/ 5/5", 150, "15 30 45 60 75 90 105 120 135 150 ", "5/5"},
                           {"34 34 34 34 34 34 34 34 34 34", 70, "7 14 21 28 35 42 49 56 63 70 ", "34"},
                           {"X 7/ 9- X -8 8/ -6 X X X81", 167, "20 39 48 66 74 84 90 120 148 167 ", "X81"},
                           // the last frame
                           {nine + "X72", 19, "0 0 0 0 0 0 0 0 0 19 ", "X72"},
                           {nine + "X73", 20, "0 0 0 0 0 0 0 0 0 20 ", "X7/"},
                           {nine + "73X", 20, "0 0 0 0 0 0 0 0 0 20 ", "7/X", 1},
                           {nine + "72", 9, "0 0 0 0 0 0 0 0 0 9 ", "72"},
                           {nine + "X0/", 20, "0 0 0 0 0 0 0 0 0 20 ", "X0/"},
                           {nine + "XX9", 29, "0 0 0 0 0 0 0 0 0 29 ", "XX9"},
                           {nine + "7", 7, "0 0 0 0 0 0 0 0 0 ? ", "7", 0, 10, false},
                           {nine + "X", 10, "0 0 0 0 0 0 0 0 0 ? ", "X", 1, 10, false},
                           // under way
                           {"-/ 5", 20, "15 ? ", "5", 0, 10, false},
                           {"X X", 30, "? ? ", "X", 2, 10, true},
                           {"X X 7", 51, "27 ? ? ", "7", 0, 10, false},
                           {"X X 72", 55, "27 46 55 ", "72"},
                           {"73 4", 18, "14 ? ", "4", 0, 10, false}}) {
        const BowlingScoreBoard board = Play(game.sheet, game.maxFrame);
        EXPECT_EQ(board.TotalScore(), game.total) << game.sheet;
        EXPECT_EQ(Sums(board), game.sums) << game.sheet;
        EXPECT_EQ(Marks(board), game.last) << game.sheet;
        EXPECT_EQ(board.StrikeComboCount(), game.combo) << game.sheet;
        EXPECT_EQ(board.IsFrameComplete(), game.isEnded) << game.sheet;
        EXPECT_EQ(board.IsPerfectGame(), game.isPerfect) << game.sheet;
    }
}

TEST(BowlingScoreBoard, AHundredPinsAndAnUnfinishedGame) {
    // The spare is 9 and 91. The strike takes both as its bonus and makes 200; the spare has 100
    // and waits for a throw that never comes.
    BowlingScoreBoard board = Play("X 9/", 3, 100);
    EXPECT_EQ(board.TotalScore(), 300);
    board.EndGame();  // what waits for a bonus shows the score it has
    EXPECT_EQ(Sums(board), "200 300 ");
}

TEST(BowlingScoreBoard, RewindTakesBackFramesAndTheirBonus) {
    BowlingScoreBoard board = Play("34 5/ X 72 5");
    EXPECT_EQ(Sums(board), "7 27 46 55 ? ");
    // Rewinding to the frame under way leaves CurrentFrame where it was.
    board.RewindFrame(5);
    EXPECT_EQ(board.CurrentFrame(), 5);
    board.RewindFrame(4);
    EXPECT_EQ(Sums(board), "7 27 ? ");
    // Frames 4 and 5 are gone, and the strike in frame 3 loses the 9 pins of "72" that it had as a
    // bonus: 46 becomes 37.
    EXPECT_EQ(board.TotalScore(), 37);
    EXPECT_EQ(board.StrikeComboCount(), 1);
    board.PlayFrame(10);
    board.EndRound(10, false);
    // The new strike counts 10 for itself and 10 as the bonus of the strike before it, so 37
    // becomes 57, and the run goes on from 1 to 2.
    EXPECT_EQ(board.TotalScore(), 57);
    EXPECT_EQ(board.StrikeComboCount(), 2);
}

TEST(BowlingScoreBoard, QuickFireLeavesTheTotalToTheServer) {
    BowlingScoreBoard board(true);
    board.InitGame(5);
    // The throws below do not touch this total; they fill just the frames, their scores and the
    // run of strikes.
    board.SetTotalScore(42);
    for (const int pins : {10, 7, 10}) {
        board.PlayFrame(10);
        board.EndRound(pins, false);
    }
    EXPECT_EQ(board.TotalScore(), 42);
    EXPECT_EQ(board.FrameScores(), (std::vector{10, 7, 10}));
    // The 7 in the middle ends the first run, so the last strike stands alone.
    EXPECT_EQ(board.StrikeComboCount(), 1);
    // Three frames have been played, and MaxFrame says 3 although the game was set up with 5.
    EXPECT_EQ(board.MaxFrame(), 3);
    EXPECT_TRUE(board.FrameInfos()[0].IsStrike && board.FrameInfos()[0].IsFrameComplete);
    board.EndRound(3, false);  // a frame keeps one throw
    EXPECT_EQ(board.CurrentRound(), 1);
}

}  // namespace
