#include "match/PanelTurnText.h"

namespace bowling {

COMPONENT(PanelTurnText, UIPopupPanel)

}  // namespace bowling
