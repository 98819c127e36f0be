#pragma once

#include <string>

namespace bowling {

/// Throws on every kind of lane, as people do, and writes the file from which the house's people play. False if the alley fails.
bool RecordThrows(const std::string& file);

}  // namespace bowling
