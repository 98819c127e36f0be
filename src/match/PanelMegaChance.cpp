/*
 * Makes PanelMegaChance a component on UIPopupPanel and adds no behaviour here.
 */
#include "match/PanelMegaChance.h"

namespace bowling {

COMPONENT(PanelMegaChance, UIPopupPanel)

}  // namespace bowling
