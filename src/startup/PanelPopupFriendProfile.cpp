/*
 * Ties PanelPopupFriendProfile, which keeps a raw pointer to a BowlingPlayer, to UIPopupPanel.
 */
#include "startup/PanelPopupFriendProfile.h"

#include "simulation/BowlingPlayer.h"

namespace bowling {

COMPONENT(PanelPopupFriendProfile, UIPopupPanel)

void PanelPopupFriendProfile::SetPlayer(BowlingPlayer* bowlingPlayer) { m_player = bowlingPlayer; }

}  // namespace bowling
