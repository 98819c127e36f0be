/*
 * Ties PanelMyInfo to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelMyInfo.h"

namespace bowling {

COMPONENT(PanelMyInfo, UIPopupPanel)

}  // namespace bowling
