#include "match/versus/PanelChallengeAccept.h"

namespace bowling {

COMPONENT(PanelChallengeAccept, UIPopupPanel)

}  // namespace bowling
