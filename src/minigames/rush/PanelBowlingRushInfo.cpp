/*
 * Registers the panel, which adds no behaviour of its own to UIPopupPanel.
 */
#include "minigames/rush/PanelBowlingRushInfo.h"

namespace bowling {

COMPONENT(PanelBowlingRushInfo, UIPopupPanel)

}  // namespace bowling
