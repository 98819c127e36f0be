// Keys, addresses, ids and the store type: what differs between builds and operators, and never stands in the source.
// res/settings.txt names them all with their defaults; settings.txt in the data folder comes on top and stays private.
#pragma once

#include <string>
#include <string_view>

namespace engine::Settings {

/// Empty or 0 means off. Any thread.
std::string Text(std::string_view key);
int         Number(std::string_view key);

/// For this run only: the command line and tests.
void Override(std::string_view key, std::string_view value);

}  // namespace engine::Settings
