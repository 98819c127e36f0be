/*
 * Declares PanelSingleScore a component based on UIPopupPanel; the class adds nothing.
 */
#include "match/PanelSingleScore.h"

namespace bowling {

COMPONENT(PanelSingleScore, UIPopupPanel)

}  // namespace bowling
