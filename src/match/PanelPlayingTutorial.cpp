/*
 * Makes PanelPlayingTutorial a component on UIPopupPanel, without further code here.
 */
#include "match/PanelPlayingTutorial.h"

namespace bowling {

COMPONENT(PanelPlayingTutorial, UIPopupPanel)

}  // namespace bowling
