// What scripts can say about the social network:
//
//     person 1002     signs the player in there as that one of res/people, from whom he has his name and his face
//     friend 1005     is that one, and comes online now, as far as this client knows
//     town            the same for a list of friends, requests and gifts, to look at the screens without a server
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Preferences.h"
#include "engine/workshop/Script.h"
#include "net/game/OVNetwork.h"
#include "social/friends/FriendManager.h"
#include "social/gifts/GiftBoxManager.h"
#include "social/network/FacebookManager.h"

#include <algorithm>

namespace bowling {

namespace {

using CommonDefine::FriendType;

std::string BecomePerson(const std::vector<std::string>& words) {
    constexpr float LongestWait = 100;  // a busy machine answers late
    Preferences::Set("SocialNetwork/player", words.at(1));
    FacebookManager::Instance()->Login({}, true);
    const AccountManager& account = *AccountManager::Instance();
    if (!RunUntil([&] { return account.IsFacebookLogin() && account.IsFacebookProfileLoadComplete; }, LongestWait))
        return "the network refuses";
    // The server pays for it, and whoever counts chips wants that behind him.
    RunUntil([] { return !AccountRewardManager::Instance()->IsRewardPossible(CommonDefine::RewardType::FacebookLogin); },
             LongestWait);
    // Nor does he hear of a friend who comes online before the list of them is there.
    const auto isConnected = [](const FriendInfo& one) { return one.friendType == FriendType::FacebookFriend; };
    RunUntil([&] { return std::ranges::any_of(FriendManager::Instance()->FriendInfos(), isConnected); }, LongestWait);
    return {};
}

std::string MeetFriend(const std::vector<std::string>& words) {
    FriendManager& friends = *FriendManager::Instance();
    friends.AddFriend({.uid = words.at(1), .friendType = FriendType::FacebookFriend, .facebookId = words[1], .isAccept = true});
    return friends.ChangeFriendOnlineState(words[1], true, 100'000, 20), "";
}

std::string MeetTown(const std::vector<std::string>&) {
    Preferences::Set("SocialNetwork/player", "1001");
    Preferences::Set("SocialNetwork/isLoggedIn", 1);
    AccountManager::Instance()->FacebookID = "1001";
    FacebookManager& network               = *FacebookManager::Instance();
    network.Init({});
    if (!RunUntil([&] { return network.IsFriendListLoaded(); }, 10)) return "the network is silent";

    FriendManager& friends = *FriendManager::Instance();
    const DateTime now     = OVNetwork::Instance()->ServerTime();
    const auto     add     = [&](const char* id, const char* country, double hours, int wins, int losses, bool isAccept = true) {
        friends.AddFriend({.uid           = "00001" + std::string(id),
                                   .pid           = std::stoi(id),
                                   .friendType    = isAccept ? FriendType::FacebookFriend : FriendType::InGameFriend,
                                   .facebookId    = id,
                                   .countryCode   = country,
                                   .isAccept      = isAccept,
                                   .lastLoginTime = now - TimeSpan::FromHours(hours),
                                   .i32WinCnt     = wins,
                                   .i32LoseCnt    = losses,
                                   .isOnline      = hours == 0});
    };
    friends.ClearFriend();
    add("1002", "SE", 0, 12, 8);
    add("1003", "KR", 0, 3, 7);
    add("1011", "DE", 3, 5, 5);
    add("1009", "FR", 30, 0, 0);
    add("1007", "IT", 24 * 20, 1, 0);
    add("2013", "NG", 1, 0, 0, false);
    friends.UpdateFriendComplete();

    const auto gift = [&](int64_t index, const char* from, RewardType type, int item, int count, const char* text,
                          double hours = 0, bool isRequest = false) {
        return CGiftBoxInfo{index, {from}, isRequest, type, item, count, text, hours > 0, now + TimeSpan::FromHours(hours)};
    };
    GiftBoxManager::Instance()->UpdateGiftBoxInfo(
        {gift(1, "000011002", RewardType::Stamina, 0, 1, "GiftText_Heart", 51.5),
         gift(2, "000011003", RewardType::Stamina, 0, 1, "GiftText_AskHeart", 5.2, true),
         gift(3, "000011009", RewardType::Chip, 0, 300, "GiftText_Chip", 167.5),
         gift(4, "", RewardType::Ball, 1003, 1, "GiftText_House"), gift(5, "", RewardType::Pin, 2009, 1, "GiftText_House"),
         gift(6, "", RewardType::Cash, 0, 5, "GiftText_House"), gift(7, "", RewardType::None, 100, 2, "GiftText_House")},
        {{{"000011011"}, RewardType::Stamina, now + TimeSpan::FromHours(9)},
         {{"000011011"}, RewardType::Chip, now + TimeSpan::FromHours(9)}},
        {{{"000011009"}, RewardType::Stamina, now + TimeSpan::FromHours(9)}});
    return FriendManager::ListChanged(), "";
}

const ScriptCommand commands[] = {{"person", BecomePerson}, {"friend", MeetFriend}, {"town", MeetTown}};

}  // namespace
}  // namespace bowling
