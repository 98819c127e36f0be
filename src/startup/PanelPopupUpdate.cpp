/*
 * Ties PanelPopupUpdate to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelPopupUpdate.h"

namespace bowling {

COMPONENT(PanelPopupUpdate, UIPopupPanel)

}  // namespace bowling
