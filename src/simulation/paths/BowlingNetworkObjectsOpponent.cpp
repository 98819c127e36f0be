/*
 * Shows the rival's quick-fire throws through PathReceiver, with the ball taken from the
 * opponent's lane. Each View arms a flag, and the first pin path after it plays the rail's reset
 * animation once.
 */
#include "simulation/paths/BowlingNetworkObjectsOpponent.h"

#include "simulation/BowlingDefine.h"
#include "simulation/ball/BowlingBallOpponent.h"
#include "simulation/lane/BowlingRail.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(BowlingNetworkObjectsOpponent, PathReceiver)

BowlingNetworkObject* BowlingNetworkObjectsOpponent::Ball() const {
    const auto lane = Prefabs().bowlingBallOpponentCtr();
    return lane ? lane->ballNetworkObjectOpponent : nullptr;
}

void BowlingNetworkObjectsOpponent::Init() {
    FindObjects();
    Listen();
    PathLink::Instance().NotifyTrickShotBallPath = {};
    // Overwrites the global count that the player's own lane takes from the rules, so this Init
    // has to run second for the ten to stand.
    BowlingDefine::defaultPinCount               = 10;
    m_bFirstPinPath                              = true;
}

void BowlingNetworkObjectsOpponent::View() {
    m_bFirstPinPath = true;
    PathReceiver::View();
}

void BowlingNetworkObjectsOpponent::OnPinPath() {
    if (!std::exchange(m_bFirstPinPath, false)) return;
    if (const auto rail = Prefabs().bowlingRail()) rail->PlayPinResetAni();
}

}  // namespace bowling
