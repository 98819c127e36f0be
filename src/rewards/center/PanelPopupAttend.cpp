#include "rewards/center/PanelPopupAttend.h"

namespace bowling {

COMPONENT(PanelPopupAttend, UIPopupPanel)

}  // namespace bowling
