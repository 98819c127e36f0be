// Pictures on the screen: named ones of the game's art, and textures from anywhere.
#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

class Texture;

/// A picture or a box of the theme by name. An unknown or empty name draws nothing. Without a size it has the picture's.
class Sprite : public Widget {
public:
    const std::string& Name() const { return sprite; }
    void               SetSprite(std::string name) { sprite = std::move(name); }

    Vec2 Size() const override;
    Vec2 NaturalSize() const;
    /// Takes the picture's own size.
    void MakePixelPerfect() { size = NaturalSize(); }

    /// How much of it is drawn, from the left or as `fillFrom` says.
    float FillAmount() const { return fillAmount; }
    void  SetFillAmount(float amount) { fillAmount = amount; }

    std::string sprite;
    float       fillAmount = 1;            ///< read clamped to 0..1, NaN as 0
    Side        fillFrom   = Side::Left;   ///< Left, Right, Top, Bottom; Center fills clockwise
    bool        grey       = false;

protected:
    void Draw(Canvas& canvas, float opacity) override;

private:
    FIELDS(sprite, fillAmount, fillFrom, grey)
};

/// A texture from a resource, a pack, a download or a camera. None draws nothing.
class Picture : public Widget {
public:
    void SetTexture(std::shared_ptr<Texture> newTexture) { texture = std::move(newTexture); }

    Vec2 Size() const override;

    std::shared_ptr<Texture> texture, second;  ///< the second one as the shader uses it: a mask
    Rect                     uv{0, 0, 1, 1};
    std::string              shader;           ///< one of the renderer's, by name
    float                    round = 0;        ///< radius of its corners; half its width makes a disc

protected:
    void Draw(Canvas& canvas, float opacity) override;

private:
    FIELDS(texture, second, uv, shader, round)
};

}  // namespace engine
