#include "rewards/center/PanelPopupRewardCenter.h"

namespace bowling {

COMPONENT(PanelPopupRewardCenter, UIPopupPanel)

}  // namespace bowling
