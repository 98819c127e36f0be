// Samples the way of ball and pins for the opponent, and plays the opponent's.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class BowlingNetworkObjects final : public SceneComponent {
public:
    /// A sample of the ball, with what an obstacle did to it; id -1 for none.
    void SendBallPath(bool isForced, int id, float effectvalue, float anitime) {
        (void)isForced, (void)id, (void)effectvalue, (void)anitime;
    }
    void Init(bool isNotify) { (void)isNotify; }
    /// Samples my throw; it is sent unless it is only recorded.
    void Control(bool isOnlyRecord) { (void)isOnlyRecord; }
    void StopControl() {}
    void View() {}
};

}  // namespace bowling
