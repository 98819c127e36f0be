#include "engine/loop/Loop.h"

#include "engine/log/Log.h"
#include "engine/loop/Time.h"
#include "engine/objects/Life.h"
#include "engine/time/Pace.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <ctime>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {

struct Clocks {
    int64_t  real = 0, game = 0, physics = 0;  // whole microseconds
    int64_t  step = 20'000, delta = 0;
    float    scale     = 1;
    uint64_t frame     = 0;
    bool     inPhysics = false;
};
Clocks clocks;

std::vector<bool (*)()>            waits;
std::vector<void (*)()>            turns[static_cast<int>(Stage::Show) + 1];
std::mutex                         postGuard;
std::vector<std::function<void()>> posted;
const std::thread::id              mainThread  = std::this_thread::get_id();
std::atomic<bool>                  quitting    = false;  // a signal may ask for it
bool                               hasToldQuit = false;
int                                targetRate  = 50;
float                              frameLength = 0.02f;

/// Goes on while the machine sleeps, as the steady clock does not: what comes in an hour is there when he opens the lid.
struct SleeplessClock {
    using duration                  = std::chrono::nanoseconds;
    using rep                       = duration::rep;
    using period                    = duration::period;
    using time_point                = std::chrono::time_point<SleeplessClock>;
    static constexpr bool is_steady = true;

    static time_point now() {
        timespec time{};
        clock_gettime(CLOCK_BOOTTIME, &time);
        return time_point(std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec));
    }
};

constexpr double ToSeconds(int64_t micros) { return static_cast<double>(micros) * 1e-6; }

void TakeTurns(Stage stage) {
    const auto& all = turns[static_cast<int>(stage)];
    for (size_t i = 0; i < all.size(); ++i) all[i]();  // a module may join at its first use, in a turn of another
}

void DrainPosted() {
    for (;;) {
        std::vector<std::function<void()>> batch;
        {
            const std::lock_guard lock(postGuard);
            batch.swap(posted);
        }
        if (batch.empty()) return;
        for (const auto& work : batch) {
            try {
                work();
            } catch (const std::exception& error) { LogEscaped("posted work", error); }
        }
    }
}

void StepPhysics() {
    clocks.inPhysics = true;
    while (clocks.physics + clocks.step <= clocks.game) {
        clocks.physics += clocks.step;
        Life::RunPass(Life::Physics);
        TakeTurns(Stage::Physics);
    }
    clocks.inPhysics = false;
}

void TellQuit() {
    if (quitting && !std::exchange(hasToldQuit, true)) Life::AppQuit();
}

void Frame(int64_t elapsed) {
    constexpr int64_t Longest = 100'000;  // after a standstill the game goes on where it was
    ++clocks.frame;
    clocks.real += elapsed;
    clocks.delta = std::llround(static_cast<double>(std::min(elapsed, Longest)) * static_cast<double>(clocks.scale));
    clocks.game += clocks.delta;
    DrainPosted();
    TakeTurns(Stage::Input);
    Life::RunStarts();
    StepPhysics();
    TakeTurns(Stage::Touches);
    Life::RunStarts();
    Life::RunPass(Life::Frame);
    Life::RunRoutines();
    Life::RunCalls();
    TakeTurns(Stage::Clips);
    Life::RunPass(Life::Late);
    Life::RunStarts();
    TakeTurns(Stage::Draw);
    Life::RunEndOfFrame();
    TakeTurns(Stage::Show);
    TellQuit();
    Life::FreeDestroyed();
}

}  // namespace

namespace Time {
float    Delta() { return static_cast<float>(ToSeconds(clocks.inPhysics ? clocks.step : clocks.delta)); }
double   Now() { return ToSeconds(clocks.inPhysics ? clocks.physics : clocks.game); }
double   Real() { return ToSeconds(clocks.real); }
int64_t  RealMicroseconds() { return clocks.real; }
float    Scale() { return clocks.scale; }
void     SetScale(float scale) { clocks.scale = std::max(scale, 0.f); }
float    PhysicsStep() { return static_cast<float>(ToSeconds(clocks.step)); }
void     SetPhysicsStep(float seconds) { clocks.step = std::max<int64_t>(std::llround(seconds * 1e6), 1000); }
uint64_t Frame() { return clocks.frame; }
}  // namespace Time

void AtStage(Stage stage, void (*turn)()) { turns[static_cast<int>(stage)].push_back(turn); }

void Post(std::function<void()> work) {
    const std::lock_guard lock(postGuard);
    posted.push_back(std::move(work));
}
void RunBeside(std::function<void()> work) {
    struct Worker {
        std::mutex                        guard;
        std::condition_variable           news;
        std::deque<std::function<void()>> waiting;

        void Work() {
            for (;;) {
                std::unique_lock lock(guard);
                news.wait(lock, [this] { return !waiting.empty(); });
                const auto next = std::move(waiting.front());
                waiting.pop_front();
                lock.unlock();
                try {
                    next();
                } catch (const std::exception& error) { LogEscaped("work beside the game", error); }
            }
        }
    };
    static Worker* const worker = [] {  // never ends: the process does not wait for it
        auto* made = new Worker;
        std::thread(&Worker::Work, made).detach();
        return made;
    }();
    {
        const std::lock_guard lock(worker->guard);
        worker->waiting.push_back(std::move(work));
    }
    worker->news.notify_one();
}
bool IsMainThread() { return std::this_thread::get_id() == mainThread; }

void Quit() { quitting = true; }
bool IsQuitting() { return quitting; }
void SetTargetFrameRate(int framesPerSecond) { targetRate = std::max(framesPerSecond, 1); }

void RunFrame(float elapsed) { Frame(std::llround(static_cast<double>(elapsed) * 1e6)); }

void RunLoop(const std::function<bool()>& isOver) {
    using Clock = SleeplessClock;
    bool isLate = false;
    for (auto last = Clock::now(); !quitting && !(isOver && isOver());) {
        // Each frame counts as long as its place in the row: at 50 a second it holds exactly one physics step, though the
        // machine wakes now early and now late, or the ball would stutter. Who comes too late for his place loses it; so does who
        // is late twice running, for his machine is slower than that: he would fall behind and leap, again and again.
        const auto length  = std::chrono::microseconds(1'000'000 / targetRate);
        const auto share   = length / std::max(Pace(), 1);
        auto       next    = last + share;
        const auto now     = Clock::now();
        const bool wasLate = std::exchange(isLate, next < now);
        if (next + share < now || (isLate && wasLate)) next = now;
        std::this_thread::sleep_until(next);
        Frame(std::chrono::duration_cast<std::chrono::microseconds>(next - last).count() * std::max(Pace(), 1));
        last = next;
    }
}

void SetFrameLength(float seconds) { frameLength = seconds; }
void KeepPaceWhile(bool (*isWaiting)()) { waits.push_back(isWaiting); }

/// Until the next frame's place in the row. At a quick pace who comes late makes up for it, up to a second of the machine: the
/// server's clock runs on while a game loads an alley. But he is never more than twice as fast, or the server would not believe
/// what he has done. At the machine's own pace no frame is short, for somebody waits for the wire.
static void AwaitFrame() {
    constexpr int Uneven = 5;  // frames
    static double due = 0, soonest = 0;
    const bool    isHeld = std::any_of(waits.begin(), waits.end(), [](auto isWaiting) { return isWaiting(); });
    const int     pace   = Pace() > 0 ? Pace() : isHeld ? 1 : 0;
    if (pace == 0) return;
    const double now = PacedSeconds(), length = static_cast<double>(frameLength);
    const double latest = pace > 1 ? now - pace : now + length / 2;
    due                 = std::clamp(due + length, latest, now + length);
    soonest             = std::max(soonest + length / 2, now - Uneven * length);
    const double wait   = std::max(due, soonest) - now;
    if (wait > 0) std::this_thread::sleep_for(std::chrono::duration<double>(wait / pace));
}

void RunFrames(int count) {
    for (int i = 0; i < count && !quitting; ++i) {
        RunFrame(frameLength);
        AwaitFrame();
    }
    TellQuit();
}
void RunFor(float seconds) { RunFrames(static_cast<int>(std::ceil(seconds / frameLength - 1e-4f))); }

bool RunUntil(const std::function<bool()>& condition, float limit) {
    using Clock = std::chrono::steady_clock;
    // Servers and other processes don't hurry as the game's time does.
    const auto patience = Clock::now() + std::chrono::duration<float>(Pace() > 1 ? limit : 0);
    for (const double end = Time::Real() + limit; !condition();) {
        if ((Time::Real() >= end && Clock::now() >= patience) || quitting) return false;
        RunFrames(1);
    }
    return true;
}

void ResetEngine() {
    Life::Clear();
    const std::lock_guard lock(postGuard);
    posted.clear();
    clocks      = {};
    frameLength = 0.02f;
    quitting = hasToldQuit = false;
    SetPace(0);
}

}  // namespace engine
