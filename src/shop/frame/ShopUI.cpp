#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(ShopUI, Component)

}  // namespace bowling
