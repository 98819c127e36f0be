#include "match/top/PanelPlayingTutorial.h"

#include "core/GameManager.h"

namespace bowling {

COMPONENT(PanelPlayingTutorial, UIPopupPanel)

void PanelPlayingTutorial::Play() {
    SetIn(GameManager::Instance()->IsRolltheBall() ? mobileInBowlingRushAnimation : mobileInAnimation, IsAutomaticallyOut());
    In();
}

}  // namespace bowling
