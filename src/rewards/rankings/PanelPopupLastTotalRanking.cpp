#include "rewards/rankings/PanelPopupLastTotalRanking.h"

namespace bowling {

COMPONENT(PanelPopupLastTotalRanking, UIPopupPanel)

}  // namespace bowling
