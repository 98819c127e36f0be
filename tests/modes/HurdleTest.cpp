/*
 * Puts the obstacles on the real lane and checks what they do to a ball, which of them stand in a
 * frame, and how both players see the same. The fixture resets the engine, loads the tables and
 * gives the rail to the hurdle manager; tests then place sets singly through the set manager or by
 * frames through the hurdle manager. Throw() and IsThereAWay() roll a ball and report how it
 * fared. The managers live on from test to test, so Begin() has to come before each new situation.
 * InitHurdle() readies the same obstacles for another throw.
 */
#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/loop/Loop.h"
#include "engine/math/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "engine/templates/Template.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "modes/obstacles/NewHurdleBase.h"
#include "protocol/PathRecords.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/throw/BowlingBallController.h"
#include "ui/PrefabManager.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using CommonDefine::GameMode;

/// The lane as it ships, with its obstacles and the tables that place them.
class Hurdles : public testing::Test {
protected:
    void SetUp() override {
        LoadTheme();  // for what they throw at the screen
        Begin(GameMode::TrickShot);
    }
    void TearDown() override {
        ResetEngine();
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
    }
    // Also called in the middle of a test for a fresh lane. The engine is reset first, then the
    // mode is set, the tables are read and the rail is fetched anew. The managers keep their state
    // through the reset, so they need the new rail and must drop the old set.
    void Begin(GameMode mode) {
        ResetEngine();
        GameManager::Instance()->ChangeGameMode(mode);
        HurdleInfoManager::Instance()->Load();
        WeeklyChallengePos::Instance()->Load();
        rail = Prefabs().bowlingRail();
        hurdles.SetBowlingRail(rail);
        sets.UnloadCurrentHurdleSet();
        hurdles.InitHurdleInfos();
        // Taking the log empties it, so that a test counts only its own sounds.
        SoundDevice::TakeLog();
    }
    // Names of the sets directly below the parent object, in their order there. The list is empty
    // if the parent does not exist.
    static std::vector<std::string> Shown() {
        std::vector<std::string> names;
        if (const Object* parent = FindObject("[ Hurdles ]"))
            for (const Object* set : parent->Children()) names.push_back(set->Name());
        return names;
    }
    // The place is the number by which a touch is reported later. The result is looked up by name,
    // so with two sets of the same id it need not be the one placed last.
    NewHurdleBase* Place(int id, int place = 7, Vec3 at = {0, 0, -10}) {
        sets.LoadTrickshotHurdleSet(id, place, at, true);
        return FindObject("Hurdle" + std::to_string(id))->GetBelow<NewHurdleBase>();
    }

    HurdleManager&    hurdles = *HurdleManager::Instance();
    HurdleSetManager& sets    = *HurdleSetManager::Instance();
    Ref<BowlingRail>  rail;
};

// ---- what they do to a ball ----------------------------------------------------------------------------------------

struct Outcome {
    // The lane runs towards negative z, so down is -z. Left is plain x, and a ball on the right
    // has a negative value.
    float left, down, high, size;  // where it is after a second and a half, how high it came, how large it was
    bool  ended, jumped;
};

/// Rolls a ball from the middle of the foul line, steered a little to the right, into the set.
Outcome Throw(int id, float x, float since = 0) {
    // The same seed for each throw, so that outcomes differ only by the obstacle.
    Random::Seed(3);
    auto* arm  = Prefabs().bowlingBallController().Get();
    auto* ball = arm->m_bowlingBall.Get();
    ball->AddBallAsset("Ball_1")->SetActive(true);
    ball->Reset(false);
    ball->IsBallControll = true;
    // With id 0 the lane stays empty, which gives the free throw that the others are measured
    // against.
    if (id > 0) HurdleSetManager::Instance()->LoadTrickshotHurdleSet(id, 7, {x, 0, -10}, true);
    // The obstacle runs at least 0.1 s before the throw. With since at 0.55 the ball starts 0.65 s
    // after loading, which chooses the moment at which it meets something that moves.
    RunFor(since + 0.1f);
    ball->SetPosition({0, 0.23f, 0});
    ball->StartBall({0, 0, -800}, {});
    Outcome outcome{};
    for (int frame = 0; frame < 75; ++frame) {
        // One push in five frames, at most 15 in the 75, and none once the throw is over.
        if (frame % 5 == 0 && ball->IsInProcess()) ball->AddTiltForce(2);
        RunFrames(1);
        // The height is the greatest of all frames, while the size is that of the last one.
        outcome.high = std::max(outcome.high, ball->_position().y);
        outcome.size = ball->Owner()->LocalScale().x;
        // Both flags stay set once they were true in some frame, even if the ball has landed again
        // by the end.
        outcome.ended |= ball->IsProcessed();
        outcome.jumped |= ball->IsJump();
    }
    outcome.left = ball->_position().x;
    outcome.down = -ball->_position().z;
    return outcome;
}

// Each row throws one ball at one obstacle and judges the outcome, mostly against a throw down the
// empty lane.
TEST_F(Hurdles, EachDoesToTheBallWhatItsRowSays) {
    const Outcome free = Throw(0, 0);
    // The free ball must drift to the right and get past 20. Only then does a small drift mean
    // something, and an end before 12 can be put down to the set at 10.
    EXPECT_LT(free.left, -0.1f);
    EXPECT_GT(free.down, 20);

    // The sets stand at 10, so 12 leaves two units for their depth and for rolling out.
    const auto stops  = [](const Outcome& o) { return o.ended && o.down < 12; };
    const auto passes = [&](const Outcome& o) {
        return !o.ended && std::fabs(o.left - free.left) < 0.05f && std::fabs(o.down - free.down) < 0.5f;
    };
    // Measured from the free ball and not from the middle, since the steering alone takes it to
    // the right. If it came to -0.15, a ball would count as pushed left above 0.05 and as pushed
    // right below -0.35.
    const auto toLeft  = [&](const Outcome& o) { return !o.ended && o.left > free.left + 0.2f; };
    const auto toRight = [&](const Outcome& o) { return !o.ended && o.left < free.left - 0.2f; };
    const auto aside   = [&](const Outcome& o) { return toLeft(o) || toRight(o); };
    // More than one unit from the middle before the ball is past the set. Whether the throw has
    // ended makes no difference.
    const auto off     = [](const Outcome& o) { return std::fabs(o.left) > 1 && o.down < 12; };
    const auto flies   = [](const Outcome& o) { return o.jumped && o.high > 0.4f && !o.ended; };

    // The x moves the obstacle and not the ball, so -0.8 puts a magnet on the right. With both
    // left out it stands in the middle and the ball comes at once.
    struct Case {
        int                                 id;
        std::string                         name;
        std::function<bool(const Outcome&)> holds;
        float                               x = 0, since = 0;
    };
    // What opens and shuts has a row for each state, told apart by since: the doors are shut at
    // first and open after 1.6 s, the walls apart at first and shut after 1.9 s. Where the
    // direction is not settled, either side will do.
    for (const Case& one : std::vector<Case>{
             {1, "low ramp", flies},
             {2, "edge", off},
             {3, "post", stops},
             {4, "rail", passes, 0.7f},
             {5, "hammer in the middle", [&](auto& o) { return !passes(o); }},
             {5, "hammer at its side", passes, 0, 0.55f},
             {6, "doors shut", stops},
             {6, "doors open", passes, 0, 1.6f},
             {7, "steep ramp", [&](auto& o) { return flies(o) && o.high > 0.9f; }},
             {8, "boulder", stops},
             {9, "edged rock", off},
             {2001, "worm hole", [](auto& o) { return o.ended && o.high < 0.3f && o.down < 12; }},
             {2002, "dynamite", [](auto& o) { return o.ended && o.high > 1; }},
             {2003, "magnet on the right", toRight, -0.8f},
             {2003, "magnet on the left", toLeft, 0.8f},
             {2004, "octopus", passes},
             {2005, "cymbals clash", [&](auto& o) { return !passes(o); }},
             {2005, "cymbals apart", passes, 0, 0.85f},
             {2006, "oil", [&](auto& o) { return !o.ended && o.left > free.left + 0.05f && o.left < 0; }},
             {2007, "ketchup", passes},
             {2008, "mayonnaise", [&](auto& o) { return !o.ended && o.left > free.left + 0.03f && o.left < 0; }},
             {2009, "ice", aside},
             {2010, "fan on the right", toLeft, -0.8f},
             {2010, "fan on the left", toRight, 0.8f},
             {2011, "toad", [](auto& o) { return o.ended && std::fabs(o.left + 0.6f) < 0.01f; }, -0.6f},
             {2012, "turntable", [&](auto& o) { return !o.ended && o.left > free.left + 0.1f; }},
             {2013, "switch", passes},
             {2014, "spring", [](auto& o) { return o.ended && o.high > 1 && o.down < 6; }},
             {2015, "roast", [](auto& o) { return o.size == 1.6f && !o.ended; }},
             {2016, "whirlwind", aside},
             {2017, "fog", passes},
             {2018, "walls apart", passes},
             {2018, "walls shut", stops, 0, 1.9f},
             {2019, "gate", [](auto& o) { return o.size == 1.5f || o.size == 0.6f; }},
             {2020, "banana", aside},
             {2021, "tar", [&](auto& o) { return !o.ended && o.down < free.down - 3; }},
             {2022, "cat", stops},
             {2023, "pizza", passes},
             {2024, "cola", stops},
         }) {
        // A fresh engine for each row, so that nothing of the last obstacle or of a changed ball
        // is left.
        Begin(GameMode::TrickShot);
        const Outcome o = Throw(one.id, one.x, one.since);
        EXPECT_TRUE(one.holds(o)) << one.name << ": left " << o.left << " down " << o.down << " high " << o.high << " size "
                                  << o.size << (o.ended ? " ended" : "") << (o.jumped ? " jumped" : "") << "; free: " << free.left
                                  << " " << free.down;
    }
}

// ---- which stand there ---------------------------------------------------------------------------------------------

TEST_F(Hurdles, AFrameReplacesTheOneBefore) {
    using Names = std::vector<std::string>;
    Begin(GameMode::OneOnOne);
    // Pairs of frame and preset. Frame 1 has preset 0, which leaves the lane empty, and frame 3
    // has one that is not in the tables.
    hurdles.StartGame({{1, 0}, {2, 11}, {3, 999}, {4, 8}});
    EXPECT_EQ(Shown(), Names{"Hurdle0"});
    hurdles.PlayFrame(1, false);
    EXPECT_EQ(Shown(), Names{});
    hurdles.PlayFrame(2, false);
    EXPECT_EQ(Shown(), (Names{"Hurdle1", "Hurdle3"}));
    EXPECT_LT(Distance(FindObject("Hurdle3")->Position(), Vec3(0, 0, -25)), 1e-5f);
    // Neither frame has anything to put up, so the two obstacles of frame 2 stay.
    for (const int unknown : {3, 9}) {  // not in the tables, not in the game
        hurdles.PlayFrame(unknown, false);
        EXPECT_EQ(Shown().size(), 2u);
    }
    EXPECT_EQ(hurdles.GetHurdleInfo(2)->pinCount, 10);

    hurdles.PlayFrame(4, false);
    auto* doors = FindObject("Hurdle6")->GetBelow<ClipPlayer>();
    RunFor(0.5f);
    // The clip of the doors must stand still while paused and be past the held time half a second
    // after going on.
    sets.PauseHurdle();
    const float time = doors->Running()->time;
    RunFor(0.5f);
    EXPECT_EQ(doors->Running()->time, time);
    sets.ResumeHurdle();
    RunFor(0.5f);
    EXPECT_GT(doors->Running()->time, time);
}

/// Tries balls from everywhere, at several moments of what moves: straight ones first, then some that drift.
bool IsThereAWay() {
    auto* arm  = Prefabs().bowlingBallController().Get();
    auto* ball = arm->m_bowlingBall.Get();
    ball->AddBallAsset("Ball_1")->SetActive(true);
    // 3 drifts, 3 moments and 9 starting points make up to 81 throws. The drift is the outermost
    // loop, so the 27 straight balls are tried first, and the first ball that gets through ends
    // the search.
    for (const float drift : {0.f, 20.f, -20.f})
        for (const float since : {0.f, 0.7f, 1.4f})
            for (const float x : {0.f, 0.1f, -0.1f, 0.2f, -0.2f, 0.4f, -0.4f, 0.6f, -0.6f}) {
                ball->Reset(false);
                ball->IsBallControll = true;
                // Sets the obstacles back before each throw, so what an earlier ball set off is
                // undone and since counts from the same beginning.
                HurdleManager::Instance()->InitHurdle();
                RunFor(since);
                ball->SetPosition({x, 0.23f, 0});
                ball->StartBall({drift, 0, -800}, {});
                // Over when the throw has ended or the ball is past 38, after four seconds at the
                // latest.
                RunUntil([&] { return ball->IsProcessed() || ball->_position().z < -38; }, 4);
                // Getting far is not enough; the ball must also be within 0.7 of the middle.
                if (ball->_position().z < -38 && std::fabs(ball->_position().x) < 0.7f) return true;
            }
    return false;
}

// Presets are played in a match and layouts as trick shots, each in its own mode and through its
// own call.
TEST_F(Hurdles, EveryFrameLeavesAWayToThePins) {
    for (int preset = 1; preset <= 10; ++preset) {  // as many as the week has challenges
        Begin(GameMode::OneOnOne);
        hurdles.StartGame({{1, preset}});
        hurdles.PlayFrame(1, false);
        EXPECT_TRUE(IsThereAWay()) << "obstacles " << preset;
    }
    for (const int layout : TrickShotInfoManager::Instance()->LanesUpTo(3)) {
        Begin(GameMode::TrickShot);
        hurdles.StartGame({{1, layout}});
        // It has to be my turn. On the opponent's the colliders are triggers and any ball would
        // get through.
        hurdles.PlayFrameTrickShot(1, true);
        EXPECT_TRUE(IsThereAWay()) << "trick shot " << layout;
    }
}

// The same three sets stand on both turns, and only the kind of their colliders changes: solid on
// mine, triggers on the opponent's, which do not hold the ball up.
TEST_F(Hurdles, OnTheOpponentsTurnTheBallRunsThroughThem) {
    hurdles.StartGame({{1, 11}});  // a cat, a bottle and three places that are free
    for (const bool isMine : {false, true}) {
        hurdles.PlayFrameTrickShot(1, isMine);
        EXPECT_EQ(Shown(), (std::vector<std::string>{"Hurdle2022", "Hurdle2024", "Hurdle0"}));
        for (const MeshCollider* collider : FindObject("[ Hurdles ]")->GetAllBelow<MeshCollider>())
            EXPECT_EQ(collider->kind, isMine ? ColliderKind::Solid : ColliderKind::Trigger) << collider->Owner()->Path();
    }
    // A fan turns by the side it stands on: at -0.6 its right points to positive x, at 0.6 to
    // negative x.
    EXPECT_LT(Angle(Place(2010, 1, {-0.6f, 0, -20})->Owner()->Right(), {1, 0, 0}), 0.1f);
    // The first fan must go, because Place() finds its result by name and could return the old
    // one.
    sets.UnloadCurrentHurdleSet();
    EXPECT_LT(Angle(Place(2010, 1, {0.6f, 0, -20})->Owner()->Right(), {-1, 0, 0}), 0.1f);  // towards the middle
}

// ---- the opponent's throw ------------------------------------------------------------------------------------------

TEST_F(Hurdles, LoopsAreOnlyEverMovedForwards) {
    // Nothing that loops stands there yet, and -1 says so.
    EXPECT_EQ(hurdles.GetHurdlePlayTime(), -1);
    auto* loop = Place(2012)->Owner()->GetBelow<ClipPlayer>();  // 2 s
    sets.LoadTrickshotHurdleSet(2002, 8, {0, 0, -20}, true);    // without a clip
    // Sent times against a clip of two seconds. 0.4 is too little ahead of 0 to move it, 0.6 is
    // taken, and 0.9 is again only 0.3 ahead. 5.2 is two rounds and 1.2, so the clip goes to 1.2.
    // The -1 would lead backwards and changes nothing.
    for (const auto& [sent, expected] : {std::pair{0.4f, 0.f}, {0.6f, 0.6f}, {0.9f, 0.6f}, {5.2f, 1.2f}, {-1.f, 1.2f}}) {
        hurdles.SetAnimationPlayTime(sent);
        EXPECT_NEAR(hurdles.GetHurdlePlayTime(), expected, 1e-5f) << sent;
        EXPECT_EQ(loop->Running()->time, hurdles.GetHurdlePlayTime());
    }
    // Begins the loop again, so 0.7 is taken although the clip stood at 1.2 before.
    hurdles.InitHurdle();
    hurdles.SetAnimationPlayTime(0.7f);
    EXPECT_NEAR(hurdles.GetHurdlePlayTime(), 0.7f, 1e-5f) << "the second throw of the frame";
    // 0.7 and four seconds more make 4.7, though the clip is only two seconds long: rounds that
    // were played here are counted and not folded back.
    RunFor(4);
    EXPECT_NEAR(hurdles.GetHurdlePlayTime(), 4.7f, 0.1f) << "the rival has to hear of its rounds, too";
    sets.UnloadCurrentHurdleSet();  // with what looped
    hurdles.SetAnimationPlayTime(9);
    EXPECT_EQ(hurdles.GetHurdlePlayTime(), -1);
}

// Both sticks burn with the same sound. It has to last while one of them is still visible, stop
// with the second and come back when InitHurdle() readies them again.
TEST_F(Hurdles, OneThatIsHitSilencesNoneOfItsKind) {
    for (const int place : {1, 2}) Place(2002, place);
    const auto isBurning = [] { return AudioManager::Instance()->IsPlaying(Sound::Load("sound/hurdles/fuse")); };
    // The check comes before the hiding, so the second pass hears the fuse with one stick already
    // gone.
    for (NewHurdleBase* stick : FindObject("[ Hurdles ]")->GetAllBelow<NewHurdleBase>()) {
        EXPECT_TRUE(isBurning());
        stick->SetVisibleModel(false);
    }
    EXPECT_FALSE(isBurning());
    hurdles.InitHurdle();
    EXPECT_TRUE(isBurning());
    sets.UnloadCurrentHurdleSet();
    EXPECT_FALSE(isBurning());
}

// The opponent's touch arrives as a record and must do here what a ball would do: hide the model,
// switch the collider off, show the effect and sound the blast.
TEST_F(Hurdles, WhatTheOpponentTouchedHappensHereToo) {
    NewHurdleBase* dynamite = Place(2002, 5);
    Place(2015, 5);  // the place is taken
    const Object *     model = dynamite->Model(), *effect = dynamite->Owner()->Child("m_EffectObject");
    CCollisionObstacle touch;
    // The check at the top of each pass judges the event before it. Places -1 and 6 belong to
    // nobody, so the dynamite must still stand when 5 comes last.
    for (const int place : {-1, 6, 5}) {
        EXPECT_TRUE(model->IsActive());
        // The field carries the place and not the id of the set; dynamite 2002 is hit by a 5.
        touch.i32ObstacleID = place;
        hurdles.PlayEvent(&touch);
    }
    EXPECT_FALSE(model->IsActive());
    EXPECT_FALSE(dynamite->Owner()->Get<Collider>()->IsEnabled());
    EXPECT_TRUE(effect->IsActive());
    // It was put on the same place second, so the event must not reach it.
    EXPECT_TRUE(FindObject("Hurdle2015")->GetBelow<NewHurdleBase>()->Model()->IsActive());
    RunFor(3);  // as long as the sound
    EXPECT_FALSE(effect->IsActive());

    // Counts the blasts since the log was last taken and empties it, so each call answers only for
    // the step before.
    const auto blasts = [] {
        const auto log = SoundDevice::TakeLog();
        return std::count_if(log.begin(), log.end(), [](const auto& one) { return one.clip.find("blast") != one.clip.npos; });
    };
    EXPECT_EQ(blasts(), 1);
    dynamite->CollisonAudioPlay(0, false);  // once a throw
    EXPECT_EQ(blasts(), 0);
    // After this the dynamite is whole again and may sound once more.
    hurdles.InitHurdle();
    EXPECT_TRUE(model->IsActive() && dynamite->Owner()->Get<Collider>()->IsEnabled());
    dynamite->CollisonAudioPlay(0, false);
    EXPECT_EQ(blasts(), 1);
    EXPECT_EQ(dynamite->GetEffectValue(3) + dynamite->GetEffectTime(-1), 0);
}

}  // namespace
}  // namespace bowling
