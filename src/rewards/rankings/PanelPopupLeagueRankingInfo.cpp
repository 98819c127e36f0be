#include "rewards/rankings/PanelPopupLeagueRankingInfo.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRankingInfo, UIPopupPanel)

}  // namespace bowling
