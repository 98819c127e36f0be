/*
 * Computes pictures from formulas instead of files. Painted asks a function for the colour of each
 * pixel, with x to the right and y up, both from -1 to 1, and packs the answers into a Texture.
 * Each picture is a static, made at the first call and shared by all later ones.
 */
#include "engine/draw/Studio.h"

namespace engine::Studio {

template <class Paint>
static Texture Painted(int size, Paint&& paint) {
    Image image{size, size, {}};
    for (int row = 0; row < size; ++row)
        for (int column = 0; column < size; ++column) {
            const auto  place = [&](int i) { return (static_cast<float>(i) + 0.5f) / static_cast<float>(size) * 2 - 1; };
            const Color c     = paint(place(column), -place(row));
            uint32_t    pixel = 0;
            // Alpha goes in first and ends on top, red in the lowest byte: opaque red is
            // 0xFF0000FF.
            for (const float part : {c.a, c.b, c.g, c.r}) pixel = pixel << 8 | static_cast<uint32_t>(Clamp01(part) * 255 + 0.5f);
            image.pixels.push_back(pixel);
        }
    return Texture(std::move(image));
}

static float Smooth(float from, float to, float value) {
    const float t = InverseLerp(from, to, value);
    return t * t * (3 - 2 * t);
}

Texture& White() {
    static Texture white = Painted(1, [](float, float) { return Color(); });
    return white;
}

Texture& SoftDisc() {
    static Texture disc = Painted(64, [](float x, float y) {
        const float light = Smooth(1, 0.1f, std::hypot(x, y));
        return Color{light, light, light, light};
    });
    return disc;
}

/// One large lamp at the upper left behind the player, the warm light over the pins, a pink rim on the right, an aqua one at
/// the lower left; polish mirrors more the flatter one looks at it.
Texture& Light() {
    static Texture light = Painted(128, [](float x, float y) {
        const float out = std::min(std::hypot(x, y), 0.999f), z = std::sqrt(1 - out * out);
        // Corners outside the ball are drawn in to its rim, (0.99, 0.99) to about (0.71, 0.71), so
        // that the normal keeps length 1.
        if (const float r = std::hypot(x, y); r > out) x *= out / r, y *= out / r;
        // The direction to the eye, (0, 0, 1), mirrored at the normal: a surface turned 45 degrees
        // to the right sees (1, 0, 0).
        const Vec3  normal{x, y, z}, seen = normal * (2 * z) - Vec3(0, 0, 1);
        // From 0.055 where the surface faces the eye to about 0.77 at the rim.
        const float polish = 0.055f + 0.9f * std::pow(1 - z, 5.f);
        // The limits are cosines: light begins about 24 degrees from the middle of the key lamp
        // and is full at 18.
        const auto lamp = [&](Vec3 from, float wide, float narrow) { return Smooth(wide, narrow, Dot(seen, from.Normalized())); };
        const float key = lamp({-0.62f, 0.78f, 0.2f}, 0.91f, 0.95f) * 9 * polish;
        const float pink   = lamp({0.9f, 0.25f, -0.15f}, 0.70f, 0.95f) * 2.2f * polish,
                    aqua   = lamp({-0.85f, -0.35f, -0.2f}, 0.70f, 0.95f) * 1.8f * polish;
        const float hall   = (0.25f + 0.35f * (seen.y * 0.5f + 0.5f)) * polish;
        const float facing = Clamp01(0.5f + 0.5f * Dot(normal, Vec3(-0.35f, 0.75f, 0.55f).Normalized()));
        return Color{key + pink + 0.1f * aqua + 0.5f * hall, key + 0.42f * pink + 0.88f * aqua + 0.8f * hall,
                     key + 0.65f * pink + 0.95f * aqua + hall, 0.30f + 0.42f * facing};
    });
    return light;
}

}  // namespace engine::Studio
