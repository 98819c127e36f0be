#include "startup/lobby/PanelPopupUnlockCongratulations.h"

namespace bowling {

COMPONENT(PanelPopupUnlockCongratulations, UIPopupPanel)

}  // namespace bowling
