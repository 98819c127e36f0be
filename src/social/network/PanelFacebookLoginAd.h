// Social login advert, login icon and free-gift buttons.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelFacebookLoginAd : public UIPopupPanel {};

}  // namespace bowling
