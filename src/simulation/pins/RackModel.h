// The alley and its pins as the physics sees them: measures, weights and surfaces, without pictures, sounds or rules.
#pragma once

#include "engine/physics/Physics.h"

namespace bowling {

using namespace engine;

/// One unit is 47 cm. The ball rolls towards -z; seen from the player, right is -x.
namespace Alley {
constexpr float BallRadius  = 0.23f;
constexpr float PinHeight   = 0.81f;
constexpr float PinSpacing  = 0.65f;  ///< from pin to pin, all around
constexpr float LaneWidth   = 2.27f;
constexpr float GutterWidth = 0.5f;
constexpr float HeadPinZ    = -39;
constexpr float LaneEndZ    = -41.6f;  ///< behind it the pit
constexpr float CurtainZ    = -43.4f;
}  // namespace Alley

/// How heavy the pins are and how things rub and bounce. The server may send another set for each kind of match, which
/// AccountStatisticsManager keeps; without a network this one holds. MakePin knows what our solver makes of the numbers.
struct PhysicsSet {
    float           pinMass = 0.1f;
    PhysicsMaterial ball{0.1f, 0.01f, 0, CombineMode::Multiply, CombineMode::Average};
    PhysicsMaterial pin{0.2f, 0.2f, 1, CombineMode::Average, CombineMode::Average};
};

/// Of each pin where a hundred stand: heavier ones swallow the blow, and careful aim would fell no more of them than any other.
constexpr float LightPinMass = 0.025f;

/// From the bottom up: the outline of a pin, radius and height.
std::span<const Vec2>          PinOutline();
std::shared_ptr<CollisionMesh> PinMesh();
/// Where the pin stands; 1 is the head pin, 7 the left corner. Behind ten rows the rack grows narrow again: it ends with
/// pin 100.
Vec3 PinSpot(int number);

/// Gives the object the body of a pin, and the collider to it or to its model. Its origin is the middle of the pin's foot.
Body* MakePin(Object& object, const PhysicsSet& set, Object* model = nullptr);
Body* MakeBall(Object& object, const PhysicsSet& set);
/// Solids alone: approach, lane and gutters (tagged "bottom"), side walls, pit, curtain and the ground below.
Object* MakeAlley(Object* parent = nullptr);

/// Further than this from upright counts as fallen, whether it lies or leans.
constexpr float FallAngle = 15;

}  // namespace bowling
