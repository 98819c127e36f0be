#pragma once

#include "server/friends/Friends.h"

namespace bowling {

/// Pays connected players for calling people of the town to the game: those who have not got it, and friends who sleep.
class Invitations final : public Room {
public:
    Invitations(House& house, Friends& friends);

private:
    void OnInvite(Player& player, const std::vector<std::string>& people);
    void OnWake(Player& player, const std::string& person);

    Friends& friends;
};

}  // namespace bowling
