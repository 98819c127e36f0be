// What scripts can say about the social network:
//
//     person 1002     signs the player in there as that one of res/people, from whom he has his name and his face
//     friend 1005     is that one, and comes online now, as far as this client knows
#include "data/AccountManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Preferences.h"
#include "engine/workshop/Script.h"
#include "social/friends/FriendManager.h"
#include "social/network/FacebookManager.h"

namespace bowling {

namespace {

std::string BecomePerson(const std::vector<std::string>& words) {
    Preferences::Set("SocialNetwork/player", words.at(1));
    FacebookManager::Instance()->Login({}, true);
    const AccountManager& account = *AccountManager::Instance();
    return RunUntil([&] { return account.IsFacebookLogin() && account.IsFacebookProfileLoadComplete; }, 20)
               ? ""
               : "the network refuses";
}

std::string MeetFriend(const std::vector<std::string>& words) {
    FriendManager& friends = *FriendManager::Instance();
    friends.AddFriend(
        {.UID = words.at(1), .friendType = CommonDefine::FriendType::FacebookFriend, .FacebookUID = words[1], .IsAccept = true});
    return friends.ChangeFriendOnlineState(words[1], true, 100'000, 20), "";
}

const ScriptCommand commands[] = {{"person", BecomePerson}, {"friend", MeetFriend}};

}  // namespace
}  // namespace bowling
