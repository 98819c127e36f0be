#include "engine/draw/Line.h"

#include "engine/draw/Shader.h"
#include "engine/draw/Studio.h"

namespace engine {

COMPONENT(Line, Component)

void Line::Show(Sight& sight) {
    Vec3  a = Owner()->ToWorld(from), b = Owner()->ToWorld(to);
    float nearA = sight.PixelAt(a), nearB = sight.PixelAt(b);
    if (nearA > nearB) std::swap(a, b), std::swap(nearA, nearB);
    constexpr float Nearest = 0.0001f;  // what lies behind the eye is cut off
    if (nearB <= Nearest) return;
    if (nearA < Nearest) a = Lerp(a, b, (Nearest - nearA) / (nearB - nearA)), nearA = Nearest;
    a = Lerp(a, sight.Eye(), 0.05f), b = Lerp(b, sight.Eye(), 0.05f);  // before the edge that it covers
    const Vec3     side = Cross(b - a, sight.Eye() - b).Normalized() * (width / 2), atA = side * nearA, atB = side * nearB;
    const uint32_t tint = PackColor(color, glow);
    for (const float half :
         {-1.f, 1.f})  // each side of its own, so that the middle stays the middle although the far end is wider
        sight.Add({Vertex{a, {}, {0.5f, 0.5f}, tint},
                   {b, {}, {0.5f, 0.5f}, tint},
                   {b + atB * half, {}, {0.5f, 0}, tint},
                   {a + atA * half, {}, {0.5f, 0}, tint}},
                  Studio::SoftDisc(), SolidQueue + 1);
}

}  // namespace engine
