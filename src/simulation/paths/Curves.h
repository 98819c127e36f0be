// Curves through and near given points.
#pragma once

#include "engine/math/Maths.h"

namespace bowling {

using namespace engine;

/// Goes through its points: received paths are drawn with it.
class CatmullRomSpline {
public:
    /// From p1 at t = 0 to p2 at t = 1; p0 and p3 are the points before and after.
    static constexpr Vec3 PointOnCurve(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t) {
        const float t2 = t * t, t3 = t2 * t;
        return 0.5f * ((-t3 + 2 * t2 - t) * p0 + (3 * t3 - 5 * t2 + 2) * p1 + (-3 * t3 + 4 * t2 + t) * p2 + (t3 - t2) * p3);
    }
};

class Bezier3 {
public:
    void Set(Vec3 vStart, Vec3 vCtrl, Vec3 vEnd) { m_vStart = vStart, m_vCtrl = vCtrl, m_vEnd = vEnd; }
    Vec3 GetVec3(float fRate) {
        const float f = fRate, g = 1 - f;
        return m_vResult = g * g * m_vStart + 2 * g * f * m_vCtrl + f * f * m_vEnd;
    }

    Vec3 m_vStart, m_vCtrl, m_vEnd, m_vResult;
};

class Bezier4 {
public:
    void Set(Vec3 vStart, Vec3 vCtrl1, Vec3 vCtrl2, Vec3 vEnd) {
        m_vStart = vStart, m_vCtrl1 = vCtrl1, m_vCtrl2 = vCtrl2, m_vEnd = vEnd;
    }
    Vec3 GetVec3(float fRate) const {
        const float f = fRate, g = 1 - f;
        return g * g * g * m_vStart + 3 * g * g * f * m_vCtrl1 + 3 * g * f * f * m_vCtrl2 + f * f * f * m_vEnd;
    }

    Vec3 m_vStart, m_vCtrl1, m_vCtrl2, m_vEnd;
};

}  // namespace bowling
