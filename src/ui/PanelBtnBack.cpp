#include "ui/PanelBtnBack.h"

namespace bowling {

COMPONENT(PanelBtnBack, UIPopupPanel)

}  // namespace bowling
