/*
 * Tells whether a product is on sale now and how long it stays so. Ends sent by the server run as
 * countdowns kept by product id, while other ends are worked out from the product's table row and
 * the account's age. IsInProductRemainTime takes the time from TryGetProductRemainTime and then
 * judges it by the sales policy, and the bonus for buying again has its own end, apart from these.
 */
#include "data/shop/SaleWindows.h"

#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/time/WallClock.h"
#include "net/game/OVNetwork.h"

namespace bowling {

using Policy = CommonDefine::ShopSalesPolicy;

// A later call for the same product replaces its countdown.
void SaleWindows::ProductRemainTime(int id, double remainTime) { m_ends[id] = Countdown(remainTime); }

bool SaleWindows::TryGetProductRemainTime(const CashShopInfo& info, TimeSpan& ts) const {
    const auto end = m_ends.find(info.id);
    switch (info.shopSalesPolicy) {
        case Policy::BeginnerLimitTime:
            // With an activePeriod of 86400 and an account 72000 seconds old, 14400 seconds are
            // left; an older account makes this negative.
            ts = TimeSpan::FromSeconds(info.activePeriod) - AccountManager::Instance()->LifeTime();
            return true;
        case Policy::NonPULimit: ts = info.SaleEndDate - WallClock::Now(); return true;
        default: ts = end == m_ends.end() ? TimeSpan() : end->second.Left(); return end != m_ends.end();
    }
}

bool SaleWindows::IsInProductRemainTime(int id) const {
    const auto info = ShopInfoManager::Instance()->GetCashShopInfo(id);
    if (!info) return false;
    TimeSpan left;
    // The returned bool is not needed here: a product without a known end counts as on sale, as
    // the last line of this method decides.
    TryGetProductRemainTime(*info, left);
    if (info->shopSalesPolicy == Policy::Always) return true;
    if (info->shopSalesPolicy == Policy::BeginnerLimitTime) return left > TimeSpan();
    // This policy can have two ends. The table's date must be at least a second away, and a
    // countdown from the server, if there is one, must also still run.
    if (info->shopSalesPolicy == Policy::NonPULimit && left < TimeSpan::FromSeconds(1)) return false;
    const auto end = m_ends.find(id);
    return end == m_ends.end() || !end->second.IsOver();
}

bool SaleWindows::IsLimitTimeProduct(int id) const {
    const auto info = ShopInfoManager::Instance()->GetCashShopInfo(id);
    return info && info->shopSalesPolicy != Policy::Always;
}

bool SaleWindows::IsPurchaseBonusTime() const { return OVNetwork::Instance()->ServerTime() < RePurchaseBonusEndTime; }
bool SaleWindows::IsPurchaseBonus(int iItemId) const {
    const auto info = ShopInfoManager::Instance()->GetCashShopInfo(iItemId);
    return info && info->isRepurchaseBonus && IsPurchaseBonusTime();
}

}  // namespace bowling
