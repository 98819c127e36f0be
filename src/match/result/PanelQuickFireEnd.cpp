/*
 * Registers the panel that closes a quick-fire match as a component.
 */
#include "match/result/PanelQuickFireEnd.h"

namespace bowling {

COMPONENT(PanelQuickFireEnd, UIPopupPanel)

}  // namespace bowling
