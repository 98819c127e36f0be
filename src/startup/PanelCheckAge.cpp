/*
 * Ties PanelCheckAge to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelCheckAge.h"

namespace bowling {

COMPONENT(PanelCheckAge, UIPopupPanel)

}  // namespace bowling
