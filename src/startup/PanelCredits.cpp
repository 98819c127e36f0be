/*
 * Ties PanelCredits to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelCredits.h"

namespace bowling {

COMPONENT(PanelCredits, UIPopupPanel)

}  // namespace bowling
