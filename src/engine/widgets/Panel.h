// Layers of widgets, and where they stand on the screen.
#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

/// Draws the widgets below it together, over all panels of smaller depth, and may clip them. A panel inside a panel lies
/// over it unless it has a depth of its own.
class Panel : public Component {
public:
    int  Depth() const;
    void SetDepth(int newDepth);

    float alpha = 1;

    virtual bool IsClipped() const { return clip.width > 0 || clip.height > 0; }
    /// The clipped region in the panel's coordinates, without and with the offset. Without clipping it is the screen.
    Vec2 BaseClipCenter() const;
    Vec2 BaseClipSize() const;
    Rect BaseClip() const;  ///< as a rectangle, from its lower left corner
    void SetBaseClip(Vec2 center, Vec2 size) { clip = {center.x, center.y, size.x, size.y}; }
    Vec2 FinalClipCenter() const { return BaseClipCenter() + clipOffset; }
    Vec2 ClipOffset() const { return clipOffset; }
    /// Of the clipped region in the world: bottom left, top left, top right, bottom right.
    std::array<Vec3, 4> WorldCorners() const;
    bool                Sees(Vec3 worldPoint) const;
    /// Is any part of it inside the clipped region?
    bool Sees(const Widget& widget) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    static constexpr int Inherited = std::numeric_limits<int>::min();
    /// Without a clip of its own: lower left corner and size, in the panel's coordinates.
    virtual Rect Room() const;

    int  depth = Inherited;
    Rect clip;  ///< centre and size
    Vec2 clipOffset;

    FIELDS(depth, alpha, clip, clipOffset)

private:
    friend class Screen;
};

/// Stands at one of nine places of what its camera sees, also after a change of the screen's size.
class Anchor final : public Component {
public:
    Side side = Side::Center;
    Vec2 offset;  ///< in pixels

    void Place();

private:
    void Wake() override { Place(); }
    FIELDS(side, offset)
};

}  // namespace engine
