// Textures for the game's own models. For the alley, the light of the painted hall is gathered on every surface and
// multiplied with the surface's colours: the game needs no lamps and still belongs to the painted pictures.
#pragma once
#include "Light.h"
#include "Picture.h"

// "Along" counts game units from the foul line toward the pins; a painted metre has 2.083 of them.
const float UNIT = 2.083f, LANE_END = 42, APPROACH = 6, NEAR_END = -6, FAR_END = 44, HIGH = 4.628f;

/// The painted hall is shorter than the game's lane: where a point of the lane stands in it.
inline float HallZ(float along) {
    return along < 0 ? FOUL + along / UNIT : along < 38.5f ? Mix(FOUL, 5.3f, along / 38.5f) : Mix(5.3f, 6.35f, Clamp((along - 38.5f) / 4));
}

struct Spot { Vec place, normal; };
struct Paint { Vec colour, shine; };
inline Paint PaintOf(const Look& look) { return {look.colour, look.shine}; }

/// Light is soft and gathered on a coarse grid, colours are drawn on the fine one.
template<class SpotAt, class PaintAt> Picture Baked(const Scene& scene, int width, int height, int columns, int rows, int samples, SpotAt spotAt, PaintAt paintAt) {
    std::vector<Vec> light(columns * rows);
#pragma omp parallel for schedule(dynamic, 4)
    for (int i = 0; i < columns * rows; i++) {
        Chance chance{uint64_t(i) * 9781 + 12345};
        Spot   spot = spotAt((i % columns + .5f) / columns, (i / columns + .5f) / rows);
        Vec    from = spot.place + spot.normal * 2e-3f;
        for (int k = 0; k < samples; k++) {
            bool met;
            Vec  around = LightAlong(scene, from, Scattered(spot.normal, chance), chance, met);
            light[i] = light[i] + FromLamps(scene, from, spot.normal, chance) + around * (4 / fmaxf(4, Largest(around)));
        }
        light[i] = light[i] * (1.f / samples);
    }
    Picture picture(width, height);
#pragma omp parallel for schedule(dynamic, 4)
    for (int i = 0; i < width * height; i++)
        for (int k = 0; k < 16; k++) {
            float u = (i % width + (k % 4 + .5f) / 4) / width, v = (i / width + (k / 4 + .5f) / 4) / height;
            float x = Clamp(u * columns - .5f, 0, columns - 1.001f), y = Clamp(v * rows - .5f, 0, rows - 1.001f);
            const Vec* l = &light[int(y) * columns + int(x)];
            Paint paint = paintAt(u, v);
            Vec   here = Mix(Mix(l[0], l[1], Fraction(x)), Mix(l[columns], l[columns + 1], Fraction(x)), Fraction(y));
            picture.colour[i] = picture.colour[i] + (paint.shine + paint.colour * here) * (1 / 16.f);
        }
    return picture;
}

inline Picture LaneTexture(const Scene& scene, int width, int height, int samples, bool approach) {
    float from = approach ? -APPROACH : 0, to = approach ? 0 : LANE_END;
    const Wood& wood = WOODS[scene.stage.wood];
    return Baked(scene, width, height, 12, approach ? 16 : 96, samples,
        [=](float u, float v) { return Spot{{(2 * u - 1) * LANE_HALF * .98f, 0, HallZ(Mix(to, from, v))}, {0, 1, 0}}; },
        [=, &wood](float u, float v) -> Paint {
            float x = (2 * u - 1) * LANE_HALF, along = Mix(to, from, v);
            Vec   colour = Board(wood, x, along / UNIT, 2.6f, .012f);
            if (!approach) return {WithMarks(colour, wood, {10.6f, .8f, 1.05f, .062f, 5, 4.6f, .013f, .07f}, x, along), {}};
            if (along > -.07f) return {Hex(0x2A1730), {}};
            return {WithMarks(colour * Mix(Vec(1), Hex(0xE9B38A), .6f), wood, {99, 0, 1, 0, 3, -4.6f, .017f, .035f}, x, along), {}};
        });
}

/// lane, approach, wall, side, floor or gutter of the hall; res/art/README.md says what each of them covers.
inline Picture HallTexture(const std::string& surface, const Scene& scene, int width, int height, int samples) {
    if (surface == "lane" || surface == "approach") return LaneTexture(scene, width, height, samples, surface == "approach");
    if (surface == "wall") {
        auto place = [](float u, float v, float inset) { return Vec((2 * u - 1) * SIDE * inset, .01f + (1 - v) * HIGH, BACK); };
        auto picture = Baked(scene, width, height, 48, 64, samples, [=](float u, float v) { return Spot{place(u, v, .98f), {0, 0, -1}}; },
                             [=, &scene](float u, float v) { return PaintOf(scene.BackLook(place(u, v, 1))); });
        picture.Glow(width / 20, width / 20, .45f);
        return picture;
    }
    if (surface == "side") {
        auto picture = Baked(scene, width, height, 64, 48, samples,
            [](float u, float v) { return Spot{{-SIDE, .01f + (1 - v) * 2.95f, HallZ(Mix(NEAR_END, FAR_END, u))}, {1, 0, 0}}; },
            [&](float u, float v) { return PaintOf(scene.SideLook({-SIDE, (1 - v) * 3, Mix(NEAR_END, FAR_END, u) / UNIT * .62f})); });
        picture.Glow(8, height / 24, .22f);
        return picture;
    }
    auto z = [](float v) { return HallZ(Mix(FAR_END, NEAR_END, v)); };
    if (surface == "floor")
        return Baked(scene, width, height, 16, 64, samples, [=](float u, float v) { return Spot{{Mix(LIP + .03f, SIDE - .02f, u), 0, z(v)}, {0, 1, 0}}; },
            [&](float u, float v) {
                float x = Mix(LIP + .023f, SIDE, u);
                Paint paint = PaintOf(scene.FloorLook(x));
                // The light lines mirrored in the polish: from the player's height they fall on the same x all along.
                const float eye = 1.78f, height[] = {.42f, 1.02f, 1.62f}, gain[] = {.10f, .055f, .02f};
                for (int i = 0; i < 3; i++) {
                    float off = (x - eye * SIDE / (eye + height[i])) / .085f;
                    paint.shine = paint.shine + Hex(scene.stage.lines[i]) * (gain[i] * expf(-off * off) * (.45f + .55f * Smooth(1, .35f, v)));
                }
                return paint;
            });
    // The gutter from the lane's edge outwards, its lip in the last tenth.
    auto normal = [](float u) { return Vec(cosf(PI * Clamp(u / .9f, .03f, .97f)), sinf(PI * Clamp(u / .9f, .03f, .97f)), 0); };
    return Baked(scene, width, height, 24, 48, samples,
        [=](float u, float v) { return Spot{Vec(GUTTER_MIDDLE, 0, z(v)) - normal(u) * GUTTER, normal(u)}; },
        [=, &scene](float u, float) { return PaintOf(u > .9f ? scene.FloorLook(LIP) : scene.GutterLook(-normal(u).x)); });
}

/// A ball's design all around it, with the finger holes in the middle.
inline Vec BallTexel(int design, float u, float v) {
    float around = (u - .5f) * 2 * PI, up = (.5f - v) * PI;
    Vec   p(sinf(around) * cosf(up), sinf(up), cosf(around) * cosf(up));
    Look  look = BallLook(design, p);
    for (const Finger& finger : FINGERS) {
        Vec   off = p - finger.axis * Dot(p, finger.axis);
        float d = Length(off) / finger.radius;
        if (Dot(p, finger.axis) < 0 || d > 1) continue;
        if (d > .86f) return Mix(look.colour + look.shine, Vec(1), .16f);
        // Light falls in from above and reaches the lower wall.
        return Mix({.006f, .006f, .016f}, look.colour * .45f, Smooth(.35f, .95f, d) * Clamp(-off.y / finger.radius * 1.1f));
    }
    return look.colour + look.shine;
}

/// A pin's design all around it, the foot at the lower edge and a little darker.
inline Vec PinTexel(int design, float u, float v) {
    float around = (u - .5f) * 2 * PI, y = 1 - v;
    return PinLook(design, {sinf(around) * PinRadius(y), y, cosf(around) * PinRadius(y)}).colour * (.74f + .26f * Smooth(0, .45f, y));
}

template<class Texel> Picture Wrapped(int width, int height, Texel texel) {
    Picture picture(width, height);
#pragma omp parallel for schedule(dynamic, 4)
    for (int i = 0; i < width * height; i++)
        for (int k = 0; k < 9; k++) {
            Vec c = texel((i % width + (k % 3 + .5f) / 3) / width, (i / width + (k / 3 + .5f) / 3) / height);
            picture.colour[i] = picture.colour[i] + Vec(Clamp(c.x), Clamp(c.y), Clamp(c.z)) * (1 / 9.f);
        }
    return picture;
}
