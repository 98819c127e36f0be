// How much may come up by itself before the player can play on: two things, the rest another time.
#pragma once

namespace bowling::Patience {

/// He has done something himself: played, or gone elsewhere.
void Renew();
/// Something has come up that he did not ask for.
void Spend();

/// May something more come up?
bool IsLeft();
/// Nothing has come up yet: only then is it time for what wants his money. The better things of the lobby are still to come.
bool IsWhole();

}  // namespace bowling::Patience
