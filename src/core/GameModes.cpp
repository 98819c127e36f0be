/*
 * Holds the rules of the game modes as compile-time tables and looks them up by mode. The named
 * rows state just what differs from the defaults of GameRules, and some start from a copy of
 * another row. Rows lays them out by mode number, and HundredPinRows is derived from that table,
 * so a change to a row reaches both. RulesOf picks the table and the row; MatchOn turns a kind of
 * stage into a mode that RulesOf accepts.
 */
#include "core/GameModes.h"

#include "core/define/Modes.h"

#include <array>

namespace bowling {

using CommonDefine::GameMode;
using CommonDefine::Phase;

namespace {

// Fields left out keep the defaults of GameRules, such as ten pins, a turn limit, no pause, and
// the phases GameReady and Game. Designated initialisers have to follow the order in which the
// struct declares its fields.
constexpr GameRules OneOnOne{.rival = Rival::Found, .isOneOnOne = true, .showsPinCount = true};

// The phases are not named, so a trick shot runs through the same GameReady and Game as OneOnOne,
// and the phase alone does not tell the two apart.
constexpr GameRules TrickShot{.rival           = Rival::Found,
                              .isTrickShot     = true,
                              .hasNewObstacles = true,
                              .tuning          = LaneTuning::TrickShot,
                              .intro           = FrameIntro::TrickShot,
                              .showsPinCount   = true,
                              .statisticsName  = "_TrickShot"};

// isOneOnOne stays false although there is a rival: it marks the plain match, not the number of
// players.
constexpr GameRules Quickfire{.rival          = Rival::Found,
                              .isQuickfire    = true,
                              .hasOwnAlley    = false,
                              .hasObstacles   = false,
                              .announcesBoxes = false,
                              .hurriesThrower = false,
                              .display        = MatchDisplay::Quickfire,
                              .statisticsName = "_Quickfire",
                              .ready          = Phase::QuickfireReady,
                              .game           = Phase::Quickfire};

constexpr GameRules Tournament{.rival         = Rival::Bracket,
                               .showsPinCount = true,
                               .leaveTitle    = "PopupPause_LabelWarning",
                               .leaveWarning  = "PanelPopupPauseWarning_Tournament",
                               .ready         = Phase::TournamentReady,
                               .game          = Phase::Tournament};

/// One player against a score. He may pause, and nobody is told of his throws.
constexpr GameRules Alone{.isSingle        = true,
                          .announcesBoxes  = false,
                          .isRecorded      = false,
                          .announcesThrows = false,
                          .measuresPing    = false,
                          .hurriesThrower  = false,
                          .canPause        = true,
                          .display         = MatchDisplay::Alone,
                          .announcesWinner = false,
                          .leaveWarning    = "PanelPopupPauseWarning_Single"};

// A designated initialiser cannot start from another object, so the lambda copies Alone, changes
// the copy and is called on the spot. A field changed in Alone reaches Single and Offline alike,
// unless they set it themselves.
constexpr GameRules Single = [] {
    GameRules rules    = Alone;
    rules.tuning       = LaneTuning::Challenge;
    rules.intro        = FrameIntro::Single;
    rules.canSplitBall = true;
    rules.ready        = Phase::SingleGameReady;
    rules.game         = Phase::SingleGame;
    return rules;
}();

constexpr GameRules Offline = [] {
    GameRules rules    = Alone;
    rules.isOffline    = true;
    rules.hasObstacles = false;
    rules.ready        = Phase::OfflineGameReady;
    rules.game         = Phase::OfflineGame;
    return rules;
}();

// Built from the defaults and not from Alone: isSingle stays false, and a change to Alone does not
// reach this row.
constexpr GameRules JackpotKing{.pinCount        = 100,
                                .ballScale       = 1.5f,
                                .tuning          = LaneTuning::JackpotKing,
                                .hasOwnAlley     = false,
                                .intro           = FrameIntro::Single,
                                .canSplitBall    = true,
                                .isRecorded      = false,
                                .announcesThrows = false,
                                .measuresPing    = false,
                                .hurriesThrower  = false,
                                .canPause        = true,
                                .display         = MatchDisplay::JackpotKing,
                                .announcesWinner = false,
                                .leaveWarning    = "PanelPopupPauseWarning_JackpotKing",
                                .ready           = Phase::MinigameJackpotKingReady,
                                .game            = Phase::MinigameJackpotKing};

/// It stops and starts the ball by itself: after a pause somebody counts down first.
constexpr GameRules Rush{.hasObstacles   = false,
                         .isRecorded     = false,
                         .measuresPing   = false,
                         .hurriesThrower = false,
                         .leaveWarning   = "PanelPopupPauseWarning_JackpotKing",
                         .game           = Phase::MinigameRolltheBall};

// Takes the row by value, so the one passed in keeps its own rival. All else is carried over:
// WithFriend(Quickfire) is still reported as "_Quickfire".
constexpr GameRules WithFriend(GameRules rules) {
    rules.rival = Rival::Friend;
    return rules;
}

constexpr GameRules Saga(bool isOffline) {
    // Both sagas share this row and differ in isOffline alone. It does not build on Alone either,
    // so canPause and display keep their defaults.
    return {.isSingle        = true,
            .isSaga          = true,
            .isOffline       = isOffline,
            .hasNewObstacles = true,
            .hurriesThrower  = false,
            .showsPinCount   = true,
            .announcesWinner = false,
            .leaveWarning    = "PanelPopupPauseWarning_Single",
            .ready           = Phase::SagaReady,
            .game            = Phase::SagaGame};
}

/// By number; the first one stands for no mode.
constexpr std::array Rows{
    GameRules{},              // Invalid
    OneOnOne,                 // OneOnOne
    Tournament,               // Tournament
    Single,                   // Single
    GameRules{},              // MiniGame
    WithFriend(OneOnOne),     // PlayWithFriends
    Offline,                  // OffLineGame
    JackpotKing,              // MinigameJackpotKing
    Rush,                     // MinigameRolltheBall
    TrickShot,                // TrickShot
    WithFriend(TrickShot),    // TrickShotPlayWithFriends
    WithFriend(GameRules{}),  // PlayWithFriendMenu
    GameRules{},              // OfflineGameMenu
    GameRules{},              // OfflineSagaMap
    Saga(true),               // OfflineSaga
    GameRules{},              // ChallengeGameMenu
    GameRules{},              // ChallengeSagaMap
    Saga(false),              // ChallengeSaga
    Quickfire,                // Quickfire
    WithFriend(Quickfire),    // QuickfireWithFriends
};
// A mode sits at its number plus one, so the size has to be the last number plus two: 18 + 2 = 20
// rows. This catches a missing or surplus row, but not two rows in the wrong order.
static_assert(Rows.size() == static_cast<size_t>(GameMode::QuickfireWithFriends) + 2);

/// A hundred pins are a kind of stage, on which most modes can be played.
constexpr auto HundredPinRows = [] {
    // Works on a copy, so Rows stays as it is for stages of any other kind.
    auto rows = Rows;
    for (GameRules& rules : rows) {
        rules.pinCount = 100;
        // Rows with these two tunings keep their tuning and statisticsName and take over just the
        // pin count. The rest lose theirs: Single goes from Challenge to HundredPins, and
        // Quickfire is reported as "_100Pin".
        if (rules.tuning == LaneTuning::TrickShot || rules.tuning == LaneTuning::JackpotKing) continue;
        rules.tuning         = LaneTuning::HundredPins;
        rules.statisticsName = "_100Pin";
    }
    return rows;
}();

}  // namespace

const GameRules& RulesOf(GameMode mode, bool hasHundredPins) {
    // Number -1 lands on index 0 and OneOnOne, number 0, on index 1. The cast to size_t comes
    // last: -2 gives -1, which turns into a huge index and fails the single range check below.
    const size_t number = static_cast<size_t>(static_cast<int>(mode) + 1);
    const auto&  rows   = hasHundredPins ? HundredPinRows : Rows;
    // A number outside the table gets the row of no mode. The reference points into a static table
    // and stays valid for the whole run.
    return number < rows.size() ? rows[number] : rows[0];
}

GameMode MatchOn(CommonDefine::StageType stage, bool isWithFriend) {
    using CommonDefine::StageType;
    // Stages without a case of their own give the plain match; a hundred pins come in through the
    // second argument of RulesOf instead. Quickfire with a friend gives number 18, which RulesOf
    // finds at index 19, the last row.
    switch (stage) {
        case StageType::TrickShot: return isWithFriend ? GameMode::TrickShotPlayWithFriends : GameMode::TrickShot;
        case StageType::Quickfire: return isWithFriend ? GameMode::QuickfireWithFriends : GameMode::Quickfire;
        default: return isWithFriend ? GameMode::PlayWithFriends : GameMode::OneOnOne;
    }
}

}  // namespace bowling
