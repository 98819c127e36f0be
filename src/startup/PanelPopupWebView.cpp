/*
 * Ties PanelPopupWebView to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelPopupWebView.h"

namespace bowling {

COMPONENT(PanelPopupWebView, UIPopupPanel)

}  // namespace bowling
