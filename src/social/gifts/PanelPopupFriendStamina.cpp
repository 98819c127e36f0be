#include "social/gifts/PanelPopupFriendStamina.h"

namespace bowling {

COMPONENT(PanelPopupFriendStamina, UIPopupPanel)

}  // namespace bowling
