/*
 * Checks that a camera turns world points into pixels and back without loss, in both projections,
 * and that a picture narrower than leastAspect keeps its width.
 */
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Camera, PixelsAndWorldAgree) {
    Input::SetScreenSize({640, 960});
    Camera* camera = Object::Create("camera")->Add<Camera>();
    camera->Owner()->SetPosition({0, 1.9f, 0});
    camera->Owner()->SetEuler({10, 180, 0});  // down the lane, a little downwards
    for (const bool orthographic : {false, true}) {
        camera->orthographic = orthographic;
        camera->halfHeight   = 5;
        const Vec3 pin{-0.5f, 0.4f, -39}, pixel = camera->ToPixel(pin);
        EXPECT_GT(pixel.x, 320) << "screen right is -x";
        EXPECT_LT(Distance(camera->ToWorld(pixel.XY(), pixel.z), pin), 0.01f);
    }

    camera->orthographic = false;
    camera->leastAspect  = 2 / 3.f;
    // 640 / 960 is exactly 2/3, the least aspect, so this is the right edge 30 units away. At 320
    // pixels wide the same point has to land on x = 320, the new right edge.
    const Vec3 edge      = camera->ToWorld({640, 480}, 30);
    Input::SetScreenSize({320, 960});
    RunFrames(1);
    const Vec3 seen = camera->ToPixel(edge);
    EXPECT_NEAR(seen.x, 320, 0.1f) << "a narrow picture keeps its width";
    EXPECT_LT(Distance(camera->ToWorld(seen.XY(), seen.z), edge), 0.01f);
    ResetEngine();
}

}  // namespace
}  // namespace engine
