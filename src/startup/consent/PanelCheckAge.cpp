#include "startup/consent/PanelCheckAge.h"

namespace bowling {

COMPONENT(PanelCheckAge, UIPopupPanel)

}  // namespace bowling
