/*
 * Feeds made-up SDL events to the engine and checks what the game sees of mouse, window and
 * keyboard. The fixture opens a window on SDL's dummy driver, which needs no screen. Mouse and
 * Window each push one event and run one frame, so its effect is there when they return. Sleeper
 * writes down which messages about pause and focus reach a component.
 */
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/objects/Object.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace engine {
namespace {

class DesktopTest : public testing::Test {
protected:
    void SetUp() override {
        // The hint has to be set before the video system starts, because that is when the driver
        // is chosen.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) GTEST_SKIP() << SDL_GetError();
        window = SDL_CreateWindow("", 0, 0, 320, 480, SDL_WINDOW_SHOWN);  // half as large as the picture
        RunFrames(1);
    }
    void TearDown() override {
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        ResetEngine();
    }

    void Mouse(uint32_t type, int x, int y) {
        // SDL_Event is a union, so just the member that belongs to the type is filled. The
        // window's number tells which window the event is for.
        SDL_Event event{.type = type};
        if (type == SDL_MOUSEMOTION)
            event.motion = {.type = type, .windowID = SDL_GetWindowID(window), .x = x, .y = y};
        else
            event.button = {.type = type, .windowID = SDL_GetWindowID(window), .button = SDL_BUTTON_LEFT, .x = x, .y = y};
        SDL_PushEvent(&event);
        RunFrames(1);
    }
    void Window(uint8_t what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window = {.type = SDL_WINDOWEVENT, .windowID = SDL_GetWindowID(window), .event = what};
        SDL_PushEvent(&event);
        RunFrames(1);
    }

    SDL_Window* window = nullptr;
};

TEST_F(DesktopTest, TheMouseIsAFingerAndCtrlAddsAnother) {
    // Ctrl counts at the moment the button goes down. It is released before the mouse moves, and
    // the second finger stays all the same.
    SDL_SetModState(KMOD_LCTRL);
    Mouse(SDL_MOUSEBUTTONDOWN, 10, 20);
    SDL_SetModState(KMOD_NONE);
    Mouse(SDL_MOUSEMOTION, 20, 30);
    ASSERT_EQ(Input::Touches().size(), 2u);
    // Window pixels count double and y is turned round: (20, 30) becomes (40, 60) and then (40,
    // 960 - 60). The press was at (20, 920), hence the delta of (20, -20).
    EXPECT_EQ(Input::Touches()[0].position, (Vec2{40, 900}));
    EXPECT_EQ(Input::Touches()[0].delta, (Vec2{20, -20}));
    // The second finger mirrors the first through the middle of the picture: 640 - 40 and 960 -
    // 900.
    EXPECT_EQ(Input::Touches()[1].position, (Vec2{600, 60}));
    Mouse(SDL_MOUSEBUTTONUP, 20, 30);
    EXPECT_EQ(Input::Touches()[1].phase, Touch::Phase::Ended);
    // An ended touch can be seen for one frame and is gone in the next.
    RunFrames(1);
    EXPECT_TRUE(Input::Touches().empty());
}

class Sleeper final : public Component {
public:
    std::string heard;

private:
    void OnAppPaused(bool paused) override { heard += paused ? "paused " : "back "; }
    void OnAppFocus() override { heard += "focus "; }
};

TEST_F(DesktopTest, TheWindowPausesAndEscapeGoesBack) {
    const auto* sleeper = Object::Create("sleeper")->Add<Sleeper>();
    for (const int what : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_GAINED, SDL_WINDOWEVENT_MINIMIZED,
                           SDL_WINDOWEVENT_HIDDEN, SDL_WINDOWEVENT_RESTORED})
        Window(static_cast<uint8_t>(what));
    // Five events give three words. Losing the focus does not pause, and hiding a window that is
    // already minimized does not pause a second time.
    EXPECT_EQ(sleeper->heard, "focus paused back ");
    SDL_Event key{.type = SDL_KEYDOWN};
    key.key.keysym.sym = SDLK_ESCAPE;
    SDL_PushEvent(&key);
    RunFrames(1);
    EXPECT_TRUE(Input::IsBackPressed());
    // Repeats from a held key are no new press, so going back happens once per stroke.
    key.key.repeat = 1;  // it is held
    SDL_PushEvent(&key);
    RunFrames(1);
    EXPECT_FALSE(Input::IsBackPressed());
}

}  // namespace
}  // namespace engine
