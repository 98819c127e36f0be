// In what the game modes differ: one row a mode. Whoever needs a rule reads its field and does not ask for the mode.
#pragma once

#include "core/CommonDefine.h"

namespace bowling::CommonDefine {
enum class StageType;
}

namespace bowling {

/// Where the other player of a match comes from.
enum class Rival { None, Found, Friend, Bracket };
/// Which of the server's numbers hold: for ball and pins, and for how often the tilt steers.
enum class LaneTuning { Normal, Challenge, TrickShot, HundredPins, JackpotKing };
/// Which top bar and which score boards a match has.
enum class MatchDisplay { Versus, Alone, Quickfire, JackpotKing };
/// How the camera presents a new frame before the ball is handed over.
enum class FrameIntro { None, TrickShot, Single };

/// What holds unless a row says otherwise is a match against somebody, turn by turn.
struct GameRules {
    Rival rival           = Rival::None;
    bool  isOneOnOne      = false;
    bool  isTrickShot     = false;  ///< pins and obstacles stand as a layout says
    bool  isQuickfire     = false;  ///< both throw at once, each on a lane of his own
    bool  isSingle        = false;
    bool  isSaga          = false;
    bool  isOffline       = false;  ///< with what is built in
    bool  hasNewObstacles = false;  ///< those that act on ball and pins in their own ways

    // ---- the lane
    int        pinCount    = 10;
    float      ballScale   = 1;
    LaneTuning tuning      = LaneTuning::Normal;
    bool       hasOwnAlley = true;  ///< the player's alley stands in for that of the stage

    // ---- the course of a throw
    FrameIntro intro           = FrameIntro::None;
    bool       hasObstacles    = true;  ///< those of the frame's preset, with its question boxes
    bool       announcesBoxes  = true;  ///< the top bar tells what a question box held
    bool       canSplitBall    = false;
    bool       isRecorded      = true;  ///< for others to play against
    bool       announcesThrows = true;  ///< the server is told that the ball rolls
    bool       measuresPing    = true;
    bool       hurriesThrower  = true;   ///< a turn has a limit
    bool       canPause        = false;  ///< nobody waits for the throw

    // ---- what is shown and said
    MatchDisplay display         = MatchDisplay::Versus;
    bool         showsPinCount   = false;  ///< how many pins a plain throw has felled
    bool         announcesWinner = true;
    const char*  leaveTitle      = "PopupPause_LabelPause";
    const char*  leaveWarning    = "PopupPauseWarning_LabelScript";
    const char*  statisticsName  = "_1-on-1";  ///< follows the stage's name in what is reported about a match

    // ---- the phases
    CommonDefine::Phase ready = CommonDefine::Phase::GameReady, game = CommonDefine::Phase::Game;
};

/// The rules of a mode, on a stage of a hundred pins or any other.
const GameRules& RulesOf(CommonDefine::GameMode mode, bool hasHundredPins);

/// What a match against one other player is called on such a stage.
CommonDefine::GameMode MatchOn(CommonDefine::StageType stage, bool isWithFriend);

}  // namespace bowling
