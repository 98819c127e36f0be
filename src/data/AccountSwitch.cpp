#include "data/AccountSwitch.h"

#include "data/AccountLink.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/SubscribeManager.h"
#include "data/rankings/RankManager.h"
#include "engine/storage/Preferences.h"
#include "rewards/awards/AchievementUI.h"
#include "shop/frame/ShopManager.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/friends/FriendManager.h"
#include "social/gifts/GiftBoxManager.h"

namespace bowling {

constexpr const char* UIDKey = "atunity5";

void AccountSwitch::Load() { UID = Preferences::Get(UIDKey, ""); }

void AccountSwitch::SetUID(const std::string& uid) {
    UID = uid;
    AccountStatisticsManager::Instance()->ChangeAccount();
    SubscribeManager::Instance()->ChangeAccount();
    ShopManager::Instance()->ChangeAccount();
    FriendManager::Instance()->ChangeAccount();
    PlayWithFriendManager::Instance()->OfflineChallenger = {};
    GiftBoxManager::Instance()->ChangeAccount();
    RankManager::Instance()->ChangeAccount();
    if (AchievementUI* awards = AchievementUI::Existing()) awards->ChangeAccount();
    AccountManager::Instance()->ForgetIntroductions();
    Preferences::Set(UIDKey, UID);
}

void AccountSwitch::ChangeAccount(const std::string& uid) {
    AccountManager& account = *AccountManager::Instance();
    account.SetOldInstaller();
    SetUID(uid);
    account.Logout();
}

// ---- people of other networks

static FacebookLink& Facebook() {
    static FacebookLink link;
    return link;
}
static AppleLink& Apple() {
    static AppleLink link;
    return link;
}

void AccountSwitch::SwitchAccount() { Facebook().Ask(); }
void AccountSwitch::SwitchAccountApple() { Apple().Ask(); }
bool AccountSwitch::FacebookLogin(bool isSwitchAccount, const std::string& uid, const std::string& facebookID,
                                  const std::string& name, int level, int64_t chip) {
    return Facebook().Login(isSwitchAccount, uid, {facebookID, name}, level, chip);
}
bool AccountSwitch::AppleLogin(bool isSwitchAccount, const std::string& uid, const std::string& appleID, const std::string& name,
                               int level, int64_t chip) {
    return Apple().Login(isSwitchAccount, uid, {appleID, name}, level, chip);
}

}  // namespace bowling
