/*
 * Names PanelTournamentVS and UIPopupPanel to COMPONENT, and does nothing more.
 */
#include "modes/PanelTournamentVS.h"

namespace bowling {

COMPONENT(PanelTournamentVS, UIPopupPanel)

}  // namespace bowling
