/*
 * Keeps the list of cameras that are switched on, and turns a camera's pose and lens into a
 * matrix, pixels into world points and points into pixels. The size of the target, or else of the
 * screen, is asked anew at each call, so a change of size needs no notice. Matrix and rays take
 * the same widened angle, which keeps drawing and picking in step.
 */
#include "engine/draw/Camera.h"

#include "engine/draw/Texture.h"
#include "engine/input/Input.h"

namespace engine {

COMPONENT(Camera, Component)

static std::vector<Camera*> cameras;

std::span<Camera* const> Camera::All() { return cameras; }
void                     Camera::OnEnabled() { cameras.push_back(this); }
void                     Camera::OnDisabled() { std::erase(cameras, this); }

float Camera::Aspect() const {
    const Vec2 size = target ? target->Size() : Input::ScreenSize();
    return size.y > 0 ? size.x / size.y : 1;
}

/// In degrees.
float Camera::VerticalAngle() const {
    if (Aspect() >= leastAspect) return fieldOfView;
    // The tangent grows by what the width lacks: 90 degrees, a least shape of 1 and a picture of
    // 0.5 give a tangent of 2, about 127 degrees.
    return 2 / DegToRad * std::atan(std::tan(fieldOfView * DegToRad / 2) * leastAspect / Aspect());
}

Mat4 Camera::ViewProjection() const {
    return (orthographic ? Mat4::Orthographic(halfHeight, Aspect(), nearPlane, farPlane)
                         : Mat4::Perspective(VerticalAngle(), Aspect(), nearPlane, farPlane)) *
           Mat4::View(Owner()->Position(), Owner()->Rotation());
}

Ray Camera::PixelRay(Vec2 pixel) const {
    const Vec2  size = target ? target->Size() : Input::ScreenSize();
    const float half = orthographic ? halfHeight : std::tan(VerticalAngle() * DegToRad / 2);
    const Vec3  at{(pixel.x / size.x * 2 - 1) * half * Aspect(), (pixel.y / size.y * 2 - 1) * half, 0};
    const Quat  turn = Owner()->Rotation();
    if (orthographic) return {Owner()->Position() + turn * at, turn * Vec3(0, 0, 1)};
    return {Owner()->Position(), (turn * Vec3(at.x, at.y, 1)).Normalized()};
}

Vec3 Camera::ToWorld(Vec2 pixel, float distance) const {
    const Ray   ray     = PixelRay(pixel);
    const float forward = Dot(ray.direction, Owner()->Forward());
    // The distance counts along the forward axis, not along the ray, so pixels at one distance
    // give points of one plane, as the z of ToPixel does.
    return ray.origin + ray.direction * (distance / forward);
}

Vec3 Camera::ToPixel(Vec3 world) const {
    const Vec2 size = target ? target->Size() : Input::ScreenSize();
    const Vec3 seen = ViewProjection().Project(world);
    return {(seen.x + 1) / 2 * size.x, (seen.y + 1) / 2 * size.y, Dot(world - Owner()->Position(), Owner()->Forward())};
}

}  // namespace engine
