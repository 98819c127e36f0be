#include "startup/profile/PanelPopupFriendProfile.h"

#include "simulation/score/BowlingPlayer.h"

namespace bowling {

COMPONENT(PanelPopupFriendProfile, UIPopupPanel)

void PanelPopupFriendProfile::SetPlayer(BowlingPlayer* bowlingPlayer) { m_player = bowlingPlayer; }

}  // namespace bowling
