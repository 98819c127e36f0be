#include "match/PanelScore.h"

namespace bowling {

COMPONENT(PanelScore, UIPopupPanel)

}  // namespace bowling
