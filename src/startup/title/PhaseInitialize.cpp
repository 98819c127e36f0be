/*
 * Sets up services, options and play with friends, then hands over to the title phase. OnEnter
 * does the work in one go, and GoOn changes the phase a frame later.
 */
#include "startup/title/PhaseInitialize.h"

#include "core/OptionManager.h"
#include "core/PhaseManager.h"
#include "engine/loop/Loop.h"
#include "engine/services/Microblog.h"
#include "engine/storage/Settings.h"
#include "social/battles/PlayWithFriendManager.h"

namespace bowling {

COMPONENT(PhaseInitialize, PhaseBase)

void PhaseInitialize::OnEnter() {
    Service<Microblog>().Start(Settings::Text("MicroblogKey"), Settings::Text("MicroblogSecret"));
    SetTargetFrameRate(50);
    OptionManager::Instance()->Init();
    PlayWithFriendManager::Instance()->Init();
    Run(GoOn());
}

Routine PhaseInitialize::GoOn() {
    // Lets OnEnter return before the phase changes, so one change is not started from within
    // another.
    co_await NextFrame();
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Title);
}

}  // namespace bowling
