/*
 * Checks how bodies and colliders behave: pushes, freezing, moves by script, contact reports,
 * rays, scale, colliders from templates and the mixing of materials. The tests build small scenes,
 * mostly from boxes and weightless balls, let frames run and compare positions, velocities or the
 * story that listening components write. In that story "!" marks a collision, "+" the entry into a
 * trigger and "-" the exit, with the listener's name before the mark and the other collider's
 * object after it. Reading the story empties it, so a check covers what came since the last one.
 */
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/physics/Physics.h"
#include "engine/templates/Template.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

std::string story;

/// Tells of every contact, and does what the test asks for in it.
class Ear : public Component {
public:
    std::function<void(Collider&)> then = [](Collider&) {};
    Vec3                           velocity;

private:
    void Tell(const char* what, Collider& other) {
        story += Owner()->Name() + what + other.Owner()->Name() + " ";
        then(other);
    }
    void OnCollisionEnter(Collider& other, Vec3, Vec3 relative) override {
        velocity = relative;
        Tell("!", other);
    }
    void OnTriggerEnter(Collider& other) override { Tell("+", other); }
    void OnTriggerExit(Collider& other) override { Tell("-", other); }
};

class PhysicsTest : public testing::Test {
protected:
    void TearDown() override {
        ResetEngine();
        Physics::SetGravity({0, -9.81f, 0});
        Time::SetPhysicsStep(0.02f);
        story.clear();
    }
    static std::string Told() { return std::exchange(story, {}); }

    static Object* Make(const char* name, Vec3 position, Object* parent = nullptr) {
        Object* object = Object::Create(name, parent);
        object->SetLocalPosition(position);
        return object;
    }
    static BoxCollider* Box(const char* name, Vec3 position, Vec3 size, ColliderKind kind = ColliderKind::Solid,
                            Object* parent = nullptr) {
        auto* box = Make(name, position, parent)->Add<BoxCollider>();
        box->size = size;
        box->kind = kind;
        return box;
    }
    /// A ball without weight.
    static Body* Ball(const char* name, Vec3 position, Vec3 velocity = {}, Object* parent = nullptr) {
        Object* object                        = Make(name, position, parent);
        object->Add<SphereCollider>()->radius = 0.25f;
        Body* body                            = object->Add<Body>();
        // Without gravity, drag and sleep a ball keeps its velocity until a push, a contact or the
        // test changes it, so distances are speed times time.
        body->gravity = body->sleeps = false;
        body->drag = body->spinDrag = 0;
        body->SetVelocity(velocity);
        return body;
    }
};

TEST_F(PhysicsTest, PushesAddUpAndCountOnce) {
    Body* ball = Ball("ball", {});
    ball->mass = 2;
    ball->Push({0, 0, -600});
    ball->Push({0, 0, -400});
    RunFrames(1);
    // Both pushes act as one force in a single step of 0.02 s: 1000 / 2 * 0.02 = 10. They are
    // spent with it, so 49 frames later the speed is the same and the ball has gone 50 * 0.02 * 10
    // = 10.
    EXPECT_NEAR(ball->Velocity().z, -10, 1e-3f);
    RunFrames(49);
    EXPECT_NEAR(ball->Velocity().z, -10, 1e-3f);
    EXPECT_NEAR(ball->Owner()->Position().z, -10, 0.01f);

    ball->SetKinematic(true);
    ball->SetKinematic(false);
    RunFrames(1);
    EXPECT_EQ(ball->Velocity(), Vec3()) << "let go without a push";
    ball->SetKinematic(true);
    // A push on a kinematic body is dropped and must not come out once the body is let go.
    ball->Push({0, 0, -600});
    RunFrames(1);
    ball->SetKinematic(false);
    RunFrames(1);
    EXPECT_EQ(ball->Velocity(), Vec3());
    // A solid ball of mass 2 and radius 0.25 has an inertia of 0.05, so uncapped the twist would
    // give 500 * 0.02 / 0.05 = 200.
    ball->Twist({0, 500, 0});
    RunFrames(1);
    EXPECT_NEAR(ball->Spin().y, 20, 0.01f) << "the spin is capped";
}

TEST_F(PhysicsTest, FallsFrozenOrNot) {
    struct Case {
        Freeze freeze;
        Vec3   expected;
    };
    // Half of 9.81 gives a fall of about 4.9 in the first second; a frozen axis keeps its position
    // although velocity or gravity would move it.
    for (const auto& [freeze, expected] : std::vector<Case>{
             {Freeze::None, {1, -4.9f, 1}}, {Freeze::Z, {1, -4.9f, 0}}, {Freeze::Y, {1, 0, 1}}, {Freeze::All, {}}}) {
        Body* ball    = Ball("ball", {});
        ball->gravity = true;
        ball->freeze  = freeze;
        ball->SetVelocity({1, 0, 1});
        RunFor(1);
        EXPECT_LT(Distance(ball->Owner()->Position(), expected), 0.1f) << static_cast<int>(freeze);
        ball->Owner()->Destroy();
    }
}

TEST_F(PhysicsTest, ScriptMovesCarryBodiesAndTheSolverDoesNot) {
    Object* lane   = Make("lane", {});
    Body*   pin    = Ball("pin", {0, 1, 0}, {}, lane);
    Body*   frozen = Ball("frozen", {3, 1, 0}, {}, lane);
    frozen->freeze = Freeze::All;
    Body* half     = Ball("half", {0, 1, 0}, {}, pin->Owner());
    RunFrames(2);
    // A move by script reaches the bodies below the moved object, the frozen one and the nested
    // one included.
    lane->SetPosition({0, 0, 0.7f});
    RunFrames(1);
    EXPECT_LT(Distance(pin->Owner()->Position(), {0, 1, 0.7f}), 1e-3f);
    EXPECT_LT(Distance(frozen->Owner()->Position(), {3, 1, 0.7f}), 1e-3f);
    EXPECT_LT(Distance(half->Owner()->Position(), {0, 2, 0.7f}), 1e-3f);
    pin->SetVelocity({0, 0, -5});
    RunFor(1);
    // The solver moves the pin alone: 0.7 - 5 * 1 = -4.3, and the body below it in the tree is not
    // taken along.
    EXPECT_LT(Distance(pin->Owner()->Position(), {0, 1, -4.3f}), 0.05f);
    EXPECT_LT(Distance(half->Owner()->Position(), {0, 2, 0.7f}), 0.01f) << "the other half stays where it was";
}

TEST_F(PhysicsTest, RelativeVelocityIsThatBeforeTheBlow) {
    Box("wall", {0, 0, -3}, {4, 4, 1})->Owner()->Add<Ear>();
    Body* ball = Ball("ball", {}, {0, 0, -17});
    Ear*  ear  = ball->Owner()->Add<Ear>();
    RunFor(0.5f);
    // The wall's face lies at -2.5, so the ball touches it with its centre at -2.25, after about
    // 0.13 s.
    EXPECT_EQ(Told(), "wall!ball ball!wall ");
    // Reported as it was before the solver dealt with the blow; the ball's own velocity has
    // changed by now.
    EXPECT_NEAR(ear->velocity.z, -17, 0.01f);
    EXPECT_GT(ball->Velocity().z, -0.5f);
}

TEST_F(PhysicsTest, OneEntryAndOneExitForEachBodyAndTag) {
    Object* zone = Box("zone", {0, 0, -3}, {4, 4, 1}, ColliderKind::Trigger)->Owner();
    zone->Add<Ear>();
    Body* ball = Ball("ball", {}, {0, 0, -5});
    ball->Owner()->Add<Ear>();
    // The ball now has two colliders of its own, which count as one for the zone; the box with its
    // own tag is reported separately.
    auto* ghost = ball->Owner()->Add<SphereCollider>();
    ghost->kind = ColliderKind::Ghost;
    Box("area", {}, {0.5f, 0.5f, 0.5f}, ColliderKind::Ghost, ball->Owner())->Owner()->SetTag("area");
    RunFor(1.5f);
    EXPECT_EQ(Told(), "zone+ball ball+zone zone+area zone-area zone-ball ball-zone ");

    // Its solid model is switched off inside: the ghost still leaves, and only then is there an exit.
    ball->Owner()->SetPosition({});
    zone->Get<Ear>()->then = [&](Collider&) { ball->Owner()->Get<SphereCollider>()->SetEnabled(false); };
    RunFor(1.5f);
    EXPECT_EQ(Told(), "zone+ball ball+zone zone+area zone-area zone-ball ball-zone ");
}

TEST_F(PhysicsTest, ModelsMayBeSwappedInsideATrigger) {
    Box("zone", {0, 0, -3}, {4, 4, 1}, ColliderKind::Trigger)->Owner()->Add<Ear>();
    Body* ball = Ball("ball", {}, {0, 0, -5});
    // The models' colliders take the place of the ball's own; as children they move with its body.
    ball->Owner()->Get<SphereCollider>()->SetEnabled(false);
    Object* models[2];
    for (int i = 0; i < 2; ++i) {
        models[i]                                = Make(i == 0 ? "old" : "new", {}, ball->Owner());
        models[i]->Add<SphereCollider>()->radius = 0.2f;
        models[i]->SetActive(i == 0);
    }
    RunFor(0.6f);
    EXPECT_EQ(Told(), "zone+old ");
    models[0]->SetActive(false);
    models[1]->SetActive(true);
    RunFrames(1);
    EXPECT_EQ(Told(), "zone+new ") << "the old one leaves without a word";
    RunFor(1);
    EXPECT_EQ(Told(), "zone-new ");
}

TEST_F(PhysicsTest, KindsAndBodiesDecideWhoNoticesWhom) {
    using enum ColliderKind;
    struct Case {
        ColliderKind a, b;
        bool         bodyA, kinematic;
        const char*  expected;
    };
    // A trigger and a solid or ghost notice each other if one side has a body, kinematic or not;
    // two triggers ignore each other, and so do a ghost and a solid. A collision between solids
    // needs a body that is not kinematic. Only b listens, so the expected words begin with it.
    for (const auto& [a, b, bodyA, kinematic, expected] : std::vector<Case>{{Solid, Trigger, true, false, "b+a "},
                                                                            {Solid, Trigger, true, true, "b+a "},
                                                                            {Solid, Trigger, false, false, ""},
                                                                            {Ghost, Trigger, true, false, "b+a "},
                                                                            {Ghost, Solid, true, false, ""},
                                                                            {Trigger, Trigger, true, false, ""},
                                                                            {Trigger, Solid, true, true, "b+a "},
                                                                            {Solid, Solid, true, false, "b!a "},
                                                                            {Solid, Solid, true, true, ""}}) {
        BoxCollider* one = Box("a", {}, {1, 1, 1}, a);
        if (bodyA) {
            auto* body    = one->Owner()->Add<Body>();
            body->gravity = false;
            body->SetKinematic(kinematic);
        }
        // At a distance of 0.9 the unit boxes overlap by 0.1 from the start.
        Object* other = Box("b", {0, 0, 0.9f}, {1, 1, 1}, b)->Owner();
        other->Add<Ear>();
        RunFrames(2);
        EXPECT_EQ(Told(), expected) << static_cast<int>(a) << static_cast<int>(b) << bodyA << kinematic;
        one->Owner()->Destroy();
        other->Destroy();
    }
}

TEST_F(PhysicsTest, ContactsMayDestroyAnything) {
    // Names to destroy, looked up as parts of the text; destroying the parent takes its children
    // along.
    for (const std::string doomed : {"ball", "zone wall", "ball zone wall", "parent"}) {
        Object* parent = Make("parent", {});
        Box("zone", {0, 0, -2}, {4, 4, 1}, ColliderKind::Trigger, parent);
        // Shares its place with the zone, so the ball touches both at about the same time, and one
        // contact may destroy what the other still refers to.
        Box("wall", {0, 0, -2}, {4, 4, 1}, ColliderKind::Solid, parent);
        Ball("ball", {}, {0, 0, -10}, parent);
        for (Object* object : parent->Children())
            object->Add<Ear>()->then = [&](Collider&) {
                for (const char* name : {"ball", "zone", "wall", "parent"})
                    if (Object* found = FindObject(name); found && doomed.find(name) != doomed.npos) found->Destroy();
            };
        RunFor(1);
        EXPECT_NE(Told(), "") << doomed;
        ResetEngine();
    }
}

TEST_F(PhysicsTest, FixedCollidersMayMove) {
    Object* lane  = Box("lane", {0, 0, -20}, {2, 0.2f, 40})->Owner();
    // Starts at its resting height: half the lane's 0.2 plus the radius gives 0.1 + 0.25 = 0.35.
    Body*   ball  = Ball("ball", {0, 0.35f, 0});
    ball->gravity = true;
    for (int i = 0; i < 20; ++i) {
        // After 20 moves the lane has gone 14.4 and reaches from -25.6 to 14.4, so it stays under
        // the ball.
        lane->SetPosition(lane->Position() + Vec3(0, 0, 0.72f));
        RunFrames(1);
    }
    EXPECT_LT(std::fabs(ball->Owner()->Position().z), 0.05f) << "a lane that slides along does not take the ball with it";
    EXPECT_NEAR(ball->Owner()->Position().y, 0.35f, 0.02f);
    lane->SetPosition({0, -10, 0});
    RunFor(1);
    EXPECT_LT(ball->Owner()->Position().y, -3);
}

TEST_F(PhysicsTest, RaysMeetSolidsAndTriggersFromOutside) {
    Box("wall", {0, 0, -5}, {2, 2, 1});
    Object* zone = Box("zone", {0, 0, -3}, {2, 2, 1}, ColliderKind::Trigger)->Owner();
    Box("ghost", {0, 0, -2}, {2, 2, 1}, ColliderKind::Ghost);
    Object* ball = Ball("ball", {})->Owner();
    zone->SetLayer(LayerNumber("Zones"));
    // The ray starts inside the ball, which is therefore not hit, and passes the ghost. The
    // direction has length 2, yet the distance is in world units: the zone's face is at -2.5.
    const auto hit = Physics::Ray({}, {0, 0, -2});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit.collider->Owner(), zone);
    EXPECT_NEAR(hit.distance, 2.5f, 1e-3f);
    EXPECT_EQ(Physics::Ray({}, {0, 0, -1}, Physics::Unlimited, 1).collider->Owner()->Name(), "wall");
    // Ends at 2, short of the zone; the ghost's face at -1.5 would be in reach if ghosts counted.
    EXPECT_FALSE(Physics::Ray({}, {0, 0, -1}, 2));
    EXPECT_EQ(Physics::RayAll({}, {0, 0, -1}).size(), 2u);
    EXPECT_EQ(Physics::Ray({0, 0, 2}, {0, 0, -1}).collider->Owner(), ball);

    Box("lane", {0, -10.5f, -18}, {2, 1, 48});
    // The lane's top is at -10.5 + 0.5 = -10, which is 0.2 below the start of each ray.
    for (float z = 5; z > -40; z -= 0.4f) EXPECT_NEAR(Physics::Ray({0.2f, -9.8f, z}, {0, -1, 0}).distance, 0.2f, 1e-3f) << z;
}

TEST_F(PhysicsTest, CollidersFollowTheWorldScale) {
    Object* lane = Make("lane", {});
    lane->SetLocalScale({2.8f, 1, 1});
    Box("floor", {0, 0, 0}, {1, 0.2f, 1}, ColliderKind::Solid, lane);
    // At 1.3 the ball is over the floor only if the lane's scale counts: the half width is then
    // 1.4, not 0.5.
    Object* big = Ball("ball", {1.3f, 2, 0})->Owner();
    big->SetLocalScale({1, 2, 1});
    big->Get<Body>()->gravity = true;
    RunFor(2);
    // The floor's top at 0.1 plus the radius of 0.25 doubled by the scale along y.
    EXPECT_NEAR(big->Position().y, 0.6f, 0.02f) << "spheres take the largest axis";
    EXPECT_NEAR(lane->Children()[0]->Get<BoxCollider>()->GetBounds().extents.x, 1.4f, 1e-3f);
}

TEST_F(PhysicsTest, TemplatesMakeThemFromDrawnMeshes) {
    const auto scene = Template::Parse(R"(
        <object>
          <model name="ramp" mesh="plane" class="MeshCollider" scale="4"/>
          <meshCollider name="pin" mesh="art/shapes/pin" class="Body" pos="0 0.1" material="0.2 0.2 0 Average" mass="0.24" freeze="X"/>
        </object>)",
                                       "scene.xml");
    ASSERT_TRUE(scene->Faults().empty());
    Object* pin = scene->Copy()->Child("pin");
    EXPECT_FALSE(pin->Get<MeshCollider>()->mesh->profile.empty());
    RunFor(1);
    EXPECT_NEAR(pin->Position().y, 0, 0.01f) << "stands on the plane";
    // The attribute is written on the collider's element and still reaches the body beside it.
    EXPECT_EQ(pin->Get<Body>()->freeze, Freeze::X);
}

TEST(PhysicsMaterialTest, MixedModesHaveAnOrder) {
    using enum CombineMode;
    struct Case {
        CombineMode a, b;
        float       expected;
    };
    // The stronger mode of the two is used on both values, in the rising order Average, Minimum,
    // Multiply, Maximum. Minimum with Multiply gives 0.2 * 0.5 = 0.1 rather than 0.2.
    for (const auto& [a, b, expected] : std::vector<Case>{{Average, Average, 0.35f},
                                                          {Average, Multiply, 0.1f},
                                                          {Minimum, Average, 0.2f},
                                                          {Minimum, Multiply, 0.1f},
                                                          {Multiply, Maximum, 0.5f}})
        EXPECT_FLOAT_EQ(Combine(0.2f, a, 0.5f, b), expected);
    PhysicsMaterial material;
    ASSERT_TRUE(ReadValue("0.1 0.01 0 Multiply Average", material));
    EXPECT_EQ(material, (PhysicsMaterial{0.1f, 0.01f, 0, Multiply, Average}));
    EXPECT_FALSE(ReadValue("0.1 slippery", material));
}

}  // namespace
