/*
 * Holds the COMPONENT entry of PanelPopupRewardCenterList, an empty class over UIPopupPanel.
 */
#include "rewards/PanelPopupRewardCenterList.h"

namespace bowling {

COMPONENT(PanelPopupRewardCenterList, UIPopupPanel)

}  // namespace bowling
