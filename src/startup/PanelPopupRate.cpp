/*
 * Ties PanelPopupRate to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelPopupRate.h"

namespace bowling {

COMPONENT(PanelPopupRate, UIPopupPanel)

}  // namespace bowling
