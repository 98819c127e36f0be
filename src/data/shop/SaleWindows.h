// When the shop's products are on sale.
#pragma once

#include "core/Countdown.h"
#include "data/Shown.h"
#include "engine/time/DateTime.h"

#include <map>

namespace bowling {

struct CashShopInfo;

/// Some products are always there, others for a time: until the server's or the table's date, or while the account is young.
/// The table's dates go by the device's clock, the bonus for buying again by the server's.
class SaleWindows {
public:
    /// Seconds from now, as the web API says.
    void ProductRemainTime(int id, double remainTime);
    bool IsInProductRemainTime(int id) const;
    /// False if no end is known. Zero or less is over.
    bool TryGetProductRemainTime(const CashShopInfo& info, engine::TimeSpan& ts) const;
    bool IsLimitTimeProduct(int id) const;

    Shown<bool>      NonPUSale = false;  ///< for players who never paid
    engine::DateTime RePurchaseBonusEndTime;
    bool             IsPurchaseBonusTime() const;
    bool             IsPurchaseBonus(int iItemId) const;

private:
    std::map<int, Countdown> m_ends;
};

}  // namespace bowling
