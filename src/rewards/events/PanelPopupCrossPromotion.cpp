#include "rewards/events/PanelPopupCrossPromotion.h"

namespace bowling {

COMPONENT(PanelPopupCrossPromotion, UIPopupPanel)

}  // namespace bowling
