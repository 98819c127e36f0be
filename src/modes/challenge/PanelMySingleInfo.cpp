#include "modes/challenge/PanelMySingleInfo.h"

namespace bowling {

COMPONENT(PanelMySingleInfo, UIPopupPanel)

}  // namespace bowling
