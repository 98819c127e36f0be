#include "data/AccountStatisticsManager.h"

#include "core/GameManager.h"

namespace bowling {

PhysicsSet AccountStatisticsManager::CurrentPhysics() const {
    const LaneTuning tuning = GameManager::Instance()->Rules().tuning;
    if (tuning == LaneTuning::TrickShot) return physicsTrickShot;
    if (tuning == LaneTuning::JackpotKing) return physicsJackpotking;
    if (tuning == LaneTuning::HundredPins) return physics100;
    PhysicsSet set = physics;
    if (tuning == LaneTuning::Challenge) set.pin.bounciness = PinBounciness_Challenge;
    return set;
}

}  // namespace bowling
