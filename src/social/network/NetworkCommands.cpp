// What scripts can say about the social network:
//
//     person 1002     signs the player in there as that one of res/people, from whom he has his name and his face
#include "data/AccountManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Preferences.h"
#include "engine/workshop/Script.h"
#include "social/network/FacebookManager.h"

namespace bowling {

namespace {

std::string BecomePerson(const std::vector<std::string>& words) {
    Preferences::Set("SocialNetwork/player", words.at(1));
    FacebookManager::Instance()->Login({}, true);
    const AccountManager& account = *AccountManager::Instance();
    return RunUntil([&] { return account.IsFacebookLogin() && account.IsFacebookProfileLoadComplete; }, 20) ? ""
                                                                                                          : "the network refuses";
}

const ScriptCommand commands[] = {{"person", BecomePerson}};

}  // namespace
}  // namespace bowling
