/*
 * Ties PanelPrivacyPolicy to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelPrivacyPolicy.h"

namespace bowling {

COMPONENT(PanelPrivacyPolicy, UIPopupPanel)

}  // namespace bowling
