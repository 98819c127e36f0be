#include "social/network/PanelFacebookLoginAd.h"

namespace bowling {

COMPONENT(PanelFacebookLoginAd, UIPopupPanel)

}  // namespace bowling
