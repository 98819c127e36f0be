#pragma once

namespace bowling {

/// With 20,000 players in the week: what a turn of the rankings takes and a cleared challenge, and how long the client needs to
/// open a list of a hundred.
int BenchRankings();

}  // namespace bowling
