// An eye in the scene: what it sees, in which order, and where a pixel lies in its world.
#pragma once

#include "engine/objects/Object.h"

namespace engine {

class Texture;

struct Ray {
    Vec3 origin, direction;  ///< of length 1
};

class Camera final : public Component {
public:
    bool     orthographic = false;
    float    halfHeight   = 480;  ///< of what is seen, if orthographic
    float    fieldOfView  = 50;   ///< vertical, in degrees
    float    leastAspect  = 0;    ///< a narrower picture shows as much of the width as one of this shape, and more of the height
    float    nearPlane = 0.1f, farPlane = 200;
    uint32_t layerMask = ~0u;         ///< which layers it sees
    int      order     = 0;           ///< higher ones draw over lower ones
    Color    background{0, 0, 0, 0};  ///< opaque: the picture is cleared first

    /// Draws into a picture in place of the screen.
    std::shared_ptr<Texture> target;

    bool IsOrthographic() const { return orthographic; }
    bool Sees(int layer) const { return (layerMask >> layer & 1) != 0; }

    Mat4 ViewProjection() const;
    /// From the eye through the pixel, counted from the lower left.
    Ray PixelRay(Vec2 pixel) const;
    /// The point behind the pixel, so far before the eye.
    Vec3 ToWorld(Vec2 pixel, float distance) const;
    /// In pixels, with the distance before the eye as z; below 0: behind it.
    Vec3 ToPixel(Vec3 world) const;

    /// Those that are active and enabled.
    static std::span<Camera* const> All();

private:
    void  OnEnabled() override;
    void  OnDisabled() override;
    float Aspect() const;
    float VerticalAngle() const;

    FIELDS(orthographic, halfHeight, fieldOfView, leastAspect, nearPlane, farPlane, layerMask, order, background)
};

}  // namespace engine
