// The things that stand in the hall: pin, ball and chip, and where a ray meets them.
#pragma once
#include <algorithm>
#include <array>

#include "Patterns.h"

// Finds where a ray meets a pin, ball or chip, and gives that point a facing and a look. One Hit
// is passed from shape to shape: each Meet offers its distance to Take, which keeps the nearest,
// and sets the look only after Take accepts. Pins and chips bring the ray into their own frame at
// unit scale and step along a distance function, while balls are solved directly. The ray's
// direction must have length 1, or the distances would not compare.
struct Hit {
    float distance = 1e9;
    Vec   normal;
    Look  look;
    bool  met = false;

    // Accepting replaces the whole Hit and empties its look, so the caller has to set the look
    // afterwards.
    bool Take(float at, Vec facing) {
        // The lower limit keeps a ray that starts on a surface from meeting it again at once.
        if (at < 1e-4f || at >= distance) return false;
        *this = {at, facing, {}, true};
        return true;
    }
};

/// Where a ray enters and leaves a sphere; false if it passes by.
inline bool Crosses(Vec from, Vec way, float square, float& in, float& out) {
    // With way of length 1 the quadratic needs no division: from (0, 0, -3) along z with square 1,
    // b is -3 and d is 1, so in is 2 and out is 4.
    float b = Dot(from, way), d = b * b - Dot(from, from) + square;
    if (d < 0) return false;
    in = -b - sqrtf(d), out = -b + sqrtf(d);
    return true;
}

template<class Distance> Vec NormalOf(Distance distance, Vec p, float k) {
    return Unit({distance(p + Vec(k, 0, 0)) - distance(p - Vec(k, 0, 0)), distance(p + Vec(0, k, 0)) - distance(p - Vec(0, k, 0)),
                 distance(p + Vec(0, 0, k)) - distance(p - Vec(0, 0, k))});
}

// ---- pin: 1 high, foot at 0

/// Its radius by height, through the measures of a real pin in inches.
inline float PinRadius(float height) {
    static const auto table = [] {
        const float high[] = {0, .4f, .75f, 2.25f, 3.375f, 4.5f, 5.875f, 7.25f, 8.625f, 9.375f, 10, 10.875f, 11.75f, 12.6f, 13.5f};
        const float wide[] = {1.9f, 2.25f, 2.828f, 3.906f, 4.51f, 4.766f, 4.563f, 3.703f, 2.472f, 1.965f, 1.797f, 1.87f, 2.094f, 2.36f, 2.504f};
        std::array<float, 129> radius;
        for (int i = 0; i <= 128; i++) {
            // Heights run to 15 inches. Above the last measure the radius stays 1.252, half of
            // 2.504, and PinDistance rounds off the head.
            float h = i / 128.f * 15, r = 1.252f;
            if (h < 13.5f) {
                int k = 0;
                while (k < 13 && h > high[k + 1]) k++;
                // The slope at a measure comes from its two neighbours; it is 0 at the last one,
                // to join the constant part without a kink.
                auto  slope = [&](int j) { return j <= 0 ? (wide[1] - wide[0]) / (high[1] - high[0]) : j >= 14 ? 0 : (wide[j + 1] - wide[j - 1]) / (high[j + 1] - high[j - 1]); };
                float step = high[k + 1] - high[k], t = (h - high[k]) / step, t2 = t * t, t3 = t2 * t;
                // A cubic through both measures with their slopes; halved because the table holds
                // widths, not radii.
                r = ((2 * t3 - 3 * t2 + 1) * wide[k] + (t3 - 2 * t2 + t) * slope(k) * step + (3 * t2 - 2 * t3) * wide[k + 1] + (t3 - t2) * slope(k + 1) * step) / 2;
            }
            radius[i] = r / 15 * 1.06f;
        }
        return radius;
    }();
    height = Clamp(height) * 128;
    // Stopping at 127 keeps table[i + 1] inside the 129 entries; height 1 then mixes fully to the
    // last.
    int i = std::min(int(height), 127);
    return Mix(table[i], table[i + 1], height - i);
}

inline float PinDistance(Vec p) {
    float r = hypotf(p.x, p.z);
    if (p.y < 0) return hypotf(p.y, fmaxf(r - PinRadius(0), 0));
    // The head is a ball of radius .0885 around .9115, so the pin ends at exactly 1.
    if (p.y > .9115f) return hypotf(p.y - .9115f, r) - .0885f;
    // Dividing by the slope's length turns the sideways gap into roughly the shortest one.
    float slope = (PinRadius(p.y + .01f) - PinRadius(p.y - .01f)) / .02f, d = (r - PinRadius(p.y)) / sqrtf(1 + slope * slope);
    return d < 0 ? fmaxf(d, -p.y) : d * .8f;
}

struct Pin {
    Vec   foot;
    Turn  turn;
    float size;
    int   design = 0;

    void Meet(Vec from, Vec way, Hit& hit) const {
        // Only the start is scaled, so distances here are in pin heights and need size again
        // before they meet hit.distance.
        Vec   o = turn.Into(from - foot) * (1 / size), d = turn.Into(way);
        float in, out;
        if (!Crosses(o - Vec(0, .5f, 0), d, .2809f, in, out) || out < 0) return;
        float a = d.x * d.x + d.z * d.z, b = o.x * d.x + o.z * d.z, root = b * b - a * (o.x * o.x + o.z * o.z - .0295f);
        if (root < 0) return;
        in = fmaxf(in, 0);
        // An almost upright ray would divide by nearly 0, so it keeps the sphere's limits alone.
        if (a > 1e-6f) in = fmaxf(in, (-b - sqrtf(root)) / a), out = fminf(out, (-b + sqrtf(root)) / a);
        for (int i = 0; i < 90 && in < out && in * size < hit.distance; i++) {
            Vec   p = o + d * in;
            float gap = PinDistance(p);
            if (gap >= .0004f) in += gap;
            else if (in < .004f && i < 2) in += .01f;
            else {
                if (hit.Take(in * size, turn.OutOf(p.y < .0015f ? Vec(0, -1, 0) : NormalOf(PinDistance, p, .003f)))) hit.look = PinLook(design, p);
                return;
            }
        }
    }
};

// ---- ball

struct Ball {
    Vec   middle;
    Turn  turn;
    float radius;
    int   design;

    void Meet(Vec from, Vec way, Hit& hit) const {
        float in, out;
        if (!Crosses(from - middle, way, radius * radius, in, out)) return;
        // p has length 1, so finger radii and depths are measured in ball radii.
        Vec n = Unit(from - middle + way * in), p = turn.Into(n);
        if (!hit.Take(in, n)) return;
        hit.look = BallLook(design, p);
        for (const Finger& finger : FINGERS) {
            Vec   axis = finger.axis;
            float off = Length(Cross(p, axis)), inner = finger.radius * .86f;
            if (Dot(p, axis) < 0 || off >= finger.radius) continue;
            if (off > inner) {  // the bevelled edge
                Vec world = turn.OutOf(axis);
                hit.look.colour = Mix(hit.look.colour, Vec(1), .12f);
                hit.normal = Unit(n * .75f - Unit(n - world * Dot(n, world)) * .6f);
                return;
            }
            // The ray goes on to the wall of the hole, which is darker the deeper it lies.
            Vec   d = turn.Into(way), side = d - axis * Dot(d, axis), start = p - axis * Dot(p, axis);
            float a = Dot(side, side), b = Dot(side, start), c = Dot(start, start) - inner * inner;
            // The start lies inside the hole's cylinder, so the larger root is the wall ahead; a
            // ray along the axis gets 9, deep enough to be dark.
            Vec   wall = p + d * (a > 1e-7f ? (-b + sqrtf(fmaxf(0, b * b - a * c))) / a : 9);
            float depth = Dot(p, axis) - Dot(wall, axis);
            Vec   colour = depth > .5f ? Vec(.006f) : Mix({.008f, .008f, .02f}, hit.look.colour * .55f, Clamp(expf(-depth * 7)) * .8f);
            hit.look = {colour, {}};
            Vec inward = axis * Dot(wall, axis) - wall;
            if (Length(inward) > 1e-5f) hit.normal = turn.OutOf(Unit(inward));
            hit.normal = Unit(hit.normal + n * .5f);
            return;
        }
    }
};

// ---- chip: a token with a pin on it

inline float RoundedBox(float x, float y, float halfX, float halfY, float round) {
    float a = fabsf(x) - halfX + round, b = fabsf(y) - halfY + round;
    return hypotf(fmaxf(a, 0), fmaxf(b, 0)) + fminf(fmaxf(a, b), 0) - round;
}

/// The pin's outline on the chip.
inline float PinOutline(float x, float y) {
    float h = (y + .60f) / 1.2f, slope = (PinRadius(h + .01f) - PinRadius(h - .01f)) / .02f;
    return fmaxf((fabsf(x) / 1.2f - PinRadius(h) * 1.18f) / sqrtf(1 + slope * slope), fmaxf(-h, h - 1)) * 1.2f;
}

inline float ChipDistance(Vec p) {
    // The second box cuts a recess into both faces, leaving its floor at .11 under a rim at .17.
    float r = hypotf(p.x, p.y), body = fmaxf(RoundedBox(r, p.z, 1, .17f, .07f), -RoundedBox(r, fabsf(p.z) - .20f, .74f, .09f, .03f));
    // The pin's face reaches .125 + .03 = .155, above the recess floor but below the rim.
    float a = PinOutline(p.x, p.y) + .03f, b = fabsf(p.z) - .125f;
    return fminf(body, hypotf(fmaxf(a, 0), fmaxf(b, 0)) + fminf(fmaxf(a, b), 0) - .03f);
}

struct Chip {
    Vec   middle;
    Turn  turn;
    float radius;

    void Meet(Vec from, Vec way, Hit& hit) const {
        Vec   o = turn.Into(from - middle) * (1 / radius), d = turn.Into(way);
        float in, out;
        if (!Crosses(o, d, 1.1f, in, out) || out < 0) return;
        in = fmaxf(in, 0);
        for (int i = 0; i < 140 && in < out; i++) {
            Vec   p = o + d * in;
            float gap = ChipDistance(p);
            // Steps are shortened because the joined shapes give only an approximate distance.
            if (gap >= .0006f) in += gap * .7f;
            else if (in < .01f) in += .01f;
            else {
                if (hit.Take(in * radius, turn.OutOf(NormalOf(ChipDistance, p, .004f)))) hit.look = LookAt(p);
                return;
            }
        }
    }

    static Look LookAt(Vec p) {
        Look  look;
        float height = (p.y + .6f) / 1.2f;
        if (hypotf(p.x, p.y) > .75f) look.colour = Fraction(atan2f(p.y, p.x) / (2 * PI) * 8 + .5f) < .34f ? Hex(0xFFF4DC) : Hex(0xFFC02A);
        else if (PinOutline(p.x, p.y) > .012f || fabsf(p.z) < .115f) look.colour = Hex(0xF2761B);
        else look.colour = (height > .665f && height < .705f) || (height > .725f && height < .765f) ? Hex(0xE01F35) : Hex(0xFFF8EA);
        look.coat = 1, look.rough = .12f, look.mirror = .06f;
        return look;
    }
};
