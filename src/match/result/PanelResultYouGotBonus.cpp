#include "match/result/PanelResultYouGotBonus.h"

namespace bowling {

COMPONENT(PanelResultYouGotBonus, UIPopupPanel)

}  // namespace bowling
