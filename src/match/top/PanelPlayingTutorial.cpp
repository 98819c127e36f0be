/*
 * Chooses the steering hint by whether there is a tilt sensor, and the entry animation by the
 * mode, before coming in.
 */
#include "match/top/PanelPlayingTutorial.h"

#include "core/GameManager.h"
#include "engine/input/Input.h"

namespace bowling {

COMPONENT(PanelPlayingTutorial, UIPopupPanel)

void PanelPlayingTutorial::Play() {
    tilt->SetActive(Input::HasTiltSensor());
    keys->SetActive(!Input::HasTiltSensor());
    SetIn(GameManager::Instance()->IsRolltheBall() ? mobileInBowlingRushAnimation : mobileInAnimation, IsAutomaticallyOut());
    In();
}

}  // namespace bowling
