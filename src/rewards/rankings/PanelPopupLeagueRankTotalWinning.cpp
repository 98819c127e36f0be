#include "rewards/rankings/PanelPopupLeagueRankTotalWinning.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRankTotalWinning, UIPopupPanel)

}  // namespace bowling
