/*
 * Draws one frame: unseen pictures are let go first, then the cameras are put in order, and each
 * fills its target or the window. A camera clears its ground, lets the objects on layers it sees
 * gather in a Sight, draws that and then its widgets. Widgets without a camera come last, over the
 * whole window. Draw and Window::Show are hung on stages of the loop when the program starts.
 */
#include "engine/draw/Renderer.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Card.h"
#include "engine/draw/Drawn.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/widgets/Screen.h"

#include <GLES3/gl3.h>

namespace engine::Renderer {

/// Where the picture of a camera is drawn before others use it.
static void BindTarget(Texture& target) {
    // One framebuffer and one depth buffer serve all targets. The depth storage is made anew only
    // when the size differs from the last target's, so targets of alternating sizes pay for it at
    // each change.
    static unsigned frame = 0, depth = 0;
    static Vec2     depthSize;
    const Vec2      size = target.Size();
    if (!frame) {
        glGenFramebuffers(1, &frame);
        glGenRenderbuffers(1, &depth);
    }
    const unsigned handle = target.Handle();
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    if (size != depthSize) {
        depthSize = size;
        glBindRenderbuffer(GL_RENDERBUFFER, depth);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, static_cast<int>(size.x), static_cast<int>(size.y));
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
    }
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, handle, 0);
}

static void Draw(const Camera& camera, Canvas& canvas) {
    const Vec2 size  = camera.target ? camera.target->Size() : Window::Size();
    const int  width = static_cast<int>(size.x), height = static_cast<int>(size.y);
    camera.target ? BindTarget(*camera.target) : glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, width, height);
    const Color& ground = camera.background;
    // Premultiplied: red 1 at alpha 0.5 clears to 0.5.
    glClearColor(ground.r * ground.a, ground.g * ground.a, ground.b * ground.a, ground.a);
    if (ground.a > 0 || camera.target) glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);

    Sight sight(camera, camera.target != nullptr);
    for (Drawn* drawn : Drawn::All())
        if (camera.Sees(drawn->Owner()->Layer())) drawn->Show(sight);
    if (!sight.IsEmpty()) {
        // A clear ground in the window keeps the colours of the cameras before, but their depths
        // must go, or they would hide what is drawn now.
        if (ground.a <= 0 && !camera.target) glClear(GL_DEPTH_BUFFER_BIT);
        sight.Draw();
    }
    Screen::Draw(canvas, &camera);
}

static bool isAtRest = false;

void Rest(bool isResting) { isAtRest = isResting; }

void Draw() {
    Texture::ForgetUnseen();  // first, for who is not looked at loads pictures, too
    SpriteSheet::ForgetUnused();
    if (!Window::IsOpen() || isAtRest) return;
    static Canvas                     canvas;
    static std::vector<const Camera*> cameras;
    cameras.assign(Camera::All().begin(), Camera::All().end());
    // Few, and mostly in order: this way equal ones keep it, and nothing is allocated.
    for (size_t i = 1; i < cameras.size(); ++i) {
        const auto before = [](const Camera* a, const Camera* b) {
            // False sorts before true, so cameras with a target come first whatever their order,
            // and their pictures are ready when those of the window use them.
            return std::pair(!a->target, a->order) < std::pair(!b->target, b->order);
        };
        const auto begin = cameras.begin(), next = begin + static_cast<ptrdiff_t>(i);
        // Orders 1, 3, 2: the 2 finds its place before the 3, and the rotation swaps them.
        std::rotate(std::upper_bound(begin, next, *next, before), next, next + 1);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    if (cameras.empty()) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    for (const Camera* camera : cameras) Draw(*camera, canvas);
    RestCompiler();

    // The last camera may have left its target bound.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    const Vec2 size = Window::Size();
    glViewport(0, 0, static_cast<int>(size.x), static_cast<int>(size.y));
    Screen::Draw(canvas, nullptr);
}

[[maybe_unused]] static const bool registered = [] {
    AtStage(Stage::Draw, Draw);
    AtStage(Stage::Show, Window::Show);
    return true;
}();

}  // namespace engine::Renderer
