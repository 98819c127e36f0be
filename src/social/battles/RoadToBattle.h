#pragma once

#include "core/CommonDefine.h"
#include "social/battles/PlayWithFriendManager.h"

namespace bowling {

/// Leads from somebody in a list into the lobby, where the player chooses a hall and then asks him. The mode says where the lobby
/// goes after that battle.
void ChallengeFromList(PlayWithFriendManager::OpponentInfo opponent, CommonDefine::UIMode mode);
/// Only the lobby leads there: in a game it would change the mode under the ball.
bool CanChallengeFromList();

}  // namespace bowling
