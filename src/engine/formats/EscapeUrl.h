#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A text as part of an address: all but letters, digits and -._~ becomes %XX.
std::string EscapeUrl(std::string_view text);

}  // namespace engine
