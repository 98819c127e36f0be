#pragma once

#include "core/define/Rewards.h"
#include "server/rooms/Room.h"

namespace bowling {

/// Pays for what a player does for the game, as the table of rewards has it: each so many times.
class Thanks final : public Room {
public:
    Thanks(House& house, Accounts& accounts);

    /// He is somebody of the social network from now on.
    std::function<void(Player&)> OnPerson = [](Player&) {};

    /// The one door for rewards that have a reason in Reward.txt, for every room: looks the row up, counts, gives and tells.
    static void Pay(Player& player, CommonDefine::RewardType deed, Player::Told told = Player::Told::Yes);

    void OnSignIn(Player& player) override;

private:
    static void PayConnected(Player& player, Player::Told told);

    void OnRated(Player& player);
    void OnConnected(Player& player, const std::string& person, const std::string& name);
    void OnFreePack(Player& player);
    void OnLiked(Player& player);
    void OnFed(Player& player);
    void OnBlog(Player& player);
    void OnBlogPost(Player& player, uint8_t);
    void OnOfferwall(Player& player, uint8_t provider);
    void OnOfferwallReward(Player& player, const std::string&, RewardType, int32_t, int32_t);
    void OnVideo(Player& player, int32_t type);
    void OnSequence(Player& player, uint8_t type);
    void OnCollect(Player& player, uint8_t type);

    Accounts& accounts;
};

}  // namespace bowling
