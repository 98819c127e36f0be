#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PopupUI, Component)

}  // namespace bowling
