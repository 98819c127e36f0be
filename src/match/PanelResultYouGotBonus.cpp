/*
 * Declares PanelResultYouGotBonus a component based on UIPopupPanel, without methods here.
 */
#include "match/PanelResultYouGotBonus.h"

namespace bowling {

COMPONENT(PanelResultYouGotBonus, UIPopupPanel)

}  // namespace bowling
