/*
 * Registers the panel for friends online as a component based on UIPopupPanel.
 */
#include "social/PanelFriendOnline.h"

namespace bowling {

COMPONENT(PanelFriendOnline, UIPopupPanel)

}  // namespace bowling
