#include "ui/Patience.h"

#include "core/PhaseManager.h"
#include "data/AccountStatisticsManager.h"
#include "modes/select/ChallengeUI.h"
#include "net/game/OVNetwork.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/throw/InputHelper.h"
#include "ui/PrefabManager.h"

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

bool Patience::Take(Matter matter) {
    const bool isBorne = Bears(matter);
    if (isBorne) Spend(matter);
    return isBorne;
}

// ---- moments -------------------------------------------------------------------------------------------------------

static Phase CurrentPhase() {
    const PhaseManager* phases = PhaseManager::Existing();
    return phases ? phases->CurrentPhase() : Phase::None;
}

/// A rival is looked for or has been found, and whatever comes up would soon be closed.
static bool IsMatchBeginning(Phase phase) {
    // Whoever has left in the moment in which a rival was found still hears of him, and is in the lobby.
    const OVNetwork* server = phase == Phase::Mainmenu ? nullptr : OVNetwork::Existing();
    return server && server->IsInLane() && server->CurrentLaneState() < OVNetwork::LaneState::Game;
}

/// In the title nobody reads.
static bool CanRead(Phase phase) { return phase != Phase::Title && !IsMatchBeginning(phase) && !ChallengeUI::IsOpen(); }

bool Patience::IsBetweenThrows() {
    const Phase phase = CurrentPhase();
    if (!CanRead(phase) || phase == Phase::Quickfire || phase == Phase::MinigameRolltheBall) return false;
    return !PhaseManager::IsInGamePhase(phase, true, true, false) ||
           !(InputHelper::IsPress() || Prefabs().bowlingBall()->IsInProcess());
}

bool Patience::IsBetweenMatches() {
    const Phase phase = CurrentPhase();
    return CanRead(phase) && !PhaseManager::IsInGamePhase(phase, true, false, false);
}

}  // namespace bowling
