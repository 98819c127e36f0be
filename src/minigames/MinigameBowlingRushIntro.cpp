/*
 * Makes MinigameBowlingRushIntro known as a component based on UIPopupPanel.
 */
#include "minigames/MinigameBowlingRushIntro.h"

namespace bowling {

COMPONENT(MinigameBowlingRushIntro, UIPopupPanel)

}  // namespace bowling
