/*
 * Holds only the COMPONENT entry that ties PanelPopupLeagueRankingInfo to UIPopupPanel.
 */
#include "rewards/PanelPopupLeagueRankingInfo.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRankingInfo, UIPopupPanel)

}  // namespace bowling
