/*
 * Records where an object has been and draws it as a ribbon of quads. Show first calls Follow,
 * which adds at most one knot a frame and drops old ones; then it goes from the newest knot to the
 * oldest and joins neighbours by a quad. The age of a knot narrows and fades the ribbon there.
 */
#include "engine/draw/Trail.h"

#include "engine/draw/Shader.h"
#include "engine/draw/Studio.h"
#include "engine/loop/Time.h"

namespace engine {

COMPONENT(Trail, Component)

/// One knot a frame, however many cameras look.
void Trail::Follow() {
    const uint64_t now = Time::Frame(), last = std::exchange(frame, now);
    if (now == last) return;
    // A frame without Show ends the old ribbon, or a straight band would bridge the gap.
    if (now != last + 1) knots.clear();
    const double    time  = Time::Now();
    const Vec3      world = Owner()->Position() - Vec3(0, drop * Owner()->WorldScale().y, 0);
    const Vec3      place = within ? within->ToLocal(world) : world;
    constexpr float Jump  = 2;  // nobody moves as far in a frame: it was put there
    if (isGrowing) {
        if (!knots.empty() && Distance(knots.back().place, place) > Jump) knots.clear();
        // At width 0.3 a move below 0.015 only renews the last knot, so a resting object piles up
        // none.
        if (!knots.empty() && Distance(knots.back().place, place) < width * 0.05f)
            knots.back().time = time;
        else
            knots.push_back({place, time});
    }
    // One knot past its life stays as the end of the ribbon: at time 10 with life 0.3, knots of
    // 9.5, 9.6 and 9.8 lose only the first.
    size_t gone = 0;
    while (gone + 1 < knots.size() && knots[gone + 1].time <= time - life) ++gone;
    knots.erase(knots.begin(), knots.begin() + static_cast<std::ptrdiff_t>(gone));
}

void Trail::Show(Sight& sight) {
    Follow();
    Texture& picture = texture ? *texture : Studio::SoftDisc();
    struct Edge {
        Vec3     left, right;
        float    part;
        uint32_t tint;
    } before{};
    for (size_t i = knots.size(); knots.size() > 1 && i-- > 0;) {
        const Knot& knot  = knots[i];
        const Vec3  place = PlaceOf(knot);
        const Vec3  along = PlaceOf(knots[i + 1 < knots.size() ? i + 1 : i]) - PlaceOf(knots[i > 0 ? i - 1 : 0]);
        const float part  = Clamp01((Time::Now() - knot.time) / life);
        // At right angles to both the way and the look, so the ribbon faces the eye.
        const Vec3  side  = Cross(along, sight.Eye() - place).Normalized() * (width / 2 * (1 - part));
        const Color tint{color.r, color.g, color.b, color.a * (1 - part)};
        // Without a texture the middle of the disc is used all along, so it is soft only across.
        const Edge  edge{place - side, place + side, texture ? part : 0.5f, PackColor(tint, glow)};
        if (i + 1 < knots.size())
            sight.Add({Vertex{before.left, {}, {before.part, 0}, before.tint},
                       {before.right, {}, {before.part, 1}, before.tint},
                       {edge.right, {}, {edge.part, 1}, edge.tint},
                       {edge.left, {}, {edge.part, 0}, edge.tint}},
                      picture, ClearQueue);
        before = edge;
    }
}

}  // namespace engine
