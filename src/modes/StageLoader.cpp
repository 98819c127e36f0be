#include "modes/StageLoader.h"

namespace bowling {

COMPONENT(StageLoader, Component)

}  // namespace bowling
