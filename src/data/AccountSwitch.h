// Which account plays on this device, and the ways to another one.
#pragma once

#include <cstdint>
#include <string>

namespace bowling {

/// Keeps the account's id. Whoever signs in to another network ties the account to himself, or goes over to the one that he
/// has already.
class AccountSwitch {
public:
    std::string UID;  ///< the only proof of who the player is: nobody else may see it

    /// What a manager forgets at each sign-out, also after a cut of the line: the next sign-in brings it again. Each stands with
    /// its manager, in no order: `static const AccountSwitch::AtLogout logout([] { … });`
    struct AtLogout {
        AtLogout(void (*forget)());
    };
    /// What the same player keeps over a cut of the line: it goes only when another account comes.
    struct AtChange {
        AtChange(void (*forget)());
    };

    /// Another account from now on: what a run remembers of the last one goes.
    void SetUID(const std::string& uid);
    /// Signs out; the title signs in with the other account.
    void ChangeAccount(const std::string& uid);
    void ResetAccount(const std::string& uid) { ChangeAccount(uid); }

    /// Take over a person's sign-in, which belongs to the account `uid`, as the web API said. True if that is this account.
    bool FacebookLogin(bool isSwitchAccount, const std::string& uid, const std::string& facebookID, const std::string& name,
                       int level, int64_t chip);
    bool AppleLogin(bool isSwitchAccount, const std::string& uid, const std::string& appleID, const std::string& name, int level,
                    int64_t chip);
    /// Ask the web API to tie the account to the person who signed in.
    void SwitchAccount();
    void SwitchAccountApple();

protected:
    void        Load();
    static void ForgetAtLogout();
};

}  // namespace bowling
