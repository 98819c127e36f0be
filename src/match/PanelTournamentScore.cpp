#include "match/PanelTournamentScore.h"

namespace bowling {

COMPONENT(PanelTournamentScore, UIPopupPanel)

}  // namespace bowling
