/*
 * Reads a surface's values from text, and joins the values of two touching surfaces by whichever
 * of their modes ranks higher.
 */
#include "engine/physics/PhysicsMaterial.h"
#include "engine/text/Words.h"

namespace engine {

float Combine(float a, CombineMode modeOfA, float b, CombineMode modeOfB) {
    // Follows the order of the enum: a mode added or moved there needs its rank here.
    constexpr int Rank[] = {0, 2, 1, 3};
    switch (Rank[static_cast<int>(modeOfA)] > Rank[static_cast<int>(modeOfB)] ? modeOfA : modeOfB) {
        case CombineMode::Multiply: return a * b;
        case CombineMode::Minimum: return std::min(a, b);
        case CombineMode::Maximum: return std::max(a, b);
        default: return (a + b) / 2;
    }
}

// A word that fails stops the reading, but the fields before it have already changed.
bool ReadValue(std::string_view text, PhysicsMaterial& material) {
    const auto next = [&](auto& value) {
        const std::string_view word = TakeWord(text);
        return word.empty() || ReadValue(word, value);
    };
    return next(material.dynamicFriction) && next(material.staticFriction) && next(material.bounciness) &&
           next(material.frictionCombine) && next(material.bounceCombine) && TakeWord(text).empty();
}

}  // namespace engine
