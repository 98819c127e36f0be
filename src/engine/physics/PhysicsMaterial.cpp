#include "engine/physics/PhysicsMaterial.h"

namespace engine {

float Combine(float a, CombineMode modeOfA, float b, CombineMode modeOfB) {
    constexpr int Rank[] = {0, 2, 1, 3};
    switch (Rank[static_cast<int>(modeOfA)] > Rank[static_cast<int>(modeOfB)] ? modeOfA : modeOfB) {
        case CombineMode::Multiply: return a * b;
        case CombineMode::Minimum: return std::min(a, b);
        case CombineMode::Maximum: return std::max(a, b);
        default: return (a + b) / 2;
    }
}

bool ReadValue(std::string_view text, PhysicsMaterial& material) {
    const auto next = [&](auto& value) {
        const size_t start = std::min(text.find_first_not_of(' '), text.size());
        const size_t end   = std::min(text.find(' ', start), text.size());
        const bool   good  = start == text.size() || ReadValue(text.substr(start, end - start), value);
        text.remove_prefix(end);
        return good;
    };
    return next(material.dynamicFriction) && next(material.staticFriction) && next(material.bounciness) &&
           next(material.frictionCombine) && next(material.bounceCombine) && text.find_first_not_of(' ') == text.npos;
}

}  // namespace engine
