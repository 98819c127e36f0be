#include "startup/settings/PanelSignout.h"

namespace bowling {

COMPONENT(PanelSignout, UIPopupPanel)

}  // namespace bowling
