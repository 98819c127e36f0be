#include "social/network/PanelPopupAppleLogin.h"

namespace bowling {

COMPONENT(PanelPopupAppleLogin, UIPopupPanel)

}  // namespace bowling
