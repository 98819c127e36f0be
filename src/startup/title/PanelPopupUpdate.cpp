#include "startup/title/PanelPopupUpdate.h"

#include "engine/services/Device.h"

namespace bowling {

COMPONENT(PanelPopupUpdate, UIPopupPanel)

void OpenStorePage() { Service<Device>().OpenLink("market://details?id=com.dravgames.orvento"); }

}  // namespace bowling
