#include "rewards/rankings/PanelPopupLeagueRank.h"

namespace bowling {

COMPONENT(PanelPopupLeagueRank, UIPopupPanel)

}  // namespace bowling
