#include "shop/vip/PanelPopupVIPRecommand.h"

namespace bowling {

COMPONENT(PanelPopupVIPRecommand, UIPopupPanel)

}  // namespace bowling
