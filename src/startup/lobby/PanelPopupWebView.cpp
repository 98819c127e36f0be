#include "startup/lobby/PanelPopupWebView.h"

namespace bowling {

COMPONENT(PanelPopupWebView, UIPopupPanel)

}  // namespace bowling
