/*
 * Compares the simulation's pin states with the last copy and touches the covers only on a change.
 */
#include "match/top/PanelPinInfo.h"

#include "simulation/BowlingGameSystem.h"

namespace bowling {

COMPONENT(PanelPinInfo, Component)

void PanelPinInfo::Step() {
    const std::vector<bool>& standing = BowlingGameSystem::Instance()->PinStates();
    if (standing == m_lastPinState) return;
    m_lastPinState = standing;
    // The shorter list sets the bound, so the sizes may differ.
    for (size_t i = 0; i < std::min(standing.size(), pinCovers.size()); ++i) pinCovers[i]->SetActive(standing[i]);
}

}  // namespace bowling
