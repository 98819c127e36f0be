/*
 * Makes PanelPopupGameMatchReception a component on UIPopupPanel, without further code here.
 */
#include "match/PanelPopupGameMatchReception.h"

namespace bowling {

COMPONENT(PanelPopupGameMatchReception, UIPopupPanel)

}  // namespace bowling
