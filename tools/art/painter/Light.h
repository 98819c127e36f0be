// Follows light through a scene.
#pragma once
#include "Hall.h"

/// A direction away from a surface, more often steep than flat.
inline Vec Scattered(Vec normal, Chance& chance) {
    // The square root makes steep directions likelier in step with the cosine to the normal, so
    // LightAlong need not multiply by that cosine.
    float angle = 2 * PI * chance(), u = chance(), s = sqrtf(u);
    // The helper axis is switched when the normal lies near x, since a cross product of parallel
    // vectors is zero.
    Vec   a = Unit(Cross(fabsf(normal.x) > .5f ? Vec(0, 1, 0) : Vec(1, 0, 0), normal)), b = Cross(normal, a);
    return Unit(a * (cosf(angle) * s) + b * (sinf(angle) * s) + normal * sqrtf(1 - u));
}

/// Light that a point gets straight from one of the lamps, chosen by chance.
inline Vec FromLamps(const Scene& scene, Vec p, Vec normal, Chance& chance) {
    if (scene.lights.empty()) return {};
    float all = 0;
    for (auto& light : scene.lights) all += light.Weight();
    float  pick = chance() * all;
    // Stops at the last lamp even if rounding leaves a rest in pick.
    size_t i = 0;
    while (i + 1 < scene.lights.size() && pick > scene.lights[i].Weight()) pick -= scene.lights[i++].Weight();
    const Light& light = scene.lights[i];
    Vec   way = light.middle + light.across * (2 * chance() - 1) + light.down * (2 * chance() - 1) - p;
    float square = Dot(way, way), distance = sqrtf(square);
    way = way * (1 / distance);
    float in = Dot(way, normal), out = -Dot(way, light.Facing());
    if (in <= 0 || out <= 0 || scene.Meet(p, way, distance - 2e-3f).met) return {};
    // Dividing by the odds of the pick makes up for the lamps left out: one picked in a quarter of
    // cases counts fourfold.
    return light.colour * (in * out * light.Area() / (square * PI) * (all / light.Weight()));
}

/// The light that comes along a ray; `met` says whether there was anything at all.
inline Vec LightAlong(const Scene& scene, Vec from, Vec way, Chance& chance, bool& met) {
    Vec  sum, share(1);
    bool mirrored = false, inLane = false;
    met = true;
    for (int bounce = 0; bounce < 7; bounce++) {
        Hit hit = scene.Meet(from, way);
        for (auto& light : scene.lights) {
            float facing = Dot(way, light.Facing());
            // Lamps show up only in mirrored rays. After a scattered bounce FromLamps has already
            // counted them, and adding them here would count them twice.
            if (!mirrored || !light.seenInCoats || (inLane && !light.seenInLane) || facing > -1e-4f) continue;
            float t = Dot(light.middle - from, light.Facing()) / facing;
            Vec   p = from + way * t - light.middle;
            if (t > 1e-3f && t < hit.distance && fabsf(Dot(p, light.across)) < Dot(light.across, light.across) && fabsf(Dot(p, light.down)) < Dot(light.down, light.down))
                return sum + share * light.colour;
        }
        if (!hit.met) return met = bounce > 0, met ? sum + share * scene.SkyAt(way) : Vec();

        const Look& look = hit.look;
        Vec   p = from + way * hit.distance, n = hit.normal;
        if (Dot(n, way) > 0 && look.colour.x >= .02f) n = -n;
        sum = sum + share * look.shine;
        // The odds are held between .12 and .85, so that both paths get tried, and the share is
        // corrected: with mirror .05 the coat is taken at odds .12 and counts .05 / .12 = .42,
        // else .95 / .88 = 1.08, which averages to 1.
        float grazing = powf(1 - Clamp(-Dot(n, way)), 5), mirror = look.mirror + (1 - look.mirror) * grazing, odds = Clamp(mirror, .12f, .85f);
        bool  coat = look.coat > 0 && chance() < odds;
        // Starts a little off the surface, or the next ray could meet the same point again.
        from = p + n * 1e-3f;
        if (look.metal || coat) {
            share = share * (coat ? Vec(mirror / odds) : Mix(look.colour, Vec(1), grazing));
            Vec straight = way - n * (2 * Dot(way, n)), spread(chance() + chance() - 1, chance() + chance() - 1, chance() + chance() - 1);
            way = Unit(straight + spread * look.rough);
            if (Dot(way, n) <= 0) way = straight;
            mirrored = true, inLane = look.lane;
            continue;
        }
        if (look.coat > 0) share = share * ((1 - mirror) / (1 - odds));
        share = share * look.colour;
        sum = sum + share * FromLamps(scene, from, n, chance);
        way = Scattered(n, chance);
        mirrored = inLane = false;
        if (bounce > 2) {
            // Faint paths are dropped by chance and survivors raised: a share of .25 goes on in
            // one case of four and then counts as 1.
            float left = Largest(share);
            if (left < .02f || (left < 1 && chance() > left)) break;
            if (left < 1) share = share * (1 / left);
        }
    }
    return sum;
}
