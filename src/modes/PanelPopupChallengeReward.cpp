/*
 * Gives PanelPopupChallengeReward its COMPONENT entry, with UIPopupPanel as second argument.
 */
#include "modes/PanelPopupChallengeReward.h"

namespace bowling {

COMPONENT(PanelPopupChallengeReward, UIPopupPanel)

}  // namespace bowling
