#include "match/result/PanelTournamentResult.h"

namespace bowling {

COMPONENT(PanelTournamentResult, UIPopupPanel)

}  // namespace bowling
