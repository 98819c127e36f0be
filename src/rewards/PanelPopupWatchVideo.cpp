/*
 * Holds the COMPONENT entry of PanelPopupWatchVideo, an empty class over UIPopupPanel.
 */
#include "rewards/PanelPopupWatchVideo.h"

namespace bowling {

COMPONENT(PanelPopupWatchVideo, UIPopupPanel)

}  // namespace bowling
