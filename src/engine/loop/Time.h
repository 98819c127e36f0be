// The clocks of a frame. The wall clock is apart, in engine/time.
#pragma once

#include <cstdint>

namespace engine::Time {

/// Game time: scaled, stands still at scale 0. Inside physics steps both read the step's own values.
float  Delta();
double Now();

/// Seconds since the start, unscaled, running on in pause and background. Whoever keeps a moment keeps it as it is: after two
/// days a float knows no single frames any more.
double  Real();
int64_t RealMicroseconds();

float Scale();
void  SetScale(float scale);

float PhysicsStep();  ///< 0.02 s unless set
void  SetPhysicsStep(float seconds);

uint64_t Frame();  ///< the number of the frame at work

}  // namespace engine::Time
