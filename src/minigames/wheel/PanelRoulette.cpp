#include "minigames/wheel/PanelRoulette.h"

namespace bowling {

COMPONENT(PanelRoulette, UIPopupPanel)

}  // namespace bowling
