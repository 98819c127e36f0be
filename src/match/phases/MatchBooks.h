// What a match against somebody counts for, beside its chips.
#pragma once

namespace bowling::MatchBooks {

/// A game that is never ended counts as lost: the next sign-in finds it.
void Begin();
/// For statistics and achievements, when the phase is left.
void End();

}  // namespace bowling::MatchBooks
