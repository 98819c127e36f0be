/*
 * Makes PanelPopupTotalWinning known as a component based on UIPopupPanel.
 */
#include "minigames/PanelPopupTotalWinning.h"

namespace bowling {

COMPONENT(PanelPopupTotalWinning, UIPopupPanel)

}  // namespace bowling
