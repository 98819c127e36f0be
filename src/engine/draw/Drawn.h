// What cameras see of the scene: models, trails, particles.
#pragma once

#include "engine/draw/Mesh.h"
#include "engine/objects/Object.h"

namespace engine {

class Camera;
class Material;
class Texture;

/// One look of one camera: everything in sight is added to it, then sorted and drawn.
class Sight {
public:
    Sight(const Camera& camera, bool isUpsideDown);

    /// How a model shows on the floor at y = 0, and how large it is taken for when it may be out of sight.
    struct Standing {
        float shadow = 0, mirrored = 0, reach = 0;
    };
    void Add(const Mesh& mesh, const Material& material, const Object& object, const Standing& standing);
    /// Corners in the order of a fan, in the world, each with its part of the picture.
    void Add(const std::array<Vertex, 4>& corners, Texture& picture, int queue);

    Vec3 Eye() const { return eye; }
    Vec3 Right() const { return right; }
    Vec3 Up() const { return up; }
    /// How long a pixel of a picture 960 pixels high is at that place; below 0 behind the eye.
    float PixelAt(Vec3 place) const;

    bool IsEmpty() const;
    void Draw();

private:
    struct Item;
    struct Lists;

    bool IsInSight(Vec3 center, float radius) const;
    void AddShadow(const Bounds& extent, const Mat4& pose, float strength, Vec3 bend);
    void DrawMesh(const Item& item) const;

    Vec3   eye, forward, right, up;
    Mat4   view, toScreen;
    bool   isUpsideDown;
    Lists& lists;
};

/// Disabled or inactive ones are hidden.
class Drawn : public Component {
public:
    /// Adds what there is to see.
    virtual void Show(Sight& sight) = 0;

    static std::span<Drawn* const> All();

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
