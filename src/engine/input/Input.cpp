/*
 * Turns queued finger actions into the touches of each frame and keeps the state of the device.
 * Down, Move, Up and Swipe only append deeds to a finger's queue. At Stage::Input, Take reads the
 * window, applies a waiting back press and screen size, and lets each finger do one step of its
 * first deed. What Touches returns therefore holds until the next Take.
 */
#include "engine/input/Input.h"

#include "engine/input/Desktop.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/objects/Life.h"
#include "engine/widgets/Screen.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Touches.h"

#include <deque>

namespace engine::Input {

Event<> OnScreenResized;

namespace {

/// One thing that a finger is going to do.
struct Deed {
    enum class What { Down, Move, Up } what;
    std::vector<Vec2> way;  // one point, or those of a swipe
    float             seconds = 0;
    // Negative until the deed is first taken, so time spent waiting in the queue does not count.
    double            begin   = -1;  // real time
};

struct Finger {
    std::deque<Deed> next;
    bool             isDown = false;
    Vec2             position;
};

struct State {
    std::map<int, Finger> fingers;
    std::vector<Touch>    touches;
    // A new size waits in nextScreen until Take, so that it cannot change in the middle of a
    // frame.
    Vec2                  screen{640, 960}, nextScreen{640, 960};
    float                 dpi = 160;
    Rect                  safe;
    Vec3                  acceleration{0, -1, 0};
    bool                  backIsNext = false, isBack = false, isPaused = false;
};
State now;

/// Along the way by length, as a finger of even speed.
Vec2 PointOn(const std::vector<Vec2>& way, float share) {
    // For (0,0), (3,0), (3,1) the length is 4: a share of 0.5 gives (2,0), and 0.9 gives (3,0.6).
    // The way needs at least one point.
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += (way[i] - way[i - 1]).Length();
    float left = length * share;
    for (size_t i = 1; i < way.size(); ++i) {
        const float part = (way[i] - way[i - 1]).Length();
        // Two equal points in a row have no length and would divide by zero.
        if (left <= part && part > 0) return Lerp(way[i - 1], way[i], left / part);
        left -= part;
    }
    // Reached with a single point, or when rounding leaves a little over.
    return way.back();
}

/// What the finger does in this frame; false if it is not there.
bool Take(Finger& finger, Touch& touch) {
    const Vec2 before = finger.position;
    touch.phase       = Touch::Phase::Still;
    if (!finger.next.empty()) {
        Deed& deed = finger.next.front();
        bool  done = true;
        switch (deed.what) {
            case Deed::What::Down:
                touch.phase     = Touch::Phase::Began;
                finger.position = deed.way.front();
                finger.isDown   = true;
                break;
            case Deed::What::Move: {
                // Set back by one frame, so the first frame already moves. With 0.1 s and frames
                // of 0.02 s the shares are 0.2, 0.4 and so on, and the fifth frame ends it; the
                // tiny addend keeps rounding from costing a sixth.
                if (deed.begin < 0) deed.begin = Time::Real() - Time::Delta();
                const float share = deed.seconds > 0 ? Clamp01((Time::Real() - deed.begin + 1e-6) / deed.seconds) : 1;
                finger.position   = PointOn(deed.way, share);
                touch.phase       = finger.position == before ? Touch::Phase::Still : Touch::Phase::Moved;
                done              = share >= 1;
                break;
            }
            case Deed::What::Up: touch.phase = Touch::Phase::Ended; break;
        }
        if (done) finger.next.pop_front();
    }
    // A Move or Up without a Down is used up here without a touch.
    if (!finger.isDown) return false;
    touch.position = finger.position;
    touch.delta    = touch.phase == Touch::Phase::Began ? Vec2() : finger.position - before;
    // The ended touch is still reported in this frame and gone in the next.
    finger.isDown  = touch.phase != Touch::Phase::Ended;
    return true;
}

void Take() {
    // Comes first, so that what the window reports can count in this same frame.
    ReadDesktop();
    now.isBack = std::exchange(now.backIsNext, false);
    if (now.screen != now.nextScreen) {
        // Set before the calls below, so that listeners already read the new size.
        now.screen = now.nextScreen;
        Screen::Changed();
        OnScreenResized();
    }
    // Who was there stays in front of who comes.
    static std::vector<int> order;
    order.clear();
    // If finger 2 came before finger 0, the order stays 2, 0, although the map sorts 0 first.
    // Newcomers follow by id.
    for (const Touch& touch : now.touches)
        if (touch.phase != Touch::Phase::Ended) order.push_back(touch.id);
    for (const auto& [id, finger] : now.fingers)
        if (std::find(order.begin(), order.end(), id) == order.end()) order.push_back(id);
    now.touches.clear();
    for (const int id : order) {
        Touch touch{.id = id};
        if (Take(now.fingers[id], touch)) now.touches.push_back(touch);
    }
}

// Registers Take while the program's static objects are initialised; the value itself is only a
// means to that.
const bool hasTurn = (AtStage(Stage::Input, [] { Take(); }), true);

}  // namespace

std::span<const Touch> Touches() { return now.touches; }
bool                   IsBackPressed() { return now.isBack; }
bool                   TakeBack() { return std::exchange(now.isBack, false); }
Vec3                   Acceleration() { return now.acceleration; }
bool                   HasTiltSensor() { return false; }  // a desktop has none
Vec2                   ScreenSize() { return now.screen; }
float                  Dpi() { return now.dpi; }
Rect                   SafeArea() { return now.safe.width > 0 ? now.safe : Rect{0, 0, now.screen.x, now.screen.y}; }

void SetScreenSize(Vec2 pixels, float dpi) {
    now.nextScreen = pixels;
    now.dpi        = dpi;
}
void SetSafeArea(Rect area) { now.safe = area; }
void SetAcceleration(Vec3 g) { now.acceleration = g; }
void PressBack() { now.backIsNext = true; }
void PauseApp(bool paused) {
    // Minimising and hiding may both be reported; only a real change is passed on.
    if (std::exchange(now.isPaused, paused) != paused) Life::AppPaused(paused);
}
bool IsAppPaused() { return now.isPaused; }

void Down(Vec2 pixel, int finger) { now.fingers[finger].next.push_back({Deed::What::Down, {pixel}}); }
void Move(Vec2 pixel, int finger) { now.fingers[finger].next.push_back({Deed::What::Move, {pixel}}); }
void Follow(Vec2 pixel, int finger) {
    auto& next = now.fingers[finger].next;
    // Overwrites a Move that still waits, so many mouse events in a frame do not queue up and lag
    // behind. After a Down or Up a new Move begins, so neither is lost.
    if (!next.empty() && next.back().what == Deed::What::Move)
        next.back().way.back() = pixel;
    else
        Move(pixel, finger);
}
void Up(int finger) { now.fingers[finger].next.push_back({Deed::What::Up, {}}); }
void Swipe(std::span<const Vec2> pixels, float seconds, int finger) {
    if (pixels.empty()) return;
    Down(pixels.front(), finger);
    now.fingers[finger].next.push_back({Deed::What::Move, {pixels.begin(), pixels.end()}, seconds});
    Up(finger);
}
// A finger held down counts as busy even with an empty queue.
bool IsBusy() {
    return std::any_of(now.fingers.begin(), now.fingers.end(),
                       [](const auto& one) { return !one.second.next.empty() || one.second.isDown; });
}

bool Tap(std::string_view name) {
    const auto found = Screen::Find(name);
    if (found) Tap(found->pixel);
    return found.has_value();
}
bool IsInReach(std::string_view name) {
    const auto found = Screen::Find(name);
    return found && found->isInReach && !Touches::IsLeftOver(found->pixel);
}

void Type(std::string_view text) { TextInput::Type(text); }
void Enter() { TextInput::Enter(); }

}  // namespace engine::Input
