#include "minigames/hilo/PanelHiLo.h"

namespace bowling {

COMPONENT(PanelHiLo, UIPopupPanel)

}  // namespace bowling
