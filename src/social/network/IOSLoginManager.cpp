/*
 * Leads a platform sign-in through confirmation to a change of account. ButtonPress asks, OnLogin
 * stores the identity and sends it for confirmation, and OnConfirmed hands over to AccountManager,
 * while a failure at either step goes to CancelLogin. OkLogin and CancelLogin both drop the
 * platform's callbacks and have AccountManager check the account again.
 */
#include "social/network/IOSLoginManager.h"

#include "data/AccountManager.h"
#include "engine/storage/Credentials.h"
#include "engine/storage/Preferences.h"

namespace bowling {

constexpr const char *UserKey = "playerprefs_user_id", *TokenKey = "playerprefs_token_id", *NonceKey = "playerprefs_nonce";

static PlatformSignIn& Platform() { return Service<PlatformSignIn>(); }

static const AccountSwitch::AtLogout logout([] { IOSLoginManager::Instance()->Logout(); });

bool IOSLoginManager::isAppleLoginSupport() const { return Platform().IsSupported(); }
void IOSLoginManager::ButtonPress() { Platform().LogIn(Bind<&IOSLoginManager::OnLogin>(this)); }

void IOSLoginManager::OnLogin(const PlatformSignIn::Identity& identity) {
    AppleID = identity.userId;
    // Confirm takes both token and nonce, so without either the attempt ends before anything is
    // stored.
    if (identity.token.empty() || identity.nonce.empty()) return CancelLogin();
    Preferences::Set(UserKey, identity.userId);
    Credentials::Put(TokenKey, identity.token);
    Credentials::Put(NonceKey, identity.nonce);
    Platform().Confirm(identity.token, identity.nonce, Bind<&IOSLoginManager::OnConfirmed>(this));
}

void IOSLoginManager::OnConfirmed(PlatformSignIn::Outcome outcome) {
    if (outcome != PlatformSignIn::Outcome::SignedIn) return CancelLogin();
    // A confirmed sign-in without a user id still ends as a cancelled one.
    CheckAppleLogin = !AppleID.empty();
    CheckAppleLogin ? AccountManager::Instance()->SwitchAccountApple() : CancelLogin();
}

void IOSLoginManager::OkLogin() {
    Platform().ForgetCallbacks();
    IsLoggedIn = true;
    AccountManager::Instance()->AppleAccountCheck();
}
void IOSLoginManager::CancelLogin() {
    Platform().ForgetCallbacks();
    IsLoggedIn                        = false;
    AccountManager::Instance()->IOSID = "";
    AccountManager::Instance()->AppleAccountCheck();
}

void IOSLoginManager::ServerLogined(bool isHis) {
    // Read from the preferences that OnLogin wrote, so the id is there after a restart too, when
    // AppleID is still empty.
    const std::string person = Preferences::Get(UserKey, "");
    ServerAppleuser          = isHis;
    if (isHis && !person.empty()) AccountManager::Instance()->IOSID = person;
}

}  // namespace bowling
