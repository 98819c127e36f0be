/*
 * Makes PanelGameTopJackpot known as a component based on PanelGameTopBase, not on UIPopupPanel.
 */
#include "minigames/PanelGameTopJackpot.h"

namespace bowling {

COMPONENT(PanelGameTopJackpot, PanelGameTopBase)

}  // namespace bowling
