/*
 * Makes PanelPopupPause a component that behaves just as its base, UIPopupPanel.
 */
#include "match/PanelPopupPause.h"

namespace bowling {

COMPONENT(PanelPopupPause, UIPopupPanel)

}  // namespace bowling
