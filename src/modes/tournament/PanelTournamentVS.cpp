#include "modes/tournament/PanelTournamentVS.h"

namespace bowling {

COMPONENT(PanelTournamentVS, UIPopupPanel)

}  // namespace bowling
