/*
 * Registers the play-with-friends interface as a component based directly on Component.
 */
#include "social/PlayWithFriendsUI.h"

namespace bowling {

COMPONENT(PlayWithFriendsUI, Component)

}  // namespace bowling
