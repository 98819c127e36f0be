#pragma once

#include "core/define/Rewards.h"
#include "server/rooms/Room.h"

namespace bowling {

/// Pays for what a player does for the game, as the table of rewards has it: each so many times.
class Thanks final : public Room {
public:
    Thanks(House& house, Accounts& accounts);

private:
    void OnRated(Player& player);
    void OnConnected(Player& player, const std::string& person, const std::string& name);
    void OnFreePack(Player& player);
    void Pay(Player& player, CommonDefine::RewardType deed);

    Accounts& accounts;
};

}  // namespace bowling
