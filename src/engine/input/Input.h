// What fingers, the device and its keys did in this frame. On a desktop the mouse is a finger, Ctrl adds a second one
// mirrored at the middle, the arrow keys tilt, Escape goes back. The events of the window are read here, once a frame.
#pragma once

#include "engine/math/Maths.h"
#include "engine/objects/Action.h"

#include <span>
#include <string_view>

namespace engine {

struct Touch {
    enum class Phase { Began, Moved, Still, Ended };

    int   id    = 0;
    Phase phase = Phase::Began;
    Vec2  position, delta;  ///< in pixels, origin at the lower left
};

namespace Input {

/// In the order in which they began.
std::span<const Touch> Touches();
/// Did the back key go down in this frame?
bool IsBackPressed();
/// The same for whoever lies over everything else: nobody after him hears of it.
bool TakeBack();
/// In g: x to the right, y up, z out of the screen.
Vec3 Acceleration();
/// Does the machine feel how it is held? Else the arrow keys tilt it.
bool HasTiltSensor();

Vec2  ScreenSize();  ///< in pixels
float Dpi();
Rect  SafeArea();  ///< in pixels, without notches and rounded corners
/// Raised before any step of the frame.
extern Event<> OnScreenResized;

// ---- by hand: for scripts, tests and the window

void SetScreenSize(Vec2 pixels, float dpi = 160);
void SetSafeArea(Rect area);
void SetAcceleration(Vec3 g);
void PressBack();
/// The window minimised or hidden, and back.
void PauseApp(bool paused);
bool IsAppPaused();

/// What a finger does next. Each call is seen in a frame of its own, so that none is missed.
void Down(Vec2 pixel, int finger = 0);
void Move(Vec2 pixel, int finger = 0);
void Up(int finger = 0);
/// Down, along the points within so many seconds, and up.
void        Swipe(std::span<const Vec2> pixels, float seconds, int finger = 0);
inline void Swipe(Vec2 from, Vec2 to, float seconds) {
    const Vec2 way[] = {from, to};
    Swipe(way, seconds);
}
inline void Tap(Vec2 pixel) { Down(pixel), Up(); }
/// The middle of the active widget of that name; "row3/btnSend" says what it stands in. False if the screen shows none.
bool Tap(std::string_view name);
/// Would that touch meet it, or something that lies over it?
bool IsInReach(std::string_view name);
/// Is anything of this still to come?
bool IsBusy();

/// The keyboard, to the text field in focus.
void Type(std::string_view text);
void Enter();

}  // namespace Input
}  // namespace engine
