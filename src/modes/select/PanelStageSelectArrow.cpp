#include "modes/select/PanelStageSelectArrow.h"

namespace bowling {

COMPONENT(PanelStageSelectArrow, UIPopupPanel)

}  // namespace bowling
