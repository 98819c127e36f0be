/*
 * Applies COMPONENT to the rush camera and the lane controller, with Component as base.
 */
#include "minigames/rush/MinigameRolltheBallCamera.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"

namespace bowling {

COMPONENT(MinigameRolltheBallCamera, Component)
COMPONENT(MinigameRolltheBallLaneController, Component)

}  // namespace bowling
