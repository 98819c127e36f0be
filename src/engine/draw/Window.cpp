#include "engine/draw/Window.h"

#include "engine/input/Input.h"
#include "engine/log/Log.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <malloc.h>

namespace engine::Window {

static SDL_Window*   window    = nullptr;
static SDL_GLContext context   = nullptr;
static bool          wasOpened = false;
static bool          isShown   = false;

static void Destroy() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    context = nullptr;
    window  = nullptr;
}

/// Smooth edges would double the work of a driver without a graphics card.
static bool IsSoftware() {
    const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return std::ranges::any_of(std::array{"llvmpipe", "softpipe", "SwiftShader"},
                               [&](const char* name) { return renderer.find(name) != renderer.npos; });
}

/// With so many samples a pixel. Hidden, for it may be the wrong one.
static bool Create(int width, int height, const std::string& title, int samples) {
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
    const auto flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN;
    window           = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    context          = window ? SDL_GL_CreateContext(window) : nullptr;
    if (context && !(samples > 0 && IsSoftware())) return true;
    Destroy();
    return false;
}

bool Open(int width, int height, Kind kind, const std::string& title) {
    if (context) return true;
    // Pictures give their memory back when they go. Left to itself, the C library would keep it as soon as a large one has gone.
    mallopt(M_MMAP_THRESHOLD, 1 << 18);
    if (kind == Kind::Offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // long compositions come in one piece
    if (kind == Kind::Shown && !getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) return false;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    // Where a display does not answer, some driver is found that shows nothing.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (kind == Kind::Shown && driver != "x11" && driver != "wayland") return Close(), false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_Rect room{};
    if (kind == Kind::Shown && SDL_GetDisplayUsableBounds(0, &room) == 0 && room.h > 0 && height > room.h) {  // small screens
        width  = width * room.h / height;
        height = room.h;
    }
    isShown = kind == Kind::Shown;
    if (!Create(width, height, title, 4) && !Create(width, height, title, 0)) {
        LogError("this display has no OpenGL ES 3: ", SDL_GetError());
        Close();
        return false;
    }
    SDL_ShowWindow(window);
    wasOpened = true;
    SDL_GL_SetSwapInterval(0);  // the loop keeps the time
    Input::SetScreenSize(Size());
    return true;
}

bool Open(Kind kind, const std::string& title) {
    const Vec2 size = Input::ScreenSize();
    return Open(static_cast<int>(size.x), static_cast<int>(size.y), kind, title);
}

void Close() {
    Destroy();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool IsOpen() { return context != nullptr; }
bool IsShown() { return IsOpen() && isShown; }

Vec2 Size() {
    int width = 0, height = 0;
    if (window) SDL_GL_GetDrawableSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Show() {
    static GLsync before = nullptr;
    if (!context) return;
    SDL_GL_SwapWindow(window);
    // One picture may be under way while the next is prepared; else they pile up, and the fingers wait.
    if (before) {
        glClientWaitSync(before, GL_SYNC_FLUSH_COMMANDS_BIT, 1'000'000'000);
        glDeleteSync(before);
    }
    before = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
}

Image Read() {
    const Vec2 size = Size();
    Image      image{static_cast<int>(size.x), static_cast<int>(size.y), {}};
    image.pixels.resize(static_cast<size_t>(image.width) * static_cast<size_t>(image.height));
    if (!context) return image;
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (uint32_t& pixel : image.pixels) pixel |= 0xFF000000;
    for (int low = 0, high = image.height - 1; low < high; ++low, --high)
        std::swap_ranges(&image.pixels[static_cast<size_t>(low * image.width)],
                         &image.pixels[static_cast<size_t>(low * image.width)] + image.width,
                         &image.pixels[static_cast<size_t>(high * image.width)]);
    return image;
}

}  // namespace engine::Window

#ifdef __SANITIZE_ADDRESS__
/// Graphics drivers keep some of their memory to the end: a process that drew is not searched for leaks.
extern "C" int __lsan_is_turned_off() { return engine::Window::wasOpened; }
#endif
