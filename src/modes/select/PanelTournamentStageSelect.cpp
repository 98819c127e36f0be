#include "modes/select/PanelTournamentStageSelect.h"

namespace bowling {

COMPONENT(PanelTournamentStageSelect, UIPopupPanel)

}  // namespace bowling
