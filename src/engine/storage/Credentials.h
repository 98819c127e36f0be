// Secrets of the player: sign-in tokens. Kept apart from the preferences, so that neither a reset nor a copy takes both.
#pragma once

#include <string>
#include <string_view>

namespace engine::Credentials {

void Put(std::string_view key, std::string_view secret);
/// Empty if there is none.
std::string Get(std::string_view key);
void        Erase(std::string_view key);
void        EraseAll();

}  // namespace engine::Credentials
