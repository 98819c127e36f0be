#include "startup/lobby/PanelPopupRate.h"

namespace bowling {

COMPONENT(PanelPopupRate, UIPopupPanel)

}  // namespace bowling
