#include "social/network/IOSLoginManager.h"

#include "data/AccountManager.h"

namespace bowling {

void IOSLoginManager::OkLogin() {
    IsLoggedIn = true;
    AccountManager::Instance()->AppleAccountCheck();
}
void IOSLoginManager::CancelLogin() {
    IsLoggedIn                        = false;
    AccountManager::Instance()->IOSID = "";
    AccountManager::Instance()->AppleAccountCheck();
}

}  // namespace bowling
