#include "startup/PanelPopupFriendProfile.h"

namespace bowling {

COMPONENT(PanelPopupFriendProfile, UIPopupPanel)

}  // namespace bowling
