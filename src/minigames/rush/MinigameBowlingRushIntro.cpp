#include "minigames/rush/MinigameBowlingRushIntro.h"

namespace bowling {

COMPONENT(MinigameBowlingRushIntro, UIPopupPanel)

}  // namespace bowling
