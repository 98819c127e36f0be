/*
 * Ties PanelPopupLanguage to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelPopupLanguage.h"

namespace bowling {

COMPONENT(PanelPopupLanguage, UIPopupPanel)

}  // namespace bowling
