/*
 * Registers the Apple login popup as a component based on UIPopupPanel.
 */
#include "social/PanelPopupAppleLogin.h"

namespace bowling {

COMPONENT(PanelPopupAppleLogin, UIPopupPanel)

}  // namespace bowling
