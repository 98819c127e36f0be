/*
 * Ties PanelPopupWebDownload, which stores a page number starting at 0, to UIPopupPanel.
 */
#include "startup/PanelPopupWebDownload.h"

namespace bowling {

COMPONENT(PanelPopupWebDownload, UIPopupPanel)

}  // namespace bowling
