/*
 * Names PanelTournamentStageSelect and UIPopupPanel to COMPONENT, and does nothing more.
 */
#include "modes/PanelTournamentStageSelect.h"

namespace bowling {

COMPONENT(PanelTournamentStageSelect, UIPopupPanel)

}  // namespace bowling
