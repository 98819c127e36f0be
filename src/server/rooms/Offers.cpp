/*
 * Works out which shop offers run at a given time. A weekly plan from a table and the offers begun
 * by Start meet in Between, which turns them into dated entries. Known adds the beginners' offers
 * for one player, while Counts checks a single product.
 */
#include "server/rooms/Offers.h"

#include "core/Table.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/time/WallClock.h"
#include "server/rooms/Records.h"

namespace bowling {

using engine::TimeSpan;
using engine::WallClock::UtcNow;

constexpr int DaysAWeek = 7;

Offers::Offers()
    : week(ReadTable<Plan>(
          "New_RefShopOffer.xts",
          {{"ProductType", &Plan::type}, {"DayOfWeek", &Plan::day}, {"StartHour", &Plan::hour}, {"Hours", &Plan::hours}})) {}

std::vector<CCashShopEventInfo> Offers::Between(DateTime from, DateTime to) const {
    std::vector<CCashShopEventInfo> known;
    for (const auto& offer : extra)
        if (offer.dtEndTime > from && offer.dtStartTime <= to) known.push_back(offer);
    const DateTime sunday = from.Date() - TimeSpan(from.DayOfWeek(), 0, 0, 0);
    // An offer may reach over the week's edge: on Sunday at 1:00, one begun on Saturday at 20:00
    // for 8 hours is found only through the week before. The week after serves a span that ends in
    // it.
    for (const int weeks : {-1, 0, 1})
        for (const auto& plan : week) {
            const DateTime start = sunday + TimeSpan(weeks * DaysAWeek + plan->day, plan->hour, 0, 0);
            const DateTime end   = start + TimeSpan(0, plan->hours, 0, 0);
            // One that ends exactly at the beginning of the span is out, one that starts exactly
            // at its end is in.
            if (end <= from || start > to) continue;
            for (const auto& product : ShopInfoManager::Instance()->GetCashShopInfos(CommonDefine::ProductType(plan->type)))
                if (product->isDisplay) known.push_back({product->id, start, end});
        }
    // A page takes its time from the first offer that it finds.
    std::ranges::stable_sort(known, {}, &CCashShopEventInfo::dtStartTime);
    return known;
}

std::vector<CCashShopEventInfo> Offers::Known(int64_t registered) const {
    using namespace CommonDefine;
    // Looks a day ahead, so offers still to come are listed too.
    std::vector<CCashShopEventInfo> known = Between(UtcNow(), UtcNow() + TimeSpan(1, 0, 0, 0));
    for (const auto& product : ShopInfoManager::Instance()->GetCashShopInfos(ProductType::Special)) {
        // This time runs from the player's own registration: with a period of 3600, whoever
        // registered at 12:00 has it until 13:00.
        const DateTime end = TimeOf(registered) + TimeSpan::FromSeconds(product->activePeriod);
        if (product->shopSalesPolicy == ShopSalesPolicy::BeginnerLimitTime && product->isDisplay && end > UtcNow())
            known.push_back({product->id, TimeOf(registered), end});
    }
    return known;
}

bool Offers::Counts(int product) const {
    // Leaves a minute's grace: an offer that ended at 18:00:00 still counts at 18:00:40.
    const auto known = Between(UtcNow() - TimeSpan(0, 0, 1, 0), UtcNow());
    return std::ranges::find(known, product, &CCashShopEventInfo::i32ProductID) != known.end();
}

void Offers::Start(int product, int seconds) {
    // Starting again replaces the old entry and adds no time: 600 seconds begun at 12:00 and again
    // at 12:05 end at 12:15.
    std::erase_if(extra, [=](const auto& offer) { return offer.i32ProductID == product; });
    constexpr double Behind = 10;  // seconds that a client's idea of our clock may lag: he must not find it still to come
    extra.push_back({product, UtcNow() - TimeSpan::FromSeconds(Behind), UtcNow() + TimeSpan::FromSeconds(seconds)});
}

}  // namespace bowling
