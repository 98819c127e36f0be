#include "startup/profile/PanelMyInfo.h"

namespace bowling {

COMPONENT(PanelMyInfo, UIPopupPanel)

}  // namespace bowling
