#include "minigames/rush/PanelBowlingRush.h"

namespace bowling {

COMPONENT(PanelBowlingRush, UIPopupPanel)

}  // namespace bowling
