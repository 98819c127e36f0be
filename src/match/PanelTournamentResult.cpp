/*
 * Declares PanelTournamentResult a component based on UIPopupPanel, without methods here.
 */
#include "match/PanelTournamentResult.h"

namespace bowling {

COMPONENT(PanelTournamentResult, UIPopupPanel)

}  // namespace bowling
