/*
 * Declares PanelQuickFireEnd a component based on UIPopupPanel, without methods here.
 */
#include "match/PanelQuickFireEnd.h"

namespace bowling {

COMPONENT(PanelQuickFireEnd, UIPopupPanel)

}  // namespace bowling
