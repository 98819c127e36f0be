#pragma once

#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// Notices that reach the player while the game is away: the server's, by a token, and the game's own, by the clock.
class Notices {
public:
    struct Notice {
        int         seconds;  ///< from the call on
        std::string title, text;
        int         id;
    };
    Event<const std::string&> OnToken;

    virtual ~Notices() = default;
    static std::unique_ptr<Notices> MakeStandIn();  ///< keeps a list for the developer screen

    /// Asks for the token of this device; it may come much later, or never.
    virtual void                       Register()         = 0;
    virtual void                       Add(Notice notice) = 0;
    virtual void                       CancelAll()        = 0;
    virtual const std::vector<Notice>& Waiting() const    = 0;
};

}  // namespace engine
