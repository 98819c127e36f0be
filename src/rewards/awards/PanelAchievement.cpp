#include "rewards/awards/PanelAchievement.h"

namespace bowling {

COMPONENT(PanelAchievement, UIPopupPanel)

}  // namespace bowling
