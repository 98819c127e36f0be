#include "rewards/rankings/PanelPopupRankingInfo.h"

namespace bowling {

COMPONENT(PanelPopupRankingInfo, UIPopupPanel)

}  // namespace bowling
