/*
 * Checks that a scene at rest costs no memory: once a template with bodies, cameras, a clip player
 * and a panel has been copied and has run for a while, further frames must not allocate. The
 * waiting component is built by the template through its class name, so its pending routine and
 * its empty step are part of the measured frames.
 */
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/log/Allocations.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/templates/Template.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class Waiter final : public Component {
    void    Start() override { Run(Wait()); }
    void    Step() override {}
    Routine Wait() {
        // Stays false while the test runs, so a waiting routine is among the things measured.
        co_await Until([&] { return Time::Now() > 1000; });
    }
};
COMPONENT(Waiter, Component)

TEST(Idle, AFrameInWhichNothingHappensAllocatesNothing) {
    LoadTheme();
    const auto screen = Template::Parse(R"(
        <object class="Waiter">
          <camera orthographic="yes" nearPlane="-1000" farPlane="1000"/>
          <camera order="-1" pos="0 1 5" rot="0 180 0"/>
          <object pos="0 -1"><boxCollider size="9 1 9"/></object>
          <body><sphereCollider/><model mesh="sphere" shadow="0.5"/></body>
          <clipPlayer/>
          <panel>
            <box shape="card" size="600 800">
              <scrollView><column anchor="top" width="500" gap="8">
                <label style="title" text="Ranking"/> <button style="primary" text="@Close"/> <sprite sprite="chip"/>
                <row gap="4"><label style="body" text="one"/><label style="body" text="two"/></row>
              </column></scrollView>
            </box>
          </panel>
        </object>)",
                                        "idle.xml");
    ASSERT_TRUE(screen->Faults().empty());
    screen->Copy();
    Window::Open(320, 480, Window::Kind::Offscreen);  // where the machine can draw, that is looked at too
    RunFrames(200);
    // A running total, so the difference is what the 20 frames allocated; the 200 before them let
    // first-use allocations happen outside the measurement.
    const size_t before = Allocations::SoFar().count;
    RunFrames(20);
    EXPECT_EQ(Allocations::SoFar().count - before, 0u);
    ResetEngine();
    Window::Close();
    Input::SetScreenSize({640, 960});
    RunFrames(1);
}

}  // namespace
}  // namespace engine
