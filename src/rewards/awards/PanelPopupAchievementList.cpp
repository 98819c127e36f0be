#include "rewards/awards/PanelPopupAchievementList.h"

namespace bowling {

COMPONENT(PanelPopupAchievementList, UIPopupPanel)

}  // namespace bowling
