// Keys, addresses, ids and the store type: what differs between builds and operators, and never stands in the source.
// res/settings.txt names them all with their defaults; settings.txt in the folder that all players of the machine share comes on
// top and stays private.
#pragma once

#include <string>
#include <string_view>

namespace engine::Settings {

/// Empty or 0 means off. Any thread.
std::string Text(std::string_view key);
int         Number(std::string_view key);

/// False if the private settings can be neither read nor stored; the log tells why. Client and server would then have different
/// secrets and not understand each other: end here.
bool AreUsable();

/// For this run only: the command line and tests.
void Override(std::string_view key, std::string_view value);

}  // namespace engine::Settings
