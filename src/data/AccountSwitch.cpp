/*
 * Holds the account's id, stores it in two places and tells other managers when to forget what
 * they know. Managers register callbacks through AtLogout and AtChange; ForgetAtLogout runs the
 * first list and SetUID the second. Sign-ins of other networks are handed on to one link object
 * for each network.
 */
#include "data/AccountSwitch.h"

#include "core/define/Preferences.h"
#include "data/AccountLink.h"
#include "data/AccountManager.h"
#include "engine/storage/Credentials.h"
#include "engine/storage/Preferences.h"

namespace bowling {

constexpr const char* UIDKey = "atunity5";

/// Who has lost his preferences has not lost his account, and is no newcomer.
void AccountSwitch::Load() {
    UID = Preferences::Get(UIDKey, "");
    if (!UID.empty()) return;
    UID = Credentials::Get(UIDKey);
    if (UID.empty()) return;
    Preferences::Set(CommonDefine::playerpref_NewInstaller, 0);
    Preferences::Set(CommonDefine::playerpref_ConnectCount, 1);
    Preferences::Set(UIDKey, UID);
}

// ---- what others hold of an account

using Forgetters = std::vector<void (*)()>;

// Built on first use: registrations are static objects in several files, whose order of
// construction is not fixed, so a plain global list might not exist yet.
static Forgetters& AtLogouts() {
    static Forgetters all;
    return all;
}
static Forgetters& AtChanges() {
    static Forgetters all;
    return all;
}
AccountSwitch::AtLogout::AtLogout(void (*forget)()) { AtLogouts().push_back(forget); }
AccountSwitch::AtChange::AtChange(void (*forget)()) { AtChanges().push_back(forget); }

// Each callback has its own try, so that one failure does not keep the rest from forgetting.
static void Run(const Forgetters& all) {
    for (const auto forget : all) {
        try {
            forget();
        } catch (const std::exception& error) { LogEscaped("forgetting an account", error); }  // the next player inherits no more
    }
}
void AccountSwitch::ForgetAtLogout() { Run(AtLogouts()); }

// ---- the account of this device

void AccountSwitch::SetUID(const std::string& uid) {
    // Set before the callbacks run, so they already find the new id; both stores follow, and Load
    // can restore it from either.
    UID = uid;
    Run(AtChanges());
    AccountManager::Instance()->ForgetIntroductions();
    Preferences::Set(UIDKey, UID);
    Credentials::Put(UIDKey, UID);
}

void AccountSwitch::ChangeAccount(const std::string& uid) {
    AccountManager& account = *AccountManager::Instance();
    account.SetOldInstaller();
    SetUID(uid);
    account.Logout();
}

// ---- people of other networks

static FacebookLink& Facebook() {
    // One object for the whole run, so Ask and a later Login work on the same link.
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
