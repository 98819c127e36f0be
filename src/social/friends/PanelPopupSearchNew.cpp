#include "social/friends/PanelPopupSearchNew.h"

namespace bowling {

COMPONENT(PanelPopupSearchNew, UIPopupPanel)

}  // namespace bowling
