/*
 * Registers HurdleBase as a component; its only behaviour is the overridable OnPlay.
 */
#include "modes/obstacles/HurdleBase.h"

namespace bowling {

COMPONENT(HurdleBase, Component)

}  // namespace bowling
