#include "shop/ShopUI.h"

namespace bowling {

COMPONENT(ShopUI, Component)

}  // namespace bowling
