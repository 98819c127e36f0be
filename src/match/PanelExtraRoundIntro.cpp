/*
 * Makes PanelExtraRoundIntro a component that behaves just as its base, UIPopupPanel.
 */
#include "match/PanelExtraRoundIntro.h"

namespace bowling {

COMPONENT(PanelExtraRoundIntro, UIPopupPanel)

}  // namespace bowling
