/*
 * Keeps the orders in one JSON file in the data folder and nothing in memory between calls. All
 * reads the whole file; Add and Close each read it, change the list and hand it to Write, which
 * trims old entries and replaces the file. So what All leaves out is also gone after the next
 * change.
 */
#include "shop/store/OrderBook.h"

#include "engine/formats/Json.h"
#include "engine/log/Log.h"
#include "engine/storage/Files.h"

#include <algorithm>

namespace bowling::OrderBook {

using engine::Json;

constexpr size_t MostClosed = 500;  // kept for whoever asks after them

static std::string Path() { return engine::Files::DataFolder() + "/orders.json"; }

std::vector<Order> All() {
    const Json         book = Json::Parse(engine::Files::Read(Path()).value_or("")).value_or(Json());
    std::vector<Order> orders;
    // An entry whose state number is no OrderState is skipped.
    for (const Json& one : book.Items())
        if (const int state = one["state"].To<int>(); engine::IsMember(OrderState(state)))
            orders.push_back({one["number"].Text(), one["player"].Text(), one["product"].To<int>(), one["extra"].To<int64_t>(),
                              OrderState(state)});
    return orders;
}

static bool Write(std::vector<Order> orders) {
    // Open orders don't count towards the limit and are not dropped.
    size_t closed =
        static_cast<size_t>(std::ranges::count_if(orders, [](const Order& one) { return one.state != OrderState::Open; }));
    // Drops the oldest closed orders first, as Add appends at the end. With 502 closed, the first
    // two go while the count falls to 500; then the test fails and the rest stay.
    std::erase_if(orders, [&](const Order& one) { return one.state != OrderState::Open && closed > MostClosed && closed--; });
    Json book(Json::List{});
    for (const Order& one : orders)
        book.Add(Json()
                     .Set("number", one.number)
                     .Set("player", one.player)
                     .Set("product", one.product)
                     .Set("extra", one.extra)
                     .Set("state", static_cast<int>(one.state)));
    return engine::Files::WriteAtomic(Path(), book.Write(), engine::Files::Care::SurvivesPowerCut);
}

bool Add(const Order& order) {
    auto orders = All();
    orders.push_back(order);
    return Write(std::move(orders));
}

// A number that isn't in the book changes no order, though the file is still written.
void Close(const std::string& number, OrderState state) {
    auto orders = All();
    for (Order& one : orders)
        if (one.number == number) one.state = state;
    if (!Write(std::move(orders))) engine::LogWarning("an order could not be closed; it will be reported once more");
}

}  // namespace bowling::OrderBook
