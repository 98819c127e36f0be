/*
 * Passes the popup's sign-in operation on to IOSLoginManager::ButtonPress and keeps no state
 * itself.
 */
#include "social/network/PanelPopupAppleLogin.h"

#include "social/network/IOSLoginManager.h"

namespace bowling {

COMPONENT(PanelPopupAppleLogin, UIPopupPanel)

void PanelPopupAppleLogin::OnAppleLogin() { IOSLoginManager::Instance()->ButtonPress(); }

}  // namespace bowling
