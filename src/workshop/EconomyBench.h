#pragma once

namespace bowling {

/// `--bench economy`: lets players who win 40, 50 and 60 % of ten games a day live for 60 days by the tables, and prints a
/// line of JSON for each kind: the day on which they first play in each hall, and their levels, chips and balls on the way.
int BenchEconomy();

}  // namespace bowling
