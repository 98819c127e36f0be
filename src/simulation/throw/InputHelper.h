// What the fingers, the back key and the tilt of the device say in this frame.
#pragma once

#include "engine/math/Maths.h"

namespace bowling {

using namespace engine;

class InputHelper {
public:
    static bool IsPressed();  ///< did a finger touch down in this frame?
    static bool IsPress();    ///< does a finger touch the screen?
    static bool IsPressedBackButton();
    /// The first finger's number, which it keeps while it is down; -1 without one.
    static int Finger();
    /// Is that finger the first one ever since? Not if it was lifted, however quickly it came back.
    static bool IsHeldBy(int finger);

    /// Of the first finger, in pixels from the lower left; zero without one.
    static Vec3 TouchPos();
    /// The same as a share of the screen.
    static Vec3 TouchPos01();
    static Vec3 ToScreen01(Vec3 pixels);
    /// In g; to the right is positive x.
    static Vec3 tilt();
};

}  // namespace bowling
