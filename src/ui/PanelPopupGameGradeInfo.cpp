/*
 * Makes the panel a component; opening and closing are UIPopupPanel's.
 */
#include "ui/PanelPopupGameGradeInfo.h"

namespace bowling {

COMPONENT(PanelPopupGameGradeInfo, UIPopupPanel)

}  // namespace bowling
