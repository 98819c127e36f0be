/*
 * Shows the rival's mark at once, but mine only after the warning time of the turn.
 */
#include "match/score/PanelTurnText.h"

#include "simulation/BowlingGameSystem.h"

namespace bowling {

COMPONENT(PanelTurnText, UIPopupPanel)

void PanelTurnText::Play(const BowlingPlayer* bowlingPlayer) {
    // A wait left from my earlier turn would otherwise show my mark during the rival's.
    StopAll();
    In();
    myTurnObject->SetActive(false);
    rivalTurnObject->SetActive(!bowlingPlayer->IsMine());
    if (bowlingPlayer->IsMine()) Run(ShowMineLate());
}

/// When the throw warns of the time too.
Routine PanelTurnText::ShowMineLate() {
    co_await Seconds(BowlingGameSystem::Instance()->TurnWarningTime());
    myTurnObject->SetActive(true);
}

}  // namespace bowling
