/*
 * Holds the COMPONENT entry of PanelPopupLeagueRankTotalWinning, an empty class over UIPopupPanel.
 */
#include "rewards/PanelPopupLeagueRankTotalWinning.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRankTotalWinning, UIPopupPanel)

}  // namespace bowling
