// The player's account with the maker of the machine.
#pragma once

#include "core/SceneComponent.h"
#include "engine/services/PlatformSignIn.h"

namespace bowling {

/// Signs the player in there and has that confirmed; then the account is tied to him, or he goes over to the one that he has.
class IOSLoginManager : public OVSingleton<IOSLoginManager> {
public:
    bool isAppleLoginSupport() const;
    /// Asks the player to sign in.
    void ButtonPress();

    bool        ServerAppleuser = false;  ///< the web API knows the account as such a person's
    bool        IsLoggedIn      = false;
    bool        CheckAppleLogin = false;  ///< the player asked for the sign-in
    std::string AppleID, AppleName;

    /// How the change of accounts has ended.
    void OkLogin();
    void CancelLogin();
    /// The next account on this machine may be tied to the same person, or led to the one that he has.
    void Logout() { IsLoggedIn = CheckAppleLogin = false; }
    /// The web API has let the account in, and says whether it belongs to such a person. Whoever has signed in on this machine is
    /// not asked again.
    void ServerLogined(bool isHis);

private:
    void OnLogin(const PlatformSignIn::Identity& identity);
    void OnConfirmed(PlatformSignIn::Outcome outcome);
};

}  // namespace bowling
