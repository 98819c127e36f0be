#include "rewards/center/PanelPopupRewardCenterList.h"

namespace bowling {

COMPONENT(PanelPopupRewardCenterList, UIPopupPanel)

}  // namespace bowling
