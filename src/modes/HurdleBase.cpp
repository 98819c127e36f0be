#include "modes/HurdleBase.h"

namespace bowling {

COMPONENT(HurdleBase, Component)

}  // namespace bowling
