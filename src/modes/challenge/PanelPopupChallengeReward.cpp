#include "modes/challenge/PanelPopupChallengeReward.h"

namespace bowling {

COMPONENT(PanelPopupChallengeReward, UIPopupPanel)

}  // namespace bowling
