// Vectors, quaternions and the few formulas that the whole game shares. Single precision, y up, the lane runs to -z.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

constexpr float Pi       = 3.14159265f;
constexpr float DegToRad = Pi / 180, RadToDeg = 180 / Pi;

constexpr float Clamp01(float v) { return v < 0 ? 0 : v > 1 ? 1 : v; }
constexpr float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
/// Where v lies between a and b, 0 to 1.
constexpr float InverseLerp(float a, float b, float v) { return a == b ? 0 : Clamp01((v - a) / (b - a)); }
inline bool     Approximately(float a, float b) {
        return std::fabs(a - b) < std::max(1e-6f * std::max(std::fabs(a), std::fabs(b)), 1e-37f);
}
inline float MoveTowards(float from, float to, float step) {
    return std::fabs(to - from) <= step ? to : from + (to > from ? step : -step);
}
/// To the nearest whole number, halves to the even one.
inline int RoundEven(float v) { return static_cast<int>(std::nearbyint(v)); }

struct Vec2 {
    float x = 0, y = 0;

    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
    friend constexpr Vec2 operator/(Vec2 a, float s) { return {a.x / s, a.y / s}; }
    constexpr Vec2&       operator+=(Vec2 b) { return *this = *this + b; }
    constexpr Vec2&       operator-=(Vec2 b) { return *this = *this - b; }
    friend constexpr bool operator==(Vec2, Vec2) = default;
    float                 Length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr explicit Vec3(Vec2 v) : x(v.x), y(v.y) {}

    friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
    friend constexpr Vec3 operator*(Vec3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    friend constexpr Vec3 operator*(float s, Vec3 a) { return a * s; }
    friend constexpr Vec3 operator/(Vec3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
    constexpr Vec3&       operator+=(Vec3 b) { return *this = *this + b; }
    constexpr Vec3&       operator-=(Vec3 b) { return *this = *this - b; }
    constexpr Vec3&       operator*=(float s) { return *this = *this * s; }
    friend constexpr bool operator==(Vec3, Vec3) = default;

    constexpr float LengthSquared() const { return x * x + y * y + z * z; }
    float           Length() const { return std::sqrt(LengthSquared()); }
    /// The zero vector stays zero.
    Vec3 Normalized() const {
        const float l = Length();
        return l > 1e-5f ? *this / l : Vec3();
    }
    constexpr Vec2 XY() const { return {x, y}; }
};

constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec3  Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
/// Component by component.
constexpr Vec3 Scale(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
inline float   Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * Clamp01(t); }
/// In degrees, 0 to 180; 0 if one of them is zero.
float Angle(Vec3 a, Vec3 b);
Vec3  MoveTowards(Vec3 from, Vec3 to, float step);
bool  Approximately(Vec3 a, Vec3 b);

/// A rotation. Product and sense of turning are the ordinary right-handed ones.
struct Quat {
    float x = 0, y = 0, z = 0, w = 1;

    /// Degrees about z, then x, then y.
    static Quat Euler(Vec3 degrees);
    static Quat AngleAxis(float degrees, Vec3 axis);
    /// Turns +z to `forward` and +y towards `up`.
    static Quat Look(Vec3 forward, Vec3 up = {0, 1, 0});

    /// Each angle in 0 <= a < 360.
    Vec3                  EulerAngles() const;
    Quat                  Normalized() const;
    constexpr Quat        Inverse() const { return {-x, -y, -z, w}; }
    friend constexpr bool operator==(Quat, Quat) = default;
};

constexpr Quat operator*(Quat a, Quat b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
            a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}
constexpr Vec3 operator*(Quat q, Vec3 v) {
    const Vec3 u{q.x, q.y, q.z}, t = Cross(u, v) * 2;
    return v + t * q.w + Cross(u, t);
}
/// Linear blend over the shorter way, normalised; t is clamped to 0..1.
Quat Lerp(Quat a, Quat b, float t);
/// In degrees, 0 to 180.
float Angle(Quat a, Quat b);

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    /// From 0xRRGGBB.
    static constexpr Color Hex(unsigned rgb, float alpha = 1) {
        return {((rgb >> 16) & 255) / 255.f, ((rgb >> 8) & 255) / 255.f, (rgb & 255) / 255.f, alpha};
    }
    friend constexpr Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
    friend constexpr bool  operator==(Color, Color) = default;
};
constexpr Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

/// Premultiplied, red in the lowest byte, alpha in the highest; what glows only adds light.
inline uint32_t PackColor(const Color& color, bool glows = false) {
    const auto byte = [](float part) { return static_cast<uint32_t>(Clamp01(part) * 255 + 0.5f); };
    return byte(color.r * color.a) | byte(color.g * color.a) << 8 | byte(color.b * color.a) << 16 |
           (glows ? 0 : byte(color.a)) << 24;
}

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr bool        Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    friend constexpr bool operator==(Rect, Rect) = default;
};

/// An axis-aligned box.
struct Bounds {
    Vec3 center, extents;

    constexpr Vec3 Min() const { return center - extents; }
    constexpr Vec3 Max() const { return center + extents; }
    constexpr Vec3 ClosestPoint(Vec3 p) const {
        const Vec3 lo = Min(), hi = Max();
        return {std::clamp(p.x, lo.x, hi.x), std::clamp(p.y, lo.y, hi.y), std::clamp(p.z, lo.z, hi.z)};
    }
    constexpr bool Contains(Vec3 p) const { return ClosestPoint(p) == p; }
};

/// Column-major, as the graphics card wants it.
struct Mat4 {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    static Mat4 Pose(Vec3 position, Quat rotation, Vec3 scale);
    static Mat4 Perspective(float verticalDegrees, float aspect, float nearPlane, float farPlane);
    static Mat4 Orthographic(float halfHeight, float aspect, float nearPlane, float farPlane);
    /// The world as seen from a camera that looks along its own +z with +x to its right.
    static Mat4 View(Vec3 position, Quat rotation);

    Vec3 Point(Vec3 p) const;      ///< with translation
    Vec3 Direction(Vec3 d) const;  ///< without
    Vec3 Project(Vec3 p) const;    ///< with translation and division by w
    Mat4 Inverse() const;
};
Mat4 operator*(const Mat4& a, const Mat4& b);

}  // namespace engine
