#include "startup/settings/PanelCredits.h"

namespace bowling {

COMPONENT(PanelCredits, UIPopupPanel)

}  // namespace bowling
