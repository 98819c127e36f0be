/*
 * Holds only the COMPONENT entry that ties PanelPopupRewardCenter to UIPopupPanel.
 */
#include "rewards/PanelPopupRewardCenter.h"

namespace bowling {

COMPONENT(PanelPopupRewardCenter, UIPopupPanel)

}  // namespace bowling
