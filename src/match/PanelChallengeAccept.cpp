/*
 * Makes PanelChallengeAccept a component on UIPopupPanel, without further code here.
 */
#include "match/PanelChallengeAccept.h"

namespace bowling {

COMPONENT(PanelChallengeAccept, UIPopupPanel)

}  // namespace bowling
