/*
 * Holds the COMPONENT entry of PanelPopupLeagueRank, an empty class over UIPopupPanel.
 */
#include "rewards/PanelPopupLeagueRank.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRank, UIPopupPanel)

}  // namespace bowling
