#include "rewards/events/PanelPopupMainEvent.h"

namespace bowling {

COMPONENT(PanelPopupMainEvent, UIPopupPanel)

}  // namespace bowling
