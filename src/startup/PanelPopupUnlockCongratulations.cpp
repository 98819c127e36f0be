/*
 * Ties PanelPopupUnlockCongratulations to UIPopupPanel through the COMPONENT macro, with no
 * further code.
 */
#include "startup/PanelPopupUnlockCongratulations.h"

namespace bowling {

COMPONENT(PanelPopupUnlockCongratulations, UIPopupPanel)

}  // namespace bowling
