/*
 * Follows a throw from the player who makes it to the rival who watches it, and checks that both
 * see the same. Pipe stands in for the connection: it keeps each message with the moment of
 * sending and hands it on at the same pace, while the fixture's Client builds the scene anew for
 * one player after the other. The replay runs a little behind the samples it gets, so many tests
 * compare times as well as places. Further tests feed a single object by hand, check the packed
 * form of a whole throw and what is refused, and try the second lane of quick fire.
 */
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/Utility.h"
#include "engine/formats/Base64.h"
#include "engine/formats/Zip.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "engine/templates/Template.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/NewHurdleBase.h"
#include "simulation/BowlingDefine.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/ball/BowlingBallOpponent.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingNetworkObjectsOpponent.h"
#include "simulation/paths/BowlingPinsOpponent.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "ui/PrefabManager.h"

#include <gtest/gtest.h>

using namespace bowling;
using CommonDefine::GameMode;
using CommonDefine::Phase;

namespace {

// Has nothing to do on its own; it is there so that the phase manager can be in Phase::Game.
class MatchPhase final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override {}
    void OnLeave(Phase) override {}
};

/// Carries what one client sends to the other one, in the 16-bit numbers of the wire.
class Pipe final : public PathLink {
public:
    Pipe() { Use(); }
    void NewSendBallPath(float time, const Object& ball) override {
        ballTimes.push_back(time);
        // Place and time go into the message by value. The ball rolls on before the message is
        // delivered, so reading it later would give a wrong place.
        Send([=, this, place = Cut(ball.Position())] { NotifyNewBallPath(0, Cut(time), place); });
    }
    void NewSendPinPath(float time, std::span<Object* const> pins) override {
        // How many pins each message had, so that a test can see when one is left out.
        pinCounts.push_back(pins.size());
        Places places;
        Turns  turns;
        for (const Object* pin : pins) {
            const Vec3 angles = pin->Euler();
            places.push_back(Cut(pin->Position()));
            // Angles travel as whole degrees with the fraction cut off, so 12.7 arrives as 12.
            turns.push_back(Quat::Euler({std::trunc(angles.x), std::trunc(angles.y), std::trunc(angles.z)}));
        }
        Send([=, this] { NotifyNewPinPath(0, Cut(time), places, turns); });
    }

    /// From now on what was sent arrives, at the pace at which it was sent.
    void Turn() { start = Time::Real(), next = 0; }
    void Deliver() {
        // Messages are stored in the order of sending, so the loop can stop at the first one that
        // is not due. Several may arrive in one frame when the receiver's frames are longer than
        // the sender's.
        for (; next < sent.size() && sent[next].first <= Time::Real() - start; ++next) sent[next].second();
    }

    std::vector<float>  ballTimes;
    std::vector<size_t> pinCounts;

private:
    // There and back through the 16-bit form, so the receiver gets no more precision than the wire
    // can carry.
    static float Cut(float value) { return Utility::ShortToFloat(Utility::FloatToShort(value)); }
    static Vec3  Cut(Vec3 v) { return {Cut(v.x), Cut(v.y), Cut(v.z)}; }
    // The moment is counted from the last Turn. The sender calls Turn before the throw and the
    // receiver before the replay, which makes both clocks start alike.
    void         Send(std::function<void()> message) { sent.emplace_back(Time::Real() - start, std::move(message)); }

    std::vector<std::pair<float, std::function<void()>>> sent;
    size_t                                               next  = 0;
    float                                                start = Time::Real();
};

class PathsTest : public testing::Test {
protected:
    void SetUp() override { Client(); }
    void TearDown() override {
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
        ResetEngine();
    }
    /// The alley of one player, in a match.
    void Client() {
        // Clears the scene of the player before, so that one test can play both sides in turn. A
        // Pipe held by the test keeps its messages across this.
        TearDown();
        auto* phases = Object::Create("phases")->Add<PhaseManager>();
        phases->RegisterPhase(Phase::Game, Object::Create("match")->Add<MatchPhase>());
        PrefabManager& things = *PrefabManager::Instance();
        things.bowlingRail();
        // The references are fetched again each time, since the objects of the last scene are gone
        // after the reset.
        ball = things.bowlingBall();
        ball->AddBallAsset("Ball_1")->SetActive(true);
        rack = things.bowlingPins();
        rack->SetPinSet(0);
        rack->SetPin(1);
        paths = things.bowlingNetworkObjects();
        // Comes after the ball and the rack are in the scene.
        paths->Init(true);
        RunFrames(1);
        // The phase is registered above and entered last, when everything in the alley has had a
        // frame to start.
        phases->ChangePhase(Phase::Game);
    }
    std::string Standing() const {
        std::string text;
        for (const bool stands : rack->PinState()) text += stands ? '|' : 'x';
        return text;
    }

    Ref<BowlingBall>           ball;
    Ref<BowlingPins>           rack;
    Ref<BowlingNetworkObjects> paths;
};

/// To the nearest point of the course.
float Away(Vec3 place, const std::vector<Vec3>& course) {
    // With fewer than two points there is no stretch to measure, and this large value is returned.
    float nearest = 1e9f;
    for (size_t i = 1; i < course.size(); ++i) {
        const Vec3  way = course[i] - course[i - 1];
        // How far along the stretch the nearest point lies, held between its two ends. For a
        // stretch from z 0 to -2 and a place at x 1, z -1 this is 2 / 4 = 0.5, so the distance is
        // 1. A ball at rest gives two equal points, and the check avoids dividing by zero.
        const float t   = way == Vec3() ? 0 : Clamp01(Dot(place - course[i - 1], way) / way.LengthSquared());
        nearest         = std::min(nearest, Distance(place, course[i - 1] + way * t));
    }
    return nearest;
}

TEST_F(PathsTest, TheRivalSeesTheSameThrow) {
    struct Case {
        Vec3  from, force;
        float rate, rivalRate;  // frames a second
    };
    // The last two cases give thrower and rival very different frame rates, so the replay cannot
    // depend on both running alike.
    for (const auto& [from, force, rate, rivalRate] :
         {Case{{0.145f, 0.4f, -1}, {0, 0, -900}, 50, 50}, Case{{-0.5f, 0.35f, -1}, {20, 0, -800}, 50, 50},
          Case{{0.145f, 0.4f, -1}, {0, 0, -900}, 25, 120}, Case{{-0.5f, 0.35f, -1}, {20, 0, -800}, 120, 30}}) {
        Client();
        SetFrameLength(1 / rate);
        Pipe pipe;
        paths->Init(true);
        ball->SetPosition(from);
        // Directly before Control, so the times of the messages and the time of the samples begin
        // together.
        pipe.Turn();
        paths->Control(false);
        // The ball lies still for half a second first, so the samples before the throw are
        // replayed too.
        RunFor(0.5f);
        std::vector<Vec3> course{from};
        ball->StartBall(force, {});
        float      crossed = 0;
        const auto follow  = [&](float seconds, auto each) {
            const float start = Time::Real();
            while (Time::Real() < start + seconds) {
                RunFrames(1);
                each();
                // Overwritten as long as the ball is in front of -20, which leaves the last frame
                // before it got there.
                if (ball->_position().z > -20) crossed = Time::Real() - start;
            }
        };
        follow(6, [&] { course.push_back(ball->_position()); });
        paths->StopControl();
        const std::string after  = Standing();
        // follow started its clock after the half second of waiting, while the messages count from
        // before it.
        const float       thrown = crossed + 0.5f;

        // From here on the scene is the rival's. The course, the pins left and the time of the
        // throw are kept for comparison, and follow reads the new ball through the fixture.
        Client();
        SetFrameLength(1 / rivalRate);
        // Empties the log, so the sounds checked below come from the replay and not from the
        // throw.
        SoundDevice::TakeLog();
        paths->Init(true);
        paths->View();
        pipe.Turn();
        float farthest = 0;
        bool  isRolled = false;
        follow(8, [&] {
            pipe.Deliver();
            isRolled |= ball->IsRoll();
            if (ball->_position().z > -41.6f) farthest = std::max(farthest, Away(ball->_position(), course));  // not in the pit
        });
        EXPECT_EQ(Standing(), after);
        EXPECT_NE(after, "||||||||||");
        EXPECT_LT(farthest, 0.05f);
        // The tolerance is two frames of the thrower and one of the rival: 0.06 seconds when both
        // run at 50.
        EXPECT_NEAR(crossed - thrown, BowlingDefine::networkViewStartRate, 2 / rate + 1 / rivalRate) << "to the frame";
        EXPECT_TRUE(isRolled && !paths->IsLeftBuffer());
        const auto heard = SoundDevice::TakeLog();
        EXPECT_TRUE(std::any_of(heard.begin(), heard.end(), [](const auto& one) { return one.clip.starts_with("rack-"); }));
    }
}

TEST_F(PathsTest, SamplesWhatMoves) {
    Pipe  pipe;
    Body& body = *ball->_rigidbody();
    paths->Control(false);
    RunFor(1);
    // The first sample goes out at time 0 even for a ball that lies still; after it silence is
    // right.
    EXPECT_EQ(pipe.ballTimes, std::vector<float>{0}) << "nothing has moved";
    EXPECT_EQ(pipe.pinCounts, std::vector<size_t>{10});

    const auto countFor = [&](float seconds) {
        const size_t before = pipe.ballTimes.size();
        RunFor(seconds);
        return pipe.ballTimes.size() - before;
    };
    body.SetKinematic(false);
    // Without gravity the ball keeps its speed of 3 and neither drops nor slows while samples are
    // counted.
    body.gravity = false;
    body.SetVelocity({0, 0, -3});
    // Ten in two seconds is one sample every 0.2 seconds; after Jump it is about one every 0.1.
    EXPECT_NEAR(countFor(2), 10, 1);
    ball->Jump();
    RunFrames(1);
    // One second still and two moving make 3: the jump does not wait for the next regular sample.
    EXPECT_NEAR(pipe.ballTimes.back(), 3, 0.05f) << "at once";
    EXPECT_NEAR(countFor(2), 20, 4);

    rack->Pins()[3]->Stop();
    // Moving one pin makes the rack send again, and this new message shows that the stopped pin is
    // missing.
    rack->Pins()[0]->SetPosition({0, 0, -38});
    RunFor(0.1f);
    EXPECT_EQ(pipe.pinCounts.back(), 9u) << "without the one that is away";

    paths->Control(true);
    EXPECT_EQ(countFor(1), 0u) << "only recorded";
    paths->Control(false);
    paths->StopControl();
    EXPECT_EQ(countFor(1), 0u);
}

TEST_F(PathsTest, TellsOfARivalWhoIsAway) {
    const auto isTold = [] {
        // The frame lets the notice follow what was told; a notice that does not exist yet counts
        // as hidden.
        RunFrames(1);
        const Object* notice = FindObject("PanelSleepFriendsT");
        return notice && notice->IsActive();
    };
    const auto& tell = PathLink::Instance().SetNotifyChangeStage;
    // 1 means that the rival is away and 0 that the rival is back. The notice needs this and a
    // player who is watching, and it does not matter which comes first: this call is still
    // remembered when View follows.
    tell(1);
    EXPECT_FALSE(isTold()) << "nobody waits for the rival";
    paths->View();
    EXPECT_TRUE(isTold());
    tell(0);
    EXPECT_FALSE(isTold());
    tell(1);
    EXPECT_TRUE(isTold());
    // An own throw hides the notice although the rival has not come back.
    paths->Control(false);
    EXPECT_FALSE(isTold());
}

// ---- one object ----------------------------------------------------------------------------------------------------

class ReplayTest : public testing::Test {
protected:
    ~ReplayTest() { ResetEngine(); }
    void  Sample(float time, float z, float y = 1) { object->SetNewTransform(time, {0, y, z}, {}); }
    float Z() const { return object->_position().z; }

    BowlingNetworkObject* object =
        Template::Parse("<object name='ball' class='BowlingNetworkObject' isBottomCheck='yes'/>", "ball")
            ->Copy<BowlingNetworkObject>();
};

TEST_F(ReplayTest, RunsBehindAndWaitsOutGaps) {
    object->View();
    Sample(5, 0);
    Sample(5.2f, -2);
    RunFor(2);
    EXPECT_EQ(Z(), 0) << "two samples are no way";
    Sample(5.4f, -4);
    // By now the replay's time is past the last sample, so the object goes straight to the end of
    // the path.
    RunFrames(1);
    EXPECT_EQ(Z(), -4) << "late samples only shorten the delay";

    object->View();
    // The places are 0, -2, -4, -7.5 and -9, with a gap of 0.35 seconds after the third, longer
    // than the usual 0.2.
    for (const float time : {5.f, 5.2f, 5.4f, 5.75f, 5.9f}) Sample(time, -10 * (time - 5));
    RunFor(1.3f);
    // At -1 the object is 0.1 seconds into the path, so it runs about 1.2 seconds behind.
    EXPECT_NEAR(Z(), -1, 0.3f);
    RunFor(0.4f);
    // 0.5 seconds into the path lies inside the gap: the object stays at -4 and does not glide
    // towards -7.5.
    EXPECT_NEAR(Z(), -4, 0.01f) << "it waits";
    RunFor(0.27f);
    EXPECT_NEAR(Z(), -7.5f, 0.5f) << "and jumps";
    RunFor(0.2f);
    EXPECT_NEAR(Z(), -9, 0.01f) << "it comes to rest where the thrower's did";
    EXPECT_FALSE(object->IsLeftBuffer());

    object->Control();
    Sample(0, 9);
    EXPECT_NEAR(Z(), -9, 0.01f) << "nobody else moves the ball of an own throw";
}

TEST_F(ReplayTest, ABallDoesNotSinkIntoTheLane) {
    // The top of the lane is at height 0, the top of the zone at 0.1. The zone is a trigger and
    // must not hold the ball up.
    Template::Parse("<boxCollider name='lane' size='10 2 100' center='0 -1 0'/>", "lane")->Copy();
    Template::Parse("<boxCollider name='zone' size='10 0.2 100' kind='Trigger'/>", "zone")->Copy();
    for (int i = 0; i < 8; ++i) Sample(0.2f * static_cast<float>(i), static_cast<float>(-i), i < 3 ? 1 : 0.22f);
    float lowest = 1;
    // The comma expression notes the height in each check and then returns whether the ball has
    // gone far enough.
    RunUntil([&] { return lowest = std::min(lowest, object->_position().y), Z() <= -5.5f; }, 4);
    // The samples go down to 0.22, so the object itself has to keep the ball a little higher.
    EXPECT_NEAR(lowest, 0.23f, 0.001f);
}

TEST_F(ReplayTest, WhatTheBallSetsOffHappensWhenItGetsThere) {
    const auto dynamite = Template::Parse(
        "<object name='it' class='NewHurdleBase' EffectType='Dynamite'><object name='m_ModelObject'/></object>", "it");
    // Entered under the numbers 1 to 3, which are the events in the samples below; -1 is a sample
    // without an event.
    NewHurdleBase* hurdles[3];
    for (int i = 0; i < 3; ++i) HurdleManager::Instance()->AddNewHurdleBase(i + 1, hurdles[i] = dynamite->Copy<NewHurdleBase>());
    const auto left = [&] { return std::count_if(hurdles, hurdles + 3, [](auto* one) { return one->Model()->IsActive(); }); };

    const std::pair<float, int> samples[] = {{0, 1}, {0.2f, -1}, {0.4f, 2}, {0.4f, 3}, {0.4f, -1}, {0.6f, -1}, {0.8f, -1}};
    for (const auto& [time, event] : samples) object->SetTrickShotTransform(time, {}, {}, -1, {event, 0, 0});
    EXPECT_EQ(left(), 2) << "the first sample is shown at once";
    // Running about 1.2 seconds behind, the samples of 0.4 are due at 1.6, between this check and
    // the next. Both events share one moment, and neither may be skipped.
    RunFor(1.55f);
    EXPECT_EQ(left(), 2);
    RunFor(0.1f);
    EXPECT_EQ(left(), 0) << "also two at the same moment";
    HurdleManager::Instance()->InitHurdleInfos();
}

// ---- whole throws --------------------------------------------------------------------------------------------------

using Recorder = BowlingPlayRecorder;

std::string Hex(std::string_view bytes) {
    std::string text;
    for (const char byte : bytes) {
        char two[4];
        // Without the cast a byte such as FC could be a negative char and print as FFFFFFFC, which
        // no longer fits. The four places hold two digits, a blank and the closing zero.
        std::snprintf(two, sizeof two, "%02X ", static_cast<uint8_t>(byte));
        text += two;
    }
    return text;
}

TEST(BinaryRoundPath, IsWrittenByteForByte) {
    const std::string archive =
        Recorder::BallPathDataSerialize({{0, 1.257f, {{{0.4567f, 0.1015f, -9.2389f}, {12.7f, 359.6f, 0.4f}}}}});
    EXPECT_EQ(Hex(*UnzipFirst(archive, 100)), "01 00 00 00 7D 00 2D 00 0A 00 65 FC 0C 00 67 01 00 00 ");
    const auto ball = Recorder::BallPathDataDeserialize(false, archive);
    ASSERT_TRUE(ball && ball->size() == 1);
    // Time and places are kept in hundredths and cut, not rounded: 1.257 comes back as 1.25 and
    // 0.4567 as 0.45.
    EXPECT_EQ((*ball)[0].time, 1.25f);
    EXPECT_EQ((*ball)[0].places[0].position, Vec3(0.45f, 0.1f, -9.23f));
    EXPECT_EQ((*ball)[0].places[0].angles, Vec3(12, 359, 0));
    // With true the reader gets the time as a whole number of hundredths in index.
    EXPECT_EQ((*Recorder::BallPathDataDeserialize(true, archive))[0].index, 125);
    EXPECT_EQ(Hex(*UnzipFirst(Recorder::BallPathDataSerialize({}), 100)), "00 00 00 00 ");

    const auto pins =
        Recorder::PinPathDataDeserialize(false, Recorder::PinPathDataSerialize({{0, 2, {{{}, {12.5f, 13.5f, 359.7f}}}}}));
    ASSERT_TRUE(pins && (*pins)[0].places.size() == 10) << "what is not there stays at zero";
    // Unlike the ball, whose 359.6 was cut to 359. Here 12.5 goes down to 12 and 13.5 up to 14.
    EXPECT_EQ((*pins)[0].places[0].angles, Vec3(12, 14, 360)) << "pins round to the nearest, halves to the even one";
}

TEST_F(PathsTest, HostilePathsAreDropped) {
    const auto text    = [](std::string_view payload) { return ToBase64(ZipOne("data", payload)); };
    const auto samples = [](int count, size_t stride, size_t surplus = 0) {
        // Four bytes for the count, then filler. A ball sample takes 14 bytes, two each for the
        // time and six numbers; ten pins take 2 + 10 * 12 = 122, and a hundred pins 1202.
        std::string payload(4 + static_cast<size_t>(count) * stride + surplus, '\1');
        std::memcpy(payload.data(), &count, 4);
        return payload;
    };
    const std::string ballPath = text(samples(5, 14)), pinPath = text(samples(5, 122));
    struct Case {
        const char* what;
        std::string ball, pins;
        bool        isShown = false;
    };
    // Each case but the first spoils one of the two paths, and then neither may be shown. A ball
    // path of five samples has 74 bytes, so the one cut at 60 promises more than it holds.
    for (const Case& one : std::vector<Case>{
             {"sound", ballPath, pinPath, true},
             {"cut off", text(samples(5, 14).substr(0, 60)), pinPath},
             {"a surplus", text(samples(5, 14, 3)), pinPath},
             {"more than there is", text(std::string("\xFF\xFF\xFF\x7F", 4) + "x"), pinPath},
             {"less than nothing", text("\xFF\xFF\xFF\xFF"), pinPath},
             {"nothing at all", text(""), pinPath},
             {"pins of another lane", ballPath, text(samples(5, 1202))},
             {"it unpacks to many megabytes", text(std::string(30'000'000, '\0')), pinPath},
             {"no archive", ToBase64("PK and so on"), pinPath},
             {"no text", "%%%%", pinPath},
             {"a book", std::string(5'000'000, 'A'), pinPath},
         }) {
        // Empties the buffer, so samples accepted in one case cannot pass for those of the next.
        paths->ClearNetworkObjListInfo();
        paths->View();
        PathLink::Instance().NotifyBinaryRoundPath(0, false, one.ball, one.pins);
        RunFrames(1);
        EXPECT_EQ(paths->IsLeftBuffer(), one.isShown) << one.what;
    }
    PathLink::Instance().NotifyBinaryRoundPath(0, false, ballPath, pinPath);
    // The throw just received is sound but belongs to an earlier view: starting an own throw drops
    // it, and View finds nothing left.
    paths->Control(true);
    paths->View();
    RunFrames(1);
    EXPECT_FALSE(paths->IsLeftBuffer()) << "an own throw came between";
}

TEST_F(PathsTest, NoObstacleIsStrongerThanItCanBe) {
    const auto dynamite = Template::Parse(
        "<object name='it' class='NewHurdleBase' EffectType='Dynamite'><object name='m_ModelObject'/></object>", "it");
    auto* hurdle = dynamite->Copy<NewHurdleBase>();
    HurdleManager::Instance()->AddNewHurdleBase(1, hurdle);
    constexpr float None = std::numeric_limits<float>::quiet_NaN();
    for (const CCollisionObstacle& event :
         {CCollisionObstacle{1, 3, 50}, {1, 1000, 1}, {1, None, 1}, {1, 3, None}, {1, 3, 1.6f}}) {
        // Looks at the result of the event before, as the check comes first in each pass. So the
        // first four must leave the hurdle standing, and just the last, with 1.6, sets it off.
        EXPECT_TRUE(hurdle->Model()->IsActive()) << "before " << event.fAniTime << " " << event.fEffectValue;
        // Starts the replay afresh, so each event arrives with a first sample, which is shown at
        // once.
        paths->View();
        PathLink::Instance().NotifyTrickShotBallPath(0, 0, {}, -1, event);
    }
    EXPECT_FALSE(hurdle->Model()->IsActive());
    HurdleManager::Instance()->InitHurdleInfos();
}

// ---- quick fire ----------------------------------------------------------------------------------------------------

TEST_F(PathsTest, InQuickFireTheRivalHasAnotherLane) {
    GameManager::Instance()->ChangeGameMode(GameMode::Quickfire);
    PrefabManager& things = *PrefabManager::Instance();
    const auto     rival  = things.bowlingPinsOpponent();
    const auto     view   = things.bowlingNetworkObjectsOpponent();
    const auto     other  = things.bowlingBallOpponentCtr()->bowlingBallOpponent;
    rival->SetPinSet(0);
    rival->SetPin(1);
    view->Init();
    view->View();
    RunFrames(1);
    // Noted before the rival throws, to show at the end that nothing on my own lane has moved.
    const Vec3 mine = ball->_position(), headPin = rack->Pins()[0]->_position(), lane(-3.65f, 0, 0);
    EXPECT_LT(Distance(rival->Pins()[0]->_position(), headPin + lane), 1e-3f);
    things.bowlingRail()->OnOffRightBottom(true);
    const Object* sweep = things.bowlingRail()->Owner()->FindBelow("AniPinResetAni")->Child("bar");

    PathLink& link = PathLink::Instance();
    for (int i = 0; i < 4; ++i) {
        const float time = 0.2f * static_cast<float>(i);
        link.NotifyNewBallPath(0, time, {0.5f, 0.2f, -10 - time});
        // One pin is sent, and it rises with the time, so that its return to the old height can be
        // seen later.
        link.NotifyNewPinPath(0, time, {headPin + Vec3(0, time, 0)}, {Quat()});
    }
    // Checked before a frame has run, since the first sample is applied directly. On the rival's
    // lane x 0.5 becomes 0.5 - 3.65 = -3.15.
    EXPECT_LT(Distance(other->_position(), Vec3(-3.15f, 0.2f, -10)), 1e-5f);
    RunFrames(1);
    EXPECT_TRUE(sweep->IsActive()) << "each throw of the rival finds a clear lane";
    RunFor(2);
    // Two seconds let the samples play to their end, and this later one puts the head pin back at
    // its own height.
    link.NotifyNewPinPath(0, 0.8f, {headPin}, {Quat()});
    RunFrames(1);
    EXPECT_FALSE(sweep->IsActive());
    // The place of the last ball sample, sent for 0.6 seconds, where the ball remains.
    EXPECT_NEAR(other->_position().z, -10.6f, 0.01f);
    EXPECT_NEAR(rival->Pins()[0]->_position().y, headPin.y, 0.01f);
    EXPECT_EQ(ball->_position(), mine);
    EXPECT_LT(Distance(rack->Pins()[0]->_position(), headPin), 1e-3f);
    things.bowlingBallOpponentCtr()->Stop();
    // After Stop the rival's ball lies where mine does, moved over by one lane.
    EXPECT_LT(Distance(other->_position(), mine + lane), 1e-5f);
}

}  // namespace
