// What the web API says when it lets a player in: his account, and a good part of the game's settings.
#pragma once

#include "engine/formats/Json.h"

#include <optional>

namespace bowling {

/// Where the game server is.
struct GameServerAddress {
    std::string ip;
    int         port = 0;
};

/// Brings each value to the manager that keeps it. None, and nothing changed, if the reply lacks something: then the sign-in has
/// failed.
std::optional<GameServerAddress> ApplyWebSignIn(const engine::Json& reply, bool isNewUser);

/// The same reply for somebody who is in already and has played past midnight: it brings what is new each day, and nothing else.
/// False if it is still the same day.
bool ApplyNewDay(const engine::Json& reply);

}  // namespace bowling
