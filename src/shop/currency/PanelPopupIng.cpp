#include "shop/currency/PanelPopupIng.h"

namespace bowling {

COMPONENT(PanelPopupIng, UIPopupPanel)

}  // namespace bowling
