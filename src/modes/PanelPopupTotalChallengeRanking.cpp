/*
 * Names PanelPopupTotalChallengeRanking and UIPopupPanel to COMPONENT, and does nothing more.
 */
#include "modes/PanelPopupTotalChallengeRanking.h"

namespace bowling {

COMPONENT(PanelPopupTotalChallengeRanking, UIPopupPanel)

}  // namespace bowling
