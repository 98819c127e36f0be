#include "match/PanelHitPinNumber.h"

namespace bowling {

COMPONENT(PanelHitPinNumber, UIPopupPanel)

}  // namespace bowling
