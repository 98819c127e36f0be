#pragma once

namespace bowling {

/// Two players on one server for so many minutes, while others come and go. Server and games are killed now and then, and lines
/// are cut, by that seed. 0 if in the end everybody has what he was told.
int SpendAnHour(unsigned seed, double minutes);

}  // namespace bowling
