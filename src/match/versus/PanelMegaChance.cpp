#include "match/versus/PanelMegaChance.h"

namespace bowling {

COMPONENT(PanelMegaChance, UIPopupPanel)

}  // namespace bowling
