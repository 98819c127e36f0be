// Vectors, colours, noise and chance for the painter.
#pragma once
#include <cmath>
#include <cstdint>

const float PI = 3.14159265f;

/// A point, a direction or a colour in linear light.
struct Vec {
    float x = 0, y = 0, z = 0;
    Vec() = default;
    Vec(float all) : x(all), y(all), z(all) {}
    Vec(float x, float y, float z) : x(x), y(y), z(z) {}
    Vec operator+(Vec b) const { return {x + b.x, y + b.y, z + b.z}; }
    Vec operator-(Vec b) const { return {x - b.x, y - b.y, z - b.z}; }
    Vec operator*(Vec b) const { return {x * b.x, y * b.y, z * b.z}; }
    Vec operator*(float b) const { return {x * b, y * b, z * b}; }
    Vec operator-() const { return {-x, -y, -z}; }
};

inline float Dot(Vec a, Vec b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec   Cross(Vec a, Vec b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Length(Vec a) { return sqrtf(Dot(a, a)); }
// Needs a length above zero.
inline Vec   Unit(Vec a) { return a * (1 / Length(a)); }
inline float Largest(Vec a) { return fmaxf(a.x, fmaxf(a.y, a.z)); }
inline float Clamp(float x, float low = 0, float high = 1) { return x < low ? low : x > high ? high : x; }
// Stays positive for negative x: Fraction(-.3) is .7.
inline float Fraction(float x) { return x - floorf(x); }
inline float Mix(float a, float b, float t) { return a + (b - a) * t; }
inline Vec   Mix(Vec a, Vec b, float t) { return a + (b - a) * t; }
inline Vec   Mix(Vec a, Vec b, Vec c, float t) { return t < .5f ? Mix(a, b, t * 2) : Mix(b, c, t * 2 - 1); }

/// 0 at `from`, 1 at `to`, soft at both ends.
inline float Smooth(float from, float to, float x) {
    // from may be larger than to, which turns the ramp round: Smooth(.17, .02, x) is 1 up to .02
    // and 0 from .17. Equal ends would divide by zero.
    x = Clamp((x - from) / (to - from));
    return x * x * (3 - 2 * x);
}

// Decodes sRGB, so that mixing and lighting work on linear values: 0x80 becomes about .216.
inline Vec Hex(unsigned rgb) {
    auto linear = [](float c) { return (c /= 255) < .04045f ? c / 12.92f : powf((c + .055f) / 1.055f, 2.4f); };
    return {linear(rgb >> 16 & 255), linear(rgb >> 8 & 255), linear(rgb & 255)};
}
// The reverse of Hex for one channel, after cutting it to 0 to 1.
inline float Encoded(float c) { return (c = Clamp(c)) < .0031308f ? 12.92f * c : 1.055f * powf(c, 1 / 2.4f) - .055f; }

struct Chance {
    uint64_t state;
    float operator()() {
        state = state * 6364136223846793005ULL + 1442695040888963407ULL;
        uint32_t x = ((state >> 18) ^ state) >> 27;
        int      turn = state >> 59;
        // Keeps 24 bits, which a float holds exactly, so the result stays below 1.
        return ((x >> turn | x << (-turn & 31)) >> 8) * (1 / 16777216.f);
    }
};

inline float Hash(int x, int y, int z) {
    uint32_t h = x * 374761393u + y * 668265263u + z * 2147483647u + z * 97u;
    h = (h ^ h >> 13) * 1274126177u;
    return ((h ^ h >> 16) & 0xffffff) / 16777216.f;
}

inline float Noise(Vec p) {
    // Hashes the eight corners of the cell round p and blends them with soft weights, so
    // neighbouring cells join without a step.
    int   x = floorf(p.x), y = floorf(p.y), z = floorf(p.z);
    float a = Smooth(0, 1, p.x - x), b = Smooth(0, 1, p.y - y), c = Smooth(0, 1, p.z - z);
    auto  layer = [&](int k) { return Mix(Mix(Hash(x, y, k), Hash(x + 1, y, k), a), Mix(Hash(x, y + 1, k), Hash(x + 1, y + 1, k), a), b); };
    return Mix(layer(z), layer(z + 1), c);
}

inline float Clouds(Vec p, int octaves = 4) {
    float sum = 0, weight = .5f;
    for (int i = 0; i < octaves; i++, weight *= .5f) {
        sum += weight * Noise(p);
        p = p * 2.03f + Vec(7.1f, 3.3f, 1.7f);
    }
    // Divides by the sum of the weights: four octaves add up to .9375, and weight has ended at
    // .03125, so 1 - 2 * weight is the same.
    return sum / (1 - 2 * weight);
}

/// Space divided among scattered points: distance to the nearest and the next one, and a number of the nearest's own.
struct Cell { float nearest = 9, next = 9, own = 0; };
inline Cell CellAt(Vec p) {
    Cell cell;
    int  x = floorf(p.x), y = floorf(p.y), z = floorf(p.z);
    // The 27 cells round p, three along each axis, hold one point each.
    for (int i = 0; i < 27; i++) {
        int   a = x + i % 3 - 1, b = y + i / 3 % 3 - 1, c = z + i / 9 - 1;
        float d = Length(Vec(a + Hash(a, b, c), b + Hash(a, b, c + 311), c + Hash(a, b, c + 733)) - p);
        // The old nearest becomes next before it is replaced. next - nearest is therefore 0 on the
        // border between two cells, which the designs use for cracks.
        if (d < cell.nearest) cell = {d, cell.nearest, Hash(a, b, c + 97)};
        else cell.next = fminf(cell.next, d);
    }
    return cell;
}

/// A rotation; the angles are degrees.
struct Turn {
    Vec rows[3];
    Turn(float x, float y, float z) {
        x *= PI / 180, y *= PI / 180, z *= PI / 180;
        float a = cosf(x), b = sinf(x), c = cosf(y), d = sinf(y), e = cosf(z), f = sinf(z);
        // Each row is one of the turned axes. OutOf turns about z first, then y, then x; Into
        // undoes it, as the rows stand at right angles and have length 1.
        rows[0] = {c * e, a * f + b * d * e, b * f - a * d * e}, rows[1] = {-c * f, a * e - b * d * f, b * e + a * d * f}, rows[2] = {d, -b * c, a * c};
    }
    Vec Into(Vec p) const { return {Dot(rows[0], p), Dot(rows[1], p), Dot(rows[2], p)}; }
    Vec OutOf(Vec p) const { return rows[0] * p.x + rows[1] * p.y + rows[2] * p.z; }
};
