#include "services/PanelPopupTargetedAd.h"

namespace bowling {

COMPONENT(PanelPopupTargetedAd, UIPopupPanel)

}  // namespace bowling
