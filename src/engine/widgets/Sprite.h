// Pictures on the screen: named ones of the game's art, and textures from anywhere.
#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

class Texture;
struct SpriteArt;

/// A picture of the game's art by name, or a box of the theme. An unknown or empty name draws nothing. A measure that the
/// template leaves out follows from the picture; one that fills its parent covers it, and what stands over is cut off.
class Sprite : public Widget {
public:
    void SetSprite(std::string_view name) { sprite = name; }

    Vec2 Size() const override;
    Vec2 NaturalSize() const;
    void SetNaturalSize() { size = NaturalSize(); }

    float fillAmount = 1;           ///< how much of it is drawn: taken as 0 to 1, NaN as 0
    Side  fillFrom   = Side::Left;  ///< Left, Right, Top, Bottom; Center turns like a clock
    bool  grey       = false;

protected:
    void Draw(Canvas& canvas) override;

private:
    Named<SpriteArt> sprite;
    FIELDS(sprite, fillAmount, fillFrom, grey)
};

/// A texture from a resource, a pack, a download or a camera. None draws nothing.
class Picture : public Widget {
public:
    std::shared_ptr<Texture> texture;
    std::shared_ptr<Texture> mask;  ///< its alpha counts too
    Rect                     uv{0, 0, 1, 1};
    float                    radius = 0;  ///< rounds the corners; half the size makes a disc
    bool                     grey   = false;

    Vec2 Size() const override;

protected:
    void Draw(Canvas& canvas) override;

private:
    FIELDS(texture, mask, uv, radius, grey)
};

}  // namespace engine
