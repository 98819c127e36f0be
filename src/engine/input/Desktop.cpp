#include "engine/input/Desktop.h"

#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/objects/Life.h"
#include "engine/widgets/Screen.h"
#include "engine/widgets/TextInput.h"

#include <SDL.h>

namespace engine::Input {

namespace {

constexpr int Mouse = 0, Mirrored = 1, FirstFinger = 2;

/// From the window's own measure to pixels from the lower left.
Vec2 ToPixel(uint32_t windowId, float x, float y) {
    int width = 1, height = 1;
    if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
    return {x / static_cast<float>(width) * ScreenSize().x, (1 - y / static_cast<float>(height)) * ScreenSize().y};
}

void ReadMouse(const SDL_Event& event) {
    static bool isDown = false, hasMirrored = false;
    if (event.type != SDL_MOUSEMOTION && event.button.button != SDL_BUTTON_LEFT) return;
    const bool moves = event.type == SDL_MOUSEMOTION;
    const Vec2 at    = moves
                           ? ToPixel(event.motion.windowID, static_cast<float>(event.motion.x), static_cast<float>(event.motion.y))
                           : ToPixel(event.button.windowID, static_cast<float>(event.button.x), static_cast<float>(event.button.y));
    if (moves) {
        if (isDown) Follow(at, Mouse);
        if (hasMirrored) Follow(ScreenSize() - at, Mirrored);
    } else if (event.type == SDL_MOUSEBUTTONDOWN) {
        isDown      = true;
        hasMirrored = SDL_GetModState() & KMOD_CTRL;
        Down(at, Mouse);
        if (hasMirrored) Down(ScreenSize() - at, Mirrored);
    } else if (std::exchange(isDown, false)) {
        Up(Mouse);
        if (std::exchange(hasMirrored, false)) Up(Mirrored);
    }
}

void ReadFinger(const SDL_TouchFingerEvent& event) {
    static std::vector<SDL_FingerID> fingers;  // each keeps its place while it is down
    auto                             found = std::find(fingers.begin(), fingers.end(), event.fingerId);
    if (found == fingers.end()) {
        found = std::find(fingers.begin(), fingers.end(), SDL_FingerID(-1));
        if (found == fingers.end()) found = fingers.insert(found, event.fingerId);
        *found = event.fingerId;
    }
    const int  finger = FirstFinger + static_cast<int>(found - fingers.begin());
    const Vec2 at{event.x * ScreenSize().x, (1 - event.y) * ScreenSize().y};
    if (event.type == SDL_FINGERDOWN)
        Down(at, finger);
    else if (event.type == SDL_FINGERMOTION)
        Follow(at, finger);
    else
        Up(finger), *found = -1;
}

void ReadWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED: {
            int width = 0, height = 0;
            SDL_GL_GetDrawableSize(SDL_GetWindowFromID(event.windowID), &width, &height);
            if (width > 0 && height > 0) SetScreenSize({static_cast<float>(width), static_cast<float>(height)}, Dpi());
            break;
        }
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: PauseApp(true); break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN: PauseApp(false); break;
        case SDL_WINDOWEVENT_FOCUS_GAINED: Life::AppFocus(); break;
        default: break;
    }
}

/// A key that is held repeats itself. Only letters go one after another like that: the back key would close all screens.
void ReadKey(const SDL_KeyboardEvent& key) {
    if (key.repeat && key.keysym.sym != SDLK_BACKSPACE) return;
    switch (key.keysym.sym) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            if (!TextInput::IsComposing()) PressBack();  // else it ends the composition
            break;
        case SDLK_BACKSPACE: TextInput::Erase(); break;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: Enter(); break;
        default: break;
    }
}

/// An input method composes while a field has the focus. Otherwise it would take the keys that steer the ball.
void FollowFocus() {
    const TextInput* field = TextInput::InFocus();
    if (!field && SDL_IsTextInputActive()) SDL_StopTextInput();
    if (field && !SDL_IsTextInputActive()) {
        SDL_StartTextInput();
        // What was being composed when the last field lost the focus has stayed there; the input method sends it only now.
        SDL_PumpEvents();
        SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
    }
    SDL_Window* window = SDL_GetKeyboardFocus();
    if (!field || !window) return;

    constexpr int LineHeight = 32;  // the window that offers characters opens below it
    int           width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const Vec2      pixel = Screen::PixelOf(*field, field->Caret());
    const SDL_Rect  place{static_cast<int>(pixel.x / ScreenSize().x * static_cast<float>(width)),
                         static_cast<int>((1 - pixel.y / ScreenSize().y) * static_cast<float>(height)) - LineHeight, 1,
                         LineHeight};
    static SDL_Rect told;
    if (!SDL_RectEquals(&told, &place)) SDL_SetTextInputRect(&(told = place));
}

float mostTilt = 0.3f, tiltRate = 1;

/// Held arrow keys lean the device, the further the longer. While a finger is on the screen the hands keep it still:
/// steering counts from how the device was held in the moment of the throw.
void ReadTilt() {
    static Vec2    lean;
    static double  last = 0;
    const float    step = tiltRate * (Time::Real() - std::exchange(last, Time::Real()));
    const uint8_t* keys = SDL_GetKeyboardState(nullptr);
    const auto     to   = [&](float now, int more, int less) {
        return MoveTowards(now, static_cast<float>(keys[more] - keys[less]) * mostTilt, step);
    };
    const Vec2 before = lean;
    const Vec2 next{to(lean.x, SDL_SCANCODE_RIGHT, SDL_SCANCODE_LEFT), to(lean.y, SDL_SCANCODE_UP, SDL_SCANCODE_DOWN)};
    lean = Touches().empty() ? next : Vec2();
    if (lean != before) SetAcceleration(Vec3(lean.x, -1 + std::fabs(lean.y), -lean.y));
}

}  // namespace

void SetKeyTilt(float most, float rate) { mostTilt = most, tiltRate = rate; }

void ReadDesktop() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT: Quit(); break;
            case SDL_WINDOWEVENT: ReadWindow(event.window); break;
            case SDL_MOUSEMOTION:
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (event.motion.which != SDL_TOUCH_MOUSEID) ReadMouse(event);
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP: ReadFinger(event.tfinger); break;
            case SDL_KEYDOWN: ReadKey(event.key); break;
            case SDL_TEXTINPUT: TextInput::Type(event.text.text); break;
            case SDL_TEXTEDITING: TextInput::Compose(event.edit.text); break;
            case SDL_TEXTEDITING_EXT:
                TextInput::Compose(event.editExt.text);
                SDL_free(event.editExt.text);
                break;
            default: break;
        }
    }
    FollowFocus();
    ReadTilt();
}

}  // namespace engine::Input
