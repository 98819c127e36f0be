#pragma once

#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// A page of other firms' offers that pay in the game's money. The server credits them.
class OfferWall {
public:
    Event<bool> OnConnected;  ///< did it work?
    /// Each with the placement's name.
    Event<const std::string&> OnRequested, OnRequestFailed, OnReady, OnShown, OnDismissed;

    virtual ~OfferWall() = default;
    static std::unique_ptr<OfferWall> MakeStandIn();  ///< connects, but has nothing to offer

    virtual void Connect()                                      = 0;
    virtual bool IsConnected() const                            = 0;
    virtual void SetUserId(const std::string& id)               = 0;
    virtual void Request(const std::string& placement)          = 0;
    virtual bool HasContent(const std::string& placement) const = 0;
    virtual void Show(const std::string& placement)             = 0;
};

}  // namespace engine
