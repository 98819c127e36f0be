// `reel FOLDER 3`: from now on a picture every 3 s of the game, whatever the script does meanwhile, to look through afterwards.
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/storage/Files.h"
#include "engine/workshop/Script.h"

namespace engine {

namespace {

struct Reel {
    std::string folder;
    float       every = 0, next = 0;
    int         frames = 0, pictures = 0;
} reel;

void TakePicture() {
    constexpr int Settled = 3;  // frames, until all that is new is drawn
    if (reel.every == 0 || Time::Real() < reel.next) return;
    Renderer::Rest(false);
    if (++reel.frames < Settled) return;
    const std::string number = std::to_string(10'000 + ++reel.pictures).substr(1);
    Files::WriteAtomic(reel.folder + "/" + number + ".png", EncodePng(Window::Read()));
    Renderer::Rest(!Window::IsShown());
    reel.next = Time::Real() + reel.every, reel.frames = 0;
}

std::string Begin(const std::vector<std::string>& words) {
    static const bool hasTurn = (AtStage(Stage::Show, TakePicture), true);
    (void)hasTurn;
    if (!Window::IsOpen() && !Window::Open(Window::Kind::Offscreen)) return "there is nothing to draw on";
    Renderer::Rest(!Window::IsShown());
    reel = {.folder = words.at(1), .every = std::stof(words.at(2))};
    return {};
}

const ScriptCommand command("reel", Begin);

}  // namespace
}  // namespace engine
