/*
 * Holds only the COMPONENT entry that ties PanelPopupMainEvent to UIPopupPanel.
 */
#include "rewards/PanelPopupMainEvent.h"

namespace bowling {

COMPONENT(PanelPopupMainEvent, UIPopupPanel)

}  // namespace bowling
