// The player's account with the maker of the machine.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// No machine that the game runs on has such a sign-in yet.
class IOSLoginManager : public OVSingleton<IOSLoginManager> {
public:
    bool        isAppleLoginSupport = false;
    bool        ServerAppleuser     = false;  ///< the web API knows the account as such a person's
    bool        IsLoggedIn          = false;
    bool        CheckAppleLogin     = false;  ///< the player asked for the sign-in
    std::string AppleID, AppleName;

    void OkLogin();
    void CancelLogin();
};

}  // namespace bowling
