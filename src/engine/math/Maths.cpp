/*
 * Computes angles, rotations and camera matrices without keeping any state. Euler and Look build
 * quaternions, EulerAngles reads the angles back, and Pose writes a rotation into matrix columns,
 * which View uses for the inverse of a camera's placement. A zero direction in Look, a zero
 * quaternion in Normalized and a singular matrix in Inverse all give the identity, so callers get
 * no division by zero from them.
 */
#include "engine/math/Maths.h"

namespace engine {

float Angle(Vec3 a, Vec3 b) {
    const float lengths = std::sqrt(a.LengthSquared() * b.LengthSquared());
    // Rounding can push the quotient just past 1, where acos gives NaN; hence the clamp.
    return lengths < 1e-15f ? 0 : std::acos(std::clamp(Dot(a, b) / lengths, -1.f, 1.f)) * RadToDeg;
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float step) {
    const float distance = Distance(from, to);
    // The test for zero matters when step is negative, which moves away from the target: equal
    // points would divide by zero.
    return distance <= step || distance == 0 ? to : from + (to - from) * (step / distance);
}

bool Approximately(Vec3 a, Vec3 b) { return Approximately(a.x, b.x) && Approximately(a.y, b.y) && Approximately(a.z, b.z); }

Quat Quat::Euler(Vec3 degrees) {
    return AngleAxis(degrees.y, {0, 1, 0}) * AngleAxis(degrees.x, {1, 0, 0}) * AngleAxis(degrees.z, {0, 0, 1});
}

Quat Quat::AngleAxis(float degrees, Vec3 axis) {
    const float half = degrees * DegToRad / 2;
    const Vec3  v    = axis.Normalized() * std::sin(half);
    return {v.x, v.y, v.z, std::cos(half)};
}

Quat Quat::Look(Vec3 forward, Vec3 up) {
    const Vec3 z = forward.Normalized();
    if (z == Vec3()) return {};
    Vec3 x = Cross(up, z).Normalized();
    // Forward is parallel to up, so another up is needed. For forward (0, 1, 0) it is (0, 0, -1),
    // and x comes out as (1, 0, 0).
    if (x == Vec3()) x = Cross(std::fabs(z.y) > 0.9f ? Vec3(0, 0, z.y > 0 ? -1.f : 1.f) : Vec3(0, 1, 0), z).Normalized();
    const Vec3  y     = Cross(z, x);
    const float trace = x.x + y.y + z.z;
    // Each branch divides by four times a component that is large enough here; a fixed choice
    // would divide by nearly zero for some rotations, such as w at a half turn.
    if (trace > 0) {
        const float s = std::sqrt(trace + 1) * 2;
        return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
    }
    if (x.x > y.y && x.x > z.z) {
        const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
        return {s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    }
    if (y.y > z.z) {
        const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
        return {(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s};
    }
    const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
    return {(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s};
}

Vec3 Quat::EulerAngles() const {
    const float sinX = std::clamp(2 * (w * x - y * z), -1.f, 1.f);
    Vec3        e;
    e.x = std::asin(sinX);
    // Here y and z turn about the same axis, so z stays 0 and y takes the whole turn.
    if (std::fabs(sinX) > 0.99999f) {  // looking straight up or down: all the turning is about y
        e.y = std::atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z));
    } else {
        e.y = std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y));
        e.z = std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z));
    }
    const auto turn = [](float radians) {
        const float a = radians * RadToDeg, positive = a < 0 ? a + 360 : a;
        // A tiny negative angle plus 360 rounds to 360 itself, which must become 0 to stay below
        // the limit.
        return positive >= 360 ? 0 : positive;
    };
    return {turn(e.x), turn(e.y), turn(e.z)};
}

Quat Quat::Normalized() const {
    const float l = std::sqrt(x * x + y * y + z * z + w * w);
    return l > 1e-9f ? Quat{x / l, y / l, z / l, w / l} : Quat{};
}

Quat Lerp(Quat a, Quat b, float t) {
    t                = Clamp01(t);
    // q and -q are the same rotation; a negative dot product means b lies on the far side, so its
    // weight changes sign.
    const float sign = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0 ? -t : t, s = 1 - t;
    return Quat{a.x * s + b.x * sign, a.y * s + b.y * sign, a.z * s + b.z * sign, a.w * s + b.w * sign}.Normalized();
}

float Angle(Quat a, Quat b) {
    const float dot = std::fabs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w);
    // Below about 0.16 degrees the result is 0, as acos is too coarse near 1.
    return dot > 0.999999f ? 0 : 2 * std::acos(std::min(dot, 1.f)) * RadToDeg;
}

Mat4 Mat4::Pose(Vec3 p, Quat q, Vec3 s) {
    const Vec3 x = q * Vec3(s.x, 0, 0), y = q * Vec3(0, s.y, 0), z = q * Vec3(0, 0, s.z);
    return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, p.x, p.y, p.z, 1}};
}

Mat4 Mat4::Perspective(float verticalDegrees, float aspect, float n, float f) {
    const float h = 1 / std::tan(verticalDegrees * DegToRad / 2);
    // w becomes the view depth z. With n = 1 and f = 3, depth 1 gives (2 - 3) / 1 = -1 and depth 3
    // gives (6 - 3) / 3 = 1.
    return {{h / aspect, 0, 0, 0, 0, h, 0, 0, 0, 0, (f + n) / (f - n), 1, 0, 0, -2 * f * n / (f - n), 0}};
}

Mat4 Mat4::Orthographic(float halfHeight, float aspect, float n, float f) {
    return {{1 / (halfHeight * aspect), 0, 0, 0, 0, 1 / halfHeight, 0, 0, 0, 0, 2 / (f - n), 0, 0, 0, -(f + n) / (f - n), 1}};
}

Mat4 Mat4::View(Vec3 position, Quat rotation) {
    const Quat back = rotation.Inverse();
    // Inverse only flips the vector part, so the rotation must have unit length.
    return Pose(back * -position, back, {1, 1, 1});
}

Vec3 Mat4::Direction(Vec3 d) const {
    return {m[0] * d.x + m[4] * d.y + m[8] * d.z, m[1] * d.x + m[5] * d.y + m[9] * d.z, m[2] * d.x + m[6] * d.y + m[10] * d.z};
}
Vec3 Mat4::Point(Vec3 p) const { return Direction(p) + Vec3(m[12], m[13], m[14]); }
Vec3 Mat4::Project(Vec3 p) const {
    const float w = m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15];
    return w == 0 ? Vec3() : Point(p) / w;
}

Mat4 operator*(const Mat4& a, const Mat4& b) {
    Mat4 r;
    for (int c = 0; c < 4; ++c)
        for (int i = 0; i < 4; ++i) {
            float sum = 0;
            // Columns of b pass through a, so the product applies b first.
            for (int k = 0; k < 4; ++k) sum += a.m[k * 4 + i] * b.m[c * 4 + k];
            r.m[c * 4 + i] = sum;
        }
    return r;
}

Mat4 Mat4::Inverse() const {
    // Gauss-Jordan with the largest pivot; a matrix that cannot be inverted gives the identity.
    float a[4][8] = {};
    for (int r = 0; r < 4; ++r) {
        for (int c = 0; c < 4; ++c) a[r][c] = m[c * 4 + r];
        a[r][4 + r] = 1;
    }
    for (int c = 0; c < 4; ++c) {
        int pivot = c;
        for (int r = c + 1; r < 4; ++r)
            if (std::fabs(a[r][c]) > std::fabs(a[pivot][c])) pivot = r;
        if (a[pivot][c] == 0) return {};
        std::swap(a[c], a[pivot]);
        const float scale = 1 / a[c][c];
        for (float& v : a[c]) v *= scale;
        for (int r = 0; r < 4; ++r) {
            // The pivot row is spared, or it would subtract itself to zero.
            const float factor = r == c ? 0 : a[r][c];
            for (int k = 0; k < 8; ++k) a[r][k] -= factor * a[c][k];
        }
    }
    Mat4 inverse;
    for (int r = 0; r < 4; ++r)
        for (int c = 0; c < 4; ++c) inverse.m[c * 4 + r] = a[r][4 + c];
    return inverse;
}

}  // namespace engine
