/*
 * Ties PanelPopupNotice to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelPopupNotice.h"

namespace bowling {

COMPONENT(PanelPopupNotice, UIPopupPanel)

}  // namespace bowling
