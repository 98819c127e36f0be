// The account, as it comes with the sign-in, on its way into the game's data.
#pragma once

#include "protocol/Records.h"

#include <vector>

namespace bowling {

void CopyActor(const CActorInfo& actor, const std::vector<CAchievementInProgress>& listAchievementInProgress);
/// All else that belongs to the player. Things that he holds already stay.
void CopyExtras(const CActorInfo_Extra& extra);

}  // namespace bowling
