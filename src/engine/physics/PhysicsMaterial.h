// How a surface rubs and bounces.
#pragma once

#include "engine/objects/Fields.h"

namespace engine {

/// How the values of two touching surfaces make one. Where the two ask for different modes, Maximum goes before Multiply,
/// Multiply before Minimum, Minimum before Average.
NAMED_ENUM(CombineMode, Average, Multiply, Minimum, Maximum)

struct PhysicsMaterial {
    float       dynamicFriction = 0.6f;
    float       staticFriction  = 0.6f;  // kept for the game's tables; the solver rubs with the dynamic one alone
    float       bounciness      = 0;
    CombineMode frictionCombine = CombineMode::Average;
    CombineMode bounceCombine   = CombineMode::Average;

    friend bool operator==(const PhysicsMaterial&, const PhysicsMaterial&) = default;
};

/// "0.1 0.01 0 Multiply Average", in the order above; what is left out at the end keeps its value.
bool ReadValue(std::string_view text, PhysicsMaterial& material);

float Combine(float a, CombineMode modeOfA, float b, CombineMode modeOfB);

}  // namespace engine
