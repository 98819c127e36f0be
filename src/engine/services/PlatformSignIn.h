#pragma once

#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// The account of the machine's maker, to which a player can bind the game's.
class PlatformSignIn {
public:
    struct Identity {
        std::string userId, token, nonce;  ///< token and nonce are empty if the player gave up
    };
    enum class Outcome { SignedIn, Cancelled, Faulted };

    virtual ~PlatformSignIn() = default;
    static std::unique_ptr<PlatformSignIn> MakeStandIn();  ///< unsupported

    virtual bool IsSupported() const                 = 0;
    virtual void LogIn(Action<const Identity&> done) = 0;
    virtual void ForgetCallbacks()                   = 0;
    /// Has the identity confirmed; the text is the confirmed user's id.
    virtual void Confirm(const std::string& token, const std::string& nonce, Action<Outcome, const std::string&> done) = 0;
};

}  // namespace engine
