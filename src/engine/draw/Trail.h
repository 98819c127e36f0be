#pragma once

#include "engine/draw/Drawn.h"

namespace engine {

/// A ribbon along the way that its object has come, facing the camera; switched off and on again it begins anew.
class Trail final : public Drawn {
public:
    void Clear() { knots.clear(); }

    float                    width = 0.3f;          ///< at the object; it ends in a point
    float                    life  = 0.3f;          ///< seconds until the ribbon has left a place
    float                    drop  = 0;             ///< in the object's own scale: the ribbon runs so far below it
    Color                    color{1, 1, 1, 0.6f};  ///< at the object; it fades with the way
    std::shared_ptr<Texture> texture;           ///< along the ribbon, its left edge at the object; without one it has soft rims
    bool                     glow      = true;  ///< only adds light
    bool                     isGrowing = true;  ///< otherwise it only fades, wherever its object is carried
    Ref<Object>              within;            ///< what moves the ribbon along with it, such as the camera; none is the scene

private:
    struct Knot {
        Vec3   place;
        double time;
    };

    void Show(Sight& sight) override;
    void Follow();
    Vec3 PlaceOf(const Knot& knot) const { return within ? within->ToWorld(knot.place) : knot.place; }

    std::vector<Knot> knots;  // the newest last
    uint64_t          frame = 0;

    FIELDS(width, life, drop, color, texture, glow, isGrowing)
    OPERATIONS(Clear)
};

}  // namespace engine
