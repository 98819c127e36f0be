// Keeps the throws of a game for the server.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class BowlingPlayRecorder : public OVSingleton<BowlingPlayRecorder> {
public:
    void PlayFrame(int hurdleId) { (void)hurdleId; }
    void PlayRound() {}
};

}  // namespace bowling
