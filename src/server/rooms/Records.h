// What others and the player himself are told about a player.
#pragma once

#include "core/define/Shop.h"
#include "protocol/AccountRecords.h"
#include "protocol/EquipRecords.h"
#include "server/rooms/Players.h"

namespace bowling {

/// The two halves of the account, for its owner.
CActorInfo       ActorInfoOf(const Player& player);
CActorInfo_Extra ActorExtraOf(const Player& player);

/// All that an opponent's screens show of a player.
struct Profile {
    CActorInfo_Opponent                info;
    CEquipBallInfo                     ball;
    CEquipPinInfo                      pins;
    CEquipLaneInfo                     lane;
    CEquipInteriorInfo                 alley;
    std::vector<int32_t>               achievements;
    std::vector<CGameRecordForProfile> records;
    bool                               isVip = false;
};
Profile ProfileOf(const Players& players, const Player& receiver, const Player& player);

/// Of the club; others see it beside his name.
bool IsClubMember(const Player& player);

std::vector<CGameRecordForProfile> GameRecordsOf(const Player& player);
/// Ids of the achievements that he has, the newest first.
std::vector<int32_t> AchievementsOf(const Player& player);

/// Until all that is counted by the day begins anew.
int32_t SecondsToMidnight();

/// How often he has had a reward; of those that are counted by the day, how often today.
int RewardCountOf(const Player& player, CommonDefine::RewardType reason);

/// How far he is today in a sequence of rewards, and how many seconds remain until it begins anew.
struct SequenceState {
    int     steps = 0;
    int32_t wait  = 0;
};
SequenceState SequenceOf(const Player& player, CommonDefine::PeriodicRewardType type);

/// What he uses: a ball, pins, a lane; 0 for no alley of his own.
int                WornOf(const Player& player, CommonDefine::EquipTitleType type);
CEquipBallInfo     BallOf(const Player& player);
CEquipPinInfo      PinsOf(const Player& player);
CEquipLaneInfo     LaneOf(const Player& player);
CEquipInteriorInfo AlleyOf(const Player& player);

/// When his next spin of the slot machine is free. Never farther off than one wait, should a clock have been wrong.
int64_t NextFreeSpin(const Player& player);

/// Unix seconds as the server sends them, in UTC.
DateTime TimeOf(int64_t seconds);

}  // namespace bowling
