#include "match/versus/PanelVS.h"

namespace bowling {

COMPONENT(PanelVS, UIPopupPanel)

}  // namespace bowling
