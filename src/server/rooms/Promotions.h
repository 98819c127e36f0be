#pragma once

#include "server/rooms/Players.h"

namespace bowling {

/// What the lobby advertises: for each day of the week a thing, a package, an offer or a page.
class Promotions {
public:
    Promotions();

    /// Today's event as the web sign-in names it; if he has that thing already, the next one of the week. Null for newcomers, and
    /// for who has everything.
    Json EventFor(const Player& player) const;

private:
    struct Event {
        int         day = 0, type = 0, id = 0, button = 0;  // 0 is Sunday; an EPOPUP_TYPE and a ButtonType of the client
        std::string picture;
    };
    static bool IsOfUse(const Event& event, const Player& player, bool isToday);

    std::vector<std::shared_ptr<Event>> week;
};

}  // namespace bowling
