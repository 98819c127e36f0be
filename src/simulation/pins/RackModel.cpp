#include "simulation/pins/RackModel.h"

#include "engine/templates/Template.h"

namespace bowling {

namespace {

// How our solver has to take the numbers of a set so that its pins fall as real ones do: at the default set most strikes
// come at four to six degrees, and a straight ball has about half as many, at every speed.
constexpr float MassScale     = 2.27f;  // a real ball weighs 4.4 pins
constexpr float FrictionScale = 0.5f, BounceScale = 0.75f;
constexpr float MostSpin = 8;      // radians a second; faster ones mow each other down
constexpr float Weight   = 2.13f;  // a unit is 47 cm, and the world's gravity 9.81 of them: else pins fall as if on the moon

PhysicsMaterial PinSurface(PhysicsMaterial material) {
    material.dynamicFriction *= FrictionScale;
    material.staticFriction *= FrictionScale;
    material.bounciness *= BounceScale;
    material.bounceCombine = CombineMode::Maximum;  // the ball swallows nothing
    return material;
}

}  // namespace

std::span<const Vec2> PinOutline() {
    static const std::vector<Vec2> outline = [] {
        // The rule book's diameters at heights above the floor, in inches.
        constexpr Vec2    Rule[] = {{2.031f, 0},       {2.828f, 0.75f},  {3.906f, 2.25f},   {4.510f, 3.375f}, {4.766f, 4.5f},
                                    {4.563f, 5.875f},  {3.703f, 7.25f},  {2.472f, 8.625f},  {1.965f, 9.375f}, {1.797f, 10},
                                    {1.870f, 10.875f}, {2.094f, 11.75f}, {2.406f, 12.625f}, {2.547f, 13.5f},  {2.2f, 14.27f},
                                    {1.3f, 14.83f},    {0, 15}};
        std::vector<Vec2> points;
        for (const Vec2 point : Rule) points.push_back(Vec2{point.x / 2, point.y} * (Alley::PinHeight / 15));
        return points;
    }();
    return outline;
}

std::shared_ptr<CollisionMesh> PinMesh() {
    static const auto mesh = CollisionMesh::Turned(PinOutline());
    return mesh;
}

Vec3 PinSpot(int number) {
    constexpr int Widest = 10;
    int           row = 0, first = 1, wide = 1;
    while (number >= first + wide && row < 2 * Widest) {
        first += wide;
        wide += ++row < Widest ? 1 : -1;
    }
    const float side = static_cast<float>(wide - 1) / 2 - static_cast<float>(number - first);
    return {side * Alley::PinSpacing, 0, Alley::HeadPinZ - static_cast<float>(row) * Alley::PinSpacing * std::sqrt(0.75f)};
}

Body* MakePin(Object& object, const PhysicsSet& set, Object* model) {
    auto* shape     = (model ? *model : object).Need<MeshCollider>();
    shape->mesh     = PinMesh();
    shape->convex   = true;
    shape->material = PinSurface(set.pin);
    Body* body      = object.Need<Body>();
    body->mass      = set.pinMass * MassScale;
    body->maxSpin   = MostSpin;
    body->weight    = Weight;
    return body;
}

Body* MakeBall(Object& object, const PhysicsSet& set) {
    auto* shape     = object.Need<SphereCollider>();
    shape->radius   = Alley::BallRadius;
    shape->material = set.ball;
    Body* body      = object.Need<Body>();
    body->sleeps    = false;
    body->detection = Detection::Continuous;
    return body;
}

Object* MakeAlley(Object* parent) {
    const auto solids = Template::Load("Game/Prefabs/LaneSolids");
    return solids ? solids->Copy(parent) : nullptr;
}

}  // namespace bowling
