#include "data/AccountStatisticsManager.h"

#include "core/GameManager.h"

namespace bowling {

PhysicsSet AccountStatisticsManager::CurrentPhysics() const {
    const GameManager& game = *GameManager::Instance();
    if (game.IsTrickShot()) return physicsTrickShot;
    if (game.IsJackpotKing()) return physicsJackpotking;
    if (game.IsMatchingPin100()) return physics100;
    PhysicsSet set = physics;
    if (game.CurrentGameMode() == CommonDefine::GameMode::Single) set.pin.bounciness = PinBounciness_Challenge;
    return set;
}

}  // namespace bowling
