#include "modes/challenge/PanelPopupSingleReward.h"

namespace bowling {

COMPONENT(PanelPopupSingleReward, UIPopupPanel)

}  // namespace bowling
