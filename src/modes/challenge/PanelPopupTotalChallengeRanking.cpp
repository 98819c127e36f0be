#include "modes/challenge/PanelPopupTotalChallengeRanking.h"

namespace bowling {

COMPONENT(PanelPopupTotalChallengeRanking, UIPopupPanel)

}  // namespace bowling
