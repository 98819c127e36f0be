/*
 * Makes MinigameRolltheBallCamera and MinigameRolltheBallLaneController known as components, both
 * based on Component.
 */
#include "minigames/MinigameRolltheBallCamera.h"
#include "minigames/MinigameRolltheBallLaneController.h"

namespace bowling {

COMPONENT(MinigameRolltheBallCamera, Component)
COMPONENT(MinigameRolltheBallLaneController, Component)

}  // namespace bowling
