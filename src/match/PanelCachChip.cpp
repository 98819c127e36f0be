/*
 * Makes PanelCachChip a component on UIPopupPanel and adds no behaviour here.
 */
#include "match/PanelCachChip.h"

namespace bowling {

COMPONENT(PanelCachChip, UIPopupPanel)

}  // namespace bowling
