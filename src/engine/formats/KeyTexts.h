// The plain form of settings and texts: `Key = Text`, one a line.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// Blanks around key and text fall away, \n in a text stands for a line break and \\ for a backslash. Lines that begin
/// with # or hold no = are passed over.
std::vector<std::pair<std::string, std::string>> ReadKeyTexts(std::string_view lines);

}  // namespace engine
