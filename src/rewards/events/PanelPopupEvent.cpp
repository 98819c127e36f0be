#include "rewards/events/PanelPopupEvent.h"

namespace bowling {

COMPONENT(PanelPopupEvent, UIPopupPanel)

}  // namespace bowling
