/*
 * Builds small scenes from template text and checks the parts that make up a stage: helpers that
 * hold or follow a pose, physics overrides, trails, shadows, impact sounds and the guard for balls
 * too fast for thin boxes. Make parses the text, copies it into the scene and runs a frame; the
 * tests then move things, let time pass and look at the result. The curves are checked as plain
 * arithmetic, without a scene.
 */
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/templates/Template.h"
#include "simulation/ball/DontGoThroughThings.h"
#include "simulation/lane/StagePhysics.h"
#include "simulation/paths/Curves.h"

#include <gtest/gtest.h>

using namespace bowling;

namespace {

class StagePartsTest : public testing::Test {
protected:
    ~StagePartsTest() override { ResetEngine(); }

    static Object* Make(const std::string& xml) {
        const auto made = Template::Parse(xml, "test");
        EXPECT_EQ(made->Faults().size(), 0u);
        Object* copy = made->Copy();
        // Lets the components start from the pose in the text before a test moves anything.
        RunFrames(1);
        return copy;
    }
};

TEST_F(StagePartsTest, KeepTheirPoseOrFollow) {
    Object* root = Make(R"(<object name="root">
        <object name="turning"><object name="fixed" class="FixedWorldRotation2" rot="0 40 0"/></object>
        <object name="leader" pos="1 0 0"/>
        <object name="follower" class="FollowObject" followObject="leader" pos="3 1 0"/>
        <object name="kept" class="TransformControl" pos="1 2 3"/>
    </object>)");
    root->Child("turning")->SetEuler({0, 90, 0});
    root->Child("leader")->SetPosition({1, 0, -20});
    root->Child("leader")->SetEuler({0, 90, 0});
    root->Child("kept")->SetPosition({});
    root->Child("kept")->Send("Reset");
    RunFrames(1);
    EXPECT_NEAR(root->Child("turning/fixed")->Euler().y, 40, 0.01f);
    // The follower keeps its distance in world axes: it went 20 down z with the leader, while the
    // leader's quarter turn did not swing it round.
    EXPECT_EQ(root->Child("follower")->Position(), Vec3(3, 1, -20));
    EXPECT_EQ(root->Child("kept")->Position(), Vec3(1, 2, 3));
}

TEST_F(StagePartsTest, ChangeThePhysicsWhileTheyAreThere) {
    Object* moon = Make(
        R"(<object class="GravityChangeObject FixedUpdateDeltaTimeChangeObject" changeGravity="0 -1.6 0" changeTime="0.01"/>)");
    EXPECT_EQ(Physics::Gravity(), Vec3(0, -1.6f, 0));
    EXPECT_FLOAT_EQ(Time::PhysicsStep(), 0.01f);
    moon->Destroy();
    // No frame runs after Destroy, so the old values must be back at once.
    EXPECT_EQ(Physics::Gravity(), Vec3(0, -9.81f, 0));
    EXPECT_FLOAT_EQ(Time::PhysicsStep(), 0.02f);
}

TEST_F(StagePartsTest, TheTrailShowsTheSpeed) {
    Object* ball = Make(R"(<body class="BowlingBallTrail" gravity="no" speeds="0 5 10">
        <object name="trails0"/><object name="trails1"/><object name="trails2"/></body>)");
    // In each case the trail shown is the one whose speed lies nearest, whatever the direction: 7
    // is nearer to 5 than to 10, and 3 backwards is nearer to 5 than to 0.
    for (const auto& [speed, shown] : {std::pair(12.f, 2), {11.f, 2}, {7.f, 1}, {-3.f, 1}, {0.5f, 0}}) {
        ball->Get<Body>()->SetVelocity({0, 0, -speed});
        RunFrames(1);
        for (int i = 0; i < 3; ++i) EXPECT_EQ(ball->Child("trails" + std::to_string(i))->IsActive(), i == shown) << speed;
    }
}

TEST_F(StagePartsTest, ShadowsLieOnTheLaneAlone) {
    for (const char* tag : {"bottom", "gutter"}) {
        Object* scene = Make(R"(<object><boxCollider name="ground" pos="0 -0.5 0"/>
            <object name="thing" class="SimpleShadowObject" pos="0 1 0" shadowObject="disc"/>
            <model name="disc" mesh="plane" pos="9 9 9"/></object>)");
        scene->Child("ground")->SetTag(tag);
        scene->Child("thing")->SetPosition({0, 2, 0});
        RunFrames(1);
        // The disc starts far off at 9 9 9. On ground tagged bottom it comes to the point below
        // the thing; on the gutter tag it must not.
        EXPECT_EQ(scene->Child("disc")->Position() == Vec3(0, 0, 0), std::string_view(tag) == "bottom");
        scene->Destroy();
    }
}

TEST_F(StagePartsTest, SoundOnlyWhenHitHardEnough) {
    Object* scene = Make(R"(<object>
        <boxCollider name="plate" class="CollisionAudio" audioClip="sound/hurdles/metal" size="4 4 1" pos="0 0 -3"/>
        <sphereCollider name="shot" class="Body" gravity="no"/></object>)");
    for (const float speed : {9.f, 11.f}) {
        // Throws away what was heard before, so the count below is this shot's alone.
        SoundDevice::TakeLog();
        scene->Child("shot")->SetPosition({});
        scene->Child("shot")->Get<Body>()->SetVelocity({0, 0, -speed});
        RunFor(0.5f);
        EXPECT_EQ(SoundDevice::TakeLog().size(), speed > 10 ? 1u : 0u) << speed;
    }
}

/// Hears what the guard tells.
class Witness final : public Component {
public:
    void OnCustomTriggerEnter(Object* guard) { heard += "hurdle:" + guard->Name() + " "; }
    void OnCustomCollision(Object* struck) { heard += struck->Name() + " "; }
    void OnCheckStatus() { heard += "done "; }

    // Shared by the witness on the shot and the one on the near box, so one string shows the order
    // of their calls.
    static inline std::string heard;

private:
    OPERATIONS(OnCustomTriggerEnter, OnCustomCollision, OnCheckStatus)
};
COMPONENT(Witness, Component)

TEST_F(StagePartsTest, NothingIsPassedUnseen) {
    Object* scene = Make(R"(<object>
        <body name="shot" class="DontGoThroughThings Witness" gravity="no"/>
        <boxCollider name="far" pos="0 0 -4" size="1 1 0.01" kind="Trigger"/>
        <boxCollider name="near" class="Witness" tag="hurdle" pos="0 0 -2" size="1 1 0.01" kind="Trigger"/></object>)");
    Body*   shot  = scene->Child("shot")->Get<Body>();
    shot->Owner()->Get<DontGoThroughThings>()->SetData(nullptr, 0.5f, true);
    shot->SetVelocity({0, 0, -300});  // six units a step
    RunFrames(2);
    // One step jumps over both thin boxes. The near one, tagged hurdle, is told itself and hears
    // the shot's name; for the far one the shot is told; the status call comes last. The exchange
    // also empties the shared string.
    EXPECT_EQ(std::exchange(Witness::heard, {}), "hurdle:shot far done ");
}

TEST(Curves, GoThroughTheirPoints) {
    const Vec3 p0(0, 1, 2), p1(1, -2, 0.3f), p2(4, 0, 1), p3(5, 5, 5);
    // The spline runs between the two inner points and the outer ones just shape it, so 0.3 of the
    // way from x = 1 to 2 is 1.3. The Bezier curves run from the first point given to the last.
    EXPECT_EQ(CatmullRomSpline::PointOnCurve(p0, p1, p2, p3, 0), p1);
    EXPECT_EQ(CatmullRomSpline::PointOnCurve(p0, p1, p2, p3, 1), p2);
    EXPECT_FLOAT_EQ(CatmullRomSpline::PointOnCurve({0, 0}, {1, 0}, {2, 0}, {3, 0}, 0.3f).x, 1.3f) << "evenly along a line";
    Bezier3 three;
    three.Set(p0, p1, p2);
    EXPECT_EQ(three.GetVec3(0), p0);
    EXPECT_EQ(three.GetVec3(1), p2);
    EXPECT_EQ(three.m_vResult, p2);
    Bezier4 four;
    four.Set(p0, p1, p2, p3);
    EXPECT_EQ(four.GetVec3(0), p0);
    EXPECT_EQ(four.GetVec3(1), p3);
}

}  // namespace
