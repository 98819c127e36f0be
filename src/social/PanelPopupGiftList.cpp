/*
 * Registers the gift list popup as a component based on UIPopupPanel.
 */
#include "social/PanelPopupGiftList.h"

namespace bowling {

COMPONENT(PanelPopupGiftList, UIPopupPanel)

}  // namespace bowling
