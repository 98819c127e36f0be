// Bursts and streams of small pictures: confetti, sparks, flying chips, snow.
#pragma once

#include "engine/canvas/Sprites.h"
#include "engine/widgets/Widget.h"

namespace engine {

class Sight;
class Texture;

/// Below a panel it is a widget and lies between its neighbours by depth, lengths being design pixels; anywhere else it
/// hangs in the scene and faces the camera. What has left stays where the object carries it.
///
///     <particles name="confetti" burst="64" colors="FFDE63 FF5A5F 19D3E0" box="640 0 0" cone="40" speed="200 700"
///                gravity="-600" grain="10 16" aspect="0.6" life="1.2 1.8" tumble="400"/>
class Particles : public Widget {
public:
    float playSpeed = 1;
    bool  autoPlay  = true;  ///< plays whenever the object becomes active

    /// From the beginning; what flies goes on flying.
    void Play();
    /// Nothing new leaves; what flies goes on flying.
    void Stop();
    void Clear();
    /// Does anything fly, or is anything still to leave?
    bool IsPlaying();

protected:
    virtual bool HangsInScene() const;

private:
    /// Where it is follows from its age, so nothing is worked out for what nobody sees.
    struct Grain {
        Vec3   from, velocity;
        double born;
        float  life, size, angle, spin;
        Color  color;
    };
    /// One as it looks now.
    struct Seen {
        Vec3  place;
        float width, height, degrees;
        Color color;
    };

    void OnEnabled() override;
    void OnDisabled() override;
    void Draw(Canvas& canvas) override;
    void Follow();
    void Emit(double time);
    Seen Look(const Grain& grain) const;

    friend class ParticleCloud;
    void Show(Sight& sight);

    // ---- how they leave
    int   burst    = 0;  // at once, at the beginning
    float rate     = 0;  // and so many in a second
    float duration = 1;  // for so long
    bool  loop     = false;
    Vec3  box;                      // they leave from anywhere in it
    float cone = 180;               // up to so many degrees beside the object's up
    Vec2  speed, life{1, 1}, spin;  // each between two values; spin in degrees a second
    // ---- how they fly
    float gravity = 0, drag = 0;
    float tumble = 0;  // degrees a second about their own middle line, as paper does
    // ---- how they look
    Named<SpriteArt>         sprite;  // of widgets; without any picture they are plain rectangles
    std::shared_ptr<Texture> texture;
    bool                     glow = false;  // in the scene: only adds light
    std::vector<Color>       colors;
    Vec2                     grain{1, 1};    // their width, between two values
    float                    aspect = 1;     // height by width
    float                    growth = 1;     // at the end, by the size at the beginning
    float                    fade   = 0.3f;  // the last part of a life, in which they vanish

    std::vector<Grain> grains;
    double             clock = 0, seen = 0, began = 0, emitted = 0;  // after days a float would stand still between two grains
    bool               isEmitting = false, isInScene = false;

    FIELDS(playSpeed, autoPlay, burst, rate, duration, loop, box, cone, speed, life, spin, gravity, drag, tumble, sprite, texture,
           glow, colors, grain, aspect, growth, fade)
    OPERATIONS(Play, Stop, Clear)
};

}  // namespace engine
