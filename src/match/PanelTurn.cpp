#include "match/PanelTurn.h"

namespace bowling {

COMPONENT(PanelTurn, UIPopupPanel)

}  // namespace bowling
