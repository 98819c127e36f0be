/*
 * Makes PanelPopupPauseWarning a component that behaves just as its base, UIPopupPanel.
 */
#include "match/PanelPopupPauseWarning.h"

namespace bowling {

COMPONENT(PanelPopupPauseWarning, UIPopupPanel)

}  // namespace bowling
