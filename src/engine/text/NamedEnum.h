// Enumerations that know their members: templates, scripts and messages use them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// NAMED_ENUM(Axis, Horizontal, Vertical)
#define NAMED_ENUM(Name, ...)                  \
    enum class Name : int32_t { __VA_ARGS__ }; \
    constexpr std::string_view EnumNames(Name) { return #__VA_ARGS__; }

namespace engine {

/// The number behind a name in a list like "None = -1, Left, Right". Numbers stand for themselves.
bool ReadEnum(std::string_view text, std::string_view names, int& value);
/// The name behind a number in such a list; empty if none stands for it.
std::string_view FindEnumName(std::string_view names, int value);

template <class Enum>
bool IsMember(Enum value) {
    return !FindEnumName(EnumNames(value), static_cast<int>(value)).empty();
}
/// The member's name, or the number as text if there is none.
template <class Enum>
std::string NameOf(Enum value) {
    const std::string_view name = FindEnumName(EnumNames(value), static_cast<int>(value));
    return name.empty() ? std::to_string(static_cast<int>(value)) : std::string(name);
}

}  // namespace engine
