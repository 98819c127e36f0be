#include "minigames/slots/PanelPopupTotalWinning.h"

namespace bowling {

COMPONENT(PanelPopupTotalWinning, UIPopupPanel)

}  // namespace bowling
