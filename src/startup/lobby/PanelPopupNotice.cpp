#include "startup/lobby/PanelPopupNotice.h"

namespace bowling {

COMPONENT(PanelPopupNotice, UIPopupPanel)

}  // namespace bowling
