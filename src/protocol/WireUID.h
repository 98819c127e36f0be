#pragma once

#include <compare>
#include <string>

namespace bowling {

/// How a message names another player. An account id is a password, and no text becomes a WireUID by itself: the server
/// decides in one place what the receiver may see.
struct WireUID {
    std::string text;

    auto operator<=>(const WireUID&) const = default;
};

}  // namespace bowling
