#include "match/PanelVS.h"

namespace bowling {

COMPONENT(PanelVS, UIPopupPanel)

}  // namespace bowling
