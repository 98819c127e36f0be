/*
 * Holds only the COMPONENT entry that ties PanelPopupCrossPromotion to UIPopupPanel.
 */
#include "rewards/PanelPopupCrossPromotion.h"

namespace bowling {

COMPONENT(PanelPopupCrossPromotion, UIPopupPanel)

}  // namespace bowling
