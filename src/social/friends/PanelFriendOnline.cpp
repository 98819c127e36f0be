#include "social/friends/PanelFriendOnline.h"

namespace bowling {

COMPONENT(PanelFriendOnline, UIPopupPanel)

}  // namespace bowling
