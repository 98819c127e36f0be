/*
 * Declares PanelScore3LineBase a component based on UIPopupPanel; the class adds nothing.
 */
#include "match/PanelScore3LineBase.h"

namespace bowling {

COMPONENT(PanelScore3LineBase, UIPopupPanel)

}  // namespace bowling
