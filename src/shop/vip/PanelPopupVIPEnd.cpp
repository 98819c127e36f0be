/*
 * Ties the panel to UIPopupPanel, with no behaviour added.
 */
#include "shop/vip/PanelPopupVIPEnd.h"

namespace bowling {

COMPONENT(PanelPopupVIPEnd, UIPopupPanel)

}  // namespace bowling
