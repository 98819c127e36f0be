#pragma once

#include "server/friends/Friends.h"

namespace bowling {

/// Finds players and the house's people by their game ids, or by how their names begin.
class PlayerSearch final : public Room {
public:
    PlayerSearch(House& house, Accounts& accounts);

private:
    void OnSearch(Player& player, const std::string& text);

    Accounts& accounts;
};

}  // namespace bowling
