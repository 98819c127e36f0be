#include "shop/vip/PanelPopupVIPLogin.h"

namespace bowling {

COMPONENT(PanelPopupVIPLogin, UIPopupPanel)

}  // namespace bowling
