// What others and the player himself are told about a player.
#pragma once

#include "core/CommonDefine.h"
#include "protocol/AccountRecords.h"
#include "protocol/EquipRecords.h"
#include "server/rooms/Players.h"

namespace bowling {

/// The two halves of the account, for its owner.
CActorInfo       ActorInfoOf(const Player& player);
CActorInfo_Extra ActorExtraOf(const Player& player);

/// What `receiver` sees of an opponent.
CActorInfo_Opponent                OpponentInfoOf(const Players& players, const Player& receiver, const Player& player);
std::vector<CGameRecordForProfile> GameRecordsOf(const Player& player);
/// Ids of achievements that he has.
std::vector<int32_t> AchievementsOf(const Player& player);

/// What he uses: a ball, pins, a lane; 0 for no alley of his own.
int                WornOf(const Player& player, CommonDefine::EquipTitleType type);
CEquipBallInfo     BallOf(const Player& player);
CEquipPinInfo      PinsOf(const Player& player);
CEquipLaneInfo     LaneOf(const Player& player);
CEquipInteriorInfo AlleyOf(const Player& player);

/// Unix seconds as the server sends them, in UTC.
DateTime TimeOf(int64_t seconds);

}  // namespace bowling
