// Small values that the game keeps on this machine. Truth values are stored as 0 and 1, 64-bit numbers as decimal text.
#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine::Preferences {

/// The fallback if the key is absent or holds a value of the other kind.
int32_t     Get(std::string_view key, int32_t fallback);
std::string Get(std::string_view key, std::string_view fallback);

/// Stored at once.
void Set(std::string_view key, int32_t value);
void Set(std::string_view key, std::string_view value);
template <std::integral T>
requires(sizeof(T) > sizeof(int32_t)) void Set(std::string_view key,
                                               T                value) = delete;  // would lose its upper half: store it as text

void Erase(std::string_view key);
void EraseAll();

}  // namespace engine::Preferences
