/*
 * Holds only the COMPONENT entry that ties PanelPopupAttend to UIPopupPanel.
 */
#include "rewards/PanelPopupAttend.h"

namespace bowling {

COMPONENT(PanelPopupAttend, UIPopupPanel)

}  // namespace bowling
