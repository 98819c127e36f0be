#include "social/friends/PanelPopupSleepFriends.h"

namespace bowling {

COMPONENT(PanelPopupSleepFriends, UIPopupPanel)

}  // namespace bowling
