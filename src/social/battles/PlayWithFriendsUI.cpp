#include "social/battles/PlayWithFriendsUI.h"

namespace bowling {

COMPONENT(PlayWithFriendsUI, Component)

}  // namespace bowling
