/*
 * Registers the panel for playing with friends, based on UIPopupPanel.
 */
#include "social/PanelPlayWithFriends.h"

namespace bowling {

COMPONENT(PanelPlayWithFriends, UIPopupPanel)

}  // namespace bowling
