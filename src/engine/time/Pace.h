// How fast the game's time runs: for players as fast as any, for scripts and tests faster.
#pragma once

namespace engine {

/// So many times as fast as the machine's own time. Frames, the clock on the wall and the lanes of the server follow it; the
/// session does not, for the wire has a pace of its own. With 0 frames wait for nothing, and the clocks run as ever.
void SetPace(int times);
int  Pace();

/// Seconds since some moment, at that pace.
double PacedSeconds();
/// By how many seconds it has run ahead of the machine's clocks.
double PaceLead();

}  // namespace engine
