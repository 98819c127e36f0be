/*
 * Holds only the COMPONENT entry that ties PanelPopupEvent to UIPopupPanel.
 */
#include "rewards/PanelPopupEvent.h"

namespace bowling {

COMPONENT(PanelPopupEvent, UIPopupPanel)

}  // namespace bowling
