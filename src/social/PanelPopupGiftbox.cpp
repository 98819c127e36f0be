/*
 * Registers the gift box popup as a component based on UIPopupPanel.
 */
#include "social/PanelPopupGiftbox.h"

namespace bowling {

COMPONENT(PanelPopupGiftbox, UIPopupPanel)

}  // namespace bowling
