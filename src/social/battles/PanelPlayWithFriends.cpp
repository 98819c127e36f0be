#include "social/battles/PanelPlayWithFriends.h"

namespace bowling {

COMPONENT(PanelPlayWithFriends, UIPopupPanel)

}  // namespace bowling
