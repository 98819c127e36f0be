#include "social/gifts/PanelPopupStaminaNotice.h"

namespace bowling {

COMPONENT(PanelPopupStaminaNotice, UIPopupPanel)

}  // namespace bowling
