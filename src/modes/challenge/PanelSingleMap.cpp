#include "modes/challenge/PanelSingleMap.h"

namespace bowling {

COMPONENT(PanelSingleMap, UIPopupPanel)

}  // namespace bowling
