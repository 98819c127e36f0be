#include "modes/select/PanelStageSelect.h"

namespace bowling {

COMPONENT(PanelStageSelect, UIPopupPanel)

}  // namespace bowling
