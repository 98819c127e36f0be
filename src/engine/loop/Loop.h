// One frame after the other: who has a turn when.
#pragma once

#include <functional>

namespace engine {

/// The moments of a frame at which the engine's modules have their turn; between them run the components' hooks.
enum class Stage {
    Input,    ///< after the clocks: window events, the touches of this frame
    Physics,  ///< the solver, once per physics step
    Touches,  ///< touch events to widgets
    Clips,    ///< clips write poses and fields
    Draw,     ///< layout and drawing
    Show,     ///< after the EndOfFrame routines
};
/// Adds a module's turn; to be called once, at start-up.
void AtStage(Stage stage, void (*turn)());

/// Runs the function on the main thread at the beginning of the next frame. Any thread.
void Post(std::function<void()> work);
/// Runs work that takes long on another thread, one after the other; what it finds out comes back by Post. It may be cut
/// off when the game ends.
void RunBeside(std::function<void()> work);
bool IsMainThread();

/// One frame that took so long on the real clock.
void RunFrame(float elapsed);
/// Frames on the machine's own clock until somebody quits, or until the condition holds.
void RunLoop(const std::function<bool()>& isOver = {});
void Quit();
bool IsQuitting();
void SetTargetFrameRate(int framesPerSecond);

/// For scripts and tests: frames of equal length, as fast as the machine can.
void SetFrameLength(float seconds);  ///< 0.02 unless set
void RunFrames(int count);
void RunFor(float seconds);
/// False if the condition did not hold within so much game time; nor, when that is hurried, within so much of ours.
bool RunUntil(const std::function<bool()>& condition, float limit);
/// As long as somebody waits for the wire, frames come no faster than on players' machines: virtual time would outrun it.
void KeepPaceWhile(bool (*isWaiting)());

/// Destroys all objects, drops what was posted and scheduled and sets the clocks back: a new life for the next test.
void ResetEngine();

}  // namespace engine
