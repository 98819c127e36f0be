/*
 * Names NewHurdleBase and Component to COMPONENT; the behaviour is in its header.
 */
#include "modes/NewHurdleBase.h"

namespace bowling {

COMPONENT(NewHurdleBase, Component)

}  // namespace bowling
