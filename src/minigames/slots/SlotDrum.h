#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// What turns on the slot machine's screen until it shows what was drawn: three reels, or the chip wheel.
class SlotDrum : public SceneComponent {
public:
    virtual void PlayLoop() = 0;
    virtual void StopNow()  = 0;
    /// Comes to rest on that row of the table, whose prize is so many chips.
    virtual void Stop(int row, int prize) = 0;
    virtual bool IsTurning() const        = 0;
};

}  // namespace bowling
