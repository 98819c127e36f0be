#include "minigames/rush/PanelGameTopBowlingRush.h"

namespace bowling {

COMPONENT(PanelGameTopBowlingRush, UIPopupPanel)

}  // namespace bowling
