// How much may come up by itself before the player can play on: one thing after a match, two after a sign-in, the rest another
// time. Whoever has something to say asks here first.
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

}  // namespace bowling::Patience
