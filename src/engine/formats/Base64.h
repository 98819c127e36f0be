#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string ToBase64(std::string_view bytes);
/// None if it is malformed. Line breaks are passed over; a blank counts as the + that a form turned into it.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace engine
