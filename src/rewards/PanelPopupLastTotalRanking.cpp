/*
 * Holds the COMPONENT entry of PanelPopupLastTotalRanking, an empty class over UIPopupPanel.
 */
#include "rewards/PanelPopupLastTotalRanking.h"

namespace bowling {

COMPONENT(PanelPopupLastTotalRanking, UIPopupPanel)

}  // namespace bowling
