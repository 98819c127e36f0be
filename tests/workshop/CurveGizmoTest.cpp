/*
 * Loads an object whose curve runs from its own place to another object, then checks the first,
 * middle and last of its line pieces, and that the first piece is disabled a frame after the end
 * object is destroyed.
 */
#include "engine/draw/Line.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"

#include <gtest/gtest.h>

namespace engine {

TEST(CurveGizmo, DrawsFromPlaceToObject) {
    Object* all = Template::Parse(R"(<object>
        <object name="end" pos="4 0 0"/> <object name="bend" pos="2 2 0" class="CurveGizmo" endPoint="end" vStartPos="0 0 0"/>
      </object>)",
                                  "curve")
                      ->Copy();
    RunFrames(2);
    const Object& bend   = *all->Child("bend");
    const auto    pieces = bend.GetAllBelow<Line>();
    ASSERT_FALSE(pieces.empty());
    const auto there = [&](Vec3 local, Vec3 world) { return (bend.ToWorld(local) - world).Length() < 1e-5f; };
    EXPECT_TRUE(there(pieces.front()->from, {0, 0, 0}));
    // A quadratic curve at its middle takes a quarter of each end and half of the bend: x = 0 + 1
    // + 1 = 2, y = 2 / 2 = 1.
    EXPECT_TRUE(there(pieces[pieces.size() / 2]->from, {2, 1, 0})) << "half way up to its own object";
    EXPECT_TRUE(there(pieces.back()->to, {4, 0, 0}));

    all->Child("end")->Destroy();
    RunFrames(1);
    EXPECT_FALSE(pieces.front()->IsEnabled());
    ResetEngine();
}

}  // namespace engine
