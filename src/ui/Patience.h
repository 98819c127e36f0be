// When something may come up by itself, and how much before the player can play on: one thing after a match, two after a sign-in,
// the rest another time. Whoever has something to say asks here first.
#pragma once

#include "core/CommonDefine.h"

namespace bowling::Patience {

/// A new level need not ask: it is always told at once, and then it is the one. Neither need a friend who waits for an answer.
/// A wish is for something of his: money, a rating, an invitation, a connection.
enum class Matter { Level, News, Wish };
using enum Matter;

/// He has gone there: a sign-in and each match renew what he bears.
void Follow(CommonDefine::Phase phase);
/// May it come up now?
bool Bears(Matter matter);
/// It has come up.
void Spend(Matter matter);
/// For what comes up at once if he bears it.
bool Take(Matter matter);

// ---- the moments for what is his in any case, and only waits: rewards, and the operator's news
/// He can read: no match is about to begin, no friend waits for his answer, no ball rolls, and nothing runs against the clock.
bool IsBetweenThrows();
/// The same, but in no match.
bool IsBetweenMatches();

}  // namespace bowling::Patience
