/*
 * Registers the Facebook login advertisement panel as a component based on UIPopupPanel.
 */
#include "social/PanelFacebookLoginAd.h"

namespace bowling {

COMPONENT(PanelFacebookLoginAd, UIPopupPanel)

}  // namespace bowling
