#include "ui/Patience.h"

#include "core/PhaseManager.h"
#include "data/AccountStatisticsManager.h"

namespace bowling {

using CommonDefine::Phase;

static constexpr int AfterSignIn = 2, AfterMatch = 1;
/// A newcomer has had so many matches. Of those, so many bring nothing but levels behind one that has brought something else.
static constexpr int NewcomersMatches = 10, NewcomersRest = 3;
static constexpr int MatchesBeforeWishes = 5;

static int  left    = AfterSignIn;
static int  rest    = 0;                       // matches of a newcomer that will bring nothing but levels
static bool isAsked = true, wasAsked = false;  // has there been a wish since the last match, and after the one before?

static int MatchCount() { return AccountStatisticsManager::Instance()->PlayCount(); }

void Patience::Follow(Phase phase) {
    if (phase == Phase::Title) {
        left     = AfterSignIn;
        rest     = 0;
        isAsked  = true;  // perhaps: nobody knows what the last match before this sign-in has brought
        wasAsked = false;
    } else if (PhaseManager::IsInGamePhase(phase, true, true, false)) {
        const bool isResting = rest > 0 && MatchCount() < NewcomersMatches;
        left                 = isResting ? 0 : AfterMatch;
        rest                 = std::max(0, rest - 1);
        wasAsked             = std::exchange(isAsked, false);
    }
}

bool Patience::Bears(Matter matter) {
    if (matter == Matter::Level) return true;
    return left > 0 && (matter == Matter::News || (!wasAsked && MatchCount() >= MatchesBeforeWishes));
}

void Patience::Spend(Matter matter) {
    --left;
    if (matter == Matter::Level) return;
    rest = NewcomersRest;
    if (matter == Matter::Wish) isAsked = true;
}

}  // namespace bowling
