// The clocks of a frame. The wall clock is apart, in engine/time.
#pragma once

#include <cstdint>

namespace engine::Time {

/// Game time: scaled, stands still at scale 0. Inside physics steps both read the step's own values.
float Delta();
float Now();

/// Seconds since the start, unscaled, running on in pause and background.
float   Real();
int64_t RealMicroseconds();

float Scale();
void  SetScale(float scale);

float PhysicsStep();  ///< 0.02 s unless set
void  SetPhysicsStep(float seconds);

uint64_t Frame();  ///< the number of the frame at work

}  // namespace engine::Time
