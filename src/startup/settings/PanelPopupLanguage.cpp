#include "startup/settings/PanelPopupLanguage.h"

namespace bowling {

COMPONENT(PanelPopupLanguage, UIPopupPanel)

}  // namespace bowling
