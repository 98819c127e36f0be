#pragma once

#include "protocol/MinigameRecords.h"

#include <memory>
#include <vector>

namespace bowling {

/// The store's timed offers: those of the week's plan, those of an account's first days, and those that somebody started by hand.
class Offers {
public:
    Offers();

    /// What runs now, and what begins within a day, for an account that was made at that Unix time.
    std::vector<CCashShopEventInfo> Known(int64_t registered) const;
    /// Does who pays now get what the offer promises? It has ended less than a minute ago at most: he pressed in time.
    bool Counts(int product) const;
    void Start(int product, int seconds);

private:
    std::vector<CCashShopEventInfo> Between(DateTime from, DateTime to) const;

    struct Plan {
        int type = 0, day = 0, hour = 0, hours = 0;
    };
    std::vector<std::shared_ptr<Plan>> week;
    std::vector<CCashShopEventInfo>    extra;
};

}  // namespace bowling
