/*
 * Ties PanelSignout to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelSignout.h"

namespace bowling {

COMPONENT(PanelSignout, UIPopupPanel)

}  // namespace bowling
