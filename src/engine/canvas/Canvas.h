// What widgets draw on: shapes, sprites, pictures and texts, one over the other, in few draw calls.
#pragma once

#include "engine/canvas/Shape.h"
#include "engine/canvas/Sprites.h"
#include "engine/text/TextLayout.h"

namespace engine {

class Texture;

/// A place on a plane: turned, scaled and moved.
struct Placing {
    Vec2 x{1, 0}, y{0, 1}, origin;

    static Placing At(Vec2 position, float degrees = 0, Vec2 scale = {1, 1});
    /// What a camera that looks along z sees of a pose in space.
    static Placing Of(const Mat4& pose);

    constexpr Vec2    operator*(Vec2 p) const { return origin + x * p.x + y * p.y; }
    constexpr Placing operator*(const Placing& in) const {
        return {x * in.x.x + y * in.x.y, x * in.y.x + y * in.y.y, *this * in.origin};
    }
};

/// How much of a sprite shows: `amount` from 0 to 1.
enum class FillWay { Right, Left, Up, Down, Clockwise };

struct SpriteLook {
    Color   color;
    float   amount = 1;
    FillWay way    = FillWay::Right;  ///< the direction in which it grows
    bool    grey   = false;
};

struct PictureLook {
    Color                    color;
    Rect                     uv{0, 0, 1, 1};  ///< of the texture, y down as in the file
    float                    radius = 0;      ///< rounds the corners; half the size makes a disc
    bool                     grey   = false;
    std::shared_ptr<Texture> mask;  ///< its alpha counts too
};

struct TextLook {
    Color color;
    Color edge{0, 0, 0, 1};  ///< of outline and drop
    float outline = 0;       ///< width of the pen around the letters: half of it stands outside
    float drop    = 0;       ///< the letters once more, so far below; it may vanish behind the outline
};

/// Coordinates are design pixels, y up; the origin is wherever the last Push put it, at first the middle of the screen.
/// Rectangles have their origin at the lower left corner.
class Canvas {
public:
    Canvas();
    ~Canvas();

    /// Starts a picture of so many pixels, in which the height `designHeight` fits. The target is the caller's.
    void Begin(int pixelWidth, int pixelHeight, float designHeight = 960);
    /// Draws all of it.
    void End();

    /// `pressed` from 0 to 1 moves the face down on its lip.
    void Draw(const Shape& shape, Rect box, Color tint = {}, float pressed = 0);
    void Draw(const SpriteArt& sprite, Rect box, const SpriteLook& look = {});
    void Draw(const std::shared_ptr<Texture>& picture, Rect box, const PictureLook& look = {});
    /// Stands in the box as its alignment says, halfway up.
    void Draw(const TextLayout& text, Rect box, const TextLook& look = {});
    /// A plain rectangle: dims, stripes, carets.
    void Fill(Rect box, Color color);

    /// Each Push wants its Pop.
    void Push(const Placing& placing);
    void Pop();
    /// Only what lies inside shows; regions inside regions intersect.
    void PushClip(Rect region);
    void PopClip();
    void PushAlpha(float alpha);
    void PopAlpha();

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
