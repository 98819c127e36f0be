#pragma once

#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// The shop where players pay with real money.
class Store {
public:
    struct Purchase {
        std::string account;
        int64_t     extra = 0;  ///< whatever the offer wants to be told again
        int32_t     row   = 0;  ///< the game's own number of the product
        std::string productId;
    };
    static constexpr int Cancelled = -99999;
    static constexpr int Late      = -99998;  ///< no answer in time; what was paid is completed by Restore

    /// Success, the store's answer and a result code; the product stands in `current`.
    Event<bool, const std::string&, int> OnCompleted;

    virtual ~Store() = default;
    /// Sells everything for nothing; told to fail, the player cancels.
    static std::unique_ptr<Store> MakeStandIn();

    virtual void SetProducts(std::vector<std::string> productIds) = 0;
    virtual void Buy(const Purchase& purchase)                    = 0;
    /// Completes once more what was bought to keep, with `isRestoring` set.
    virtual void Restore() = 0;
    /// The price as the player's country writes it; empty if unknown.
    virtual std::string PriceOf(const std::string& productId) const = 0;

    /// The purchase under way or last completed; cleared by whoever has dealt with it.
    Purchase current;
    bool     isRestoring = false;
};

}  // namespace engine
