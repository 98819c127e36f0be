#include "rewards/awards/PanelPopupAchievementReward.h"

namespace bowling {

COMPONENT(PanelPopupAchievementReward, UIPopupPanel)

}  // namespace bowling
