/*
 * Shows whose turn it is: the rival's notice at once, the player's own only when he has let much
 * of his time go by.
 */
#include "match/PanelTurnText.h"

#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "simulation/BowlingPlayer.h"

namespace bowling {

COMPONENT(PanelTurnText, UIPopupPanel)

void PanelTurnText::Play(const BowlingPlayer* bowlingPlayer) {
    StopAll();
    In();
    myTurnObject->SetActive(false);
    rivalTurnObject->SetActive(!bowlingPlayer->IsMine());
    if (bowlingPlayer->IsMine()) Run(ShowMineLate());
}

/// When the throw warns of the time too.
Routine PanelTurnText::ShowMineLate() {
    const ShardConfigInfo& config     = *ShardConfigInfo::Instance();
    const AccountManager&  account    = *AccountManager::Instance();
    const bool             isBeginner = account.IsNewInstaller && !account.ClearBeginnerTutorial;
    // With a round limit of 20 the notice comes after 13 seconds; for a beginner that wait is
    // multiplied by the tutorial rate.
    co_await Seconds(0.65f * config.RoundLimitPeriod() * (isBeginner ? config.TutorialTurnTimeBonusRate() : 1));
    myTurnObject->SetActive(true);
}

}  // namespace bowling
