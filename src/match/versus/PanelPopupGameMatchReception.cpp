#include "match/versus/PanelPopupGameMatchReception.h"

namespace bowling {

COMPONENT(PanelPopupGameMatchReception, UIPopupPanel)

}  // namespace bowling
