/*
 * Makes PanelExtraScore a component that behaves just as its base, PanelScore3LineBase.
 */
#include "match/PanelExtraScore.h"

namespace bowling {

COMPONENT(PanelExtraScore, PanelScore3LineBase)

}  // namespace bowling
