/*
 * Holds the COMPONENT entry of PanelPopupRankingInfo, an empty class over UIPopupPanel.
 */
#include "rewards/PanelPopupRankingInfo.h"

namespace bowling {

COMPONENT(PanelPopupRankingInfo, UIPopupPanel)

}  // namespace bowling
