#include "rewards/center/PanelPopupWatchVideo.h"

namespace bowling {

COMPONENT(PanelPopupWatchVideo, UIPopupPanel)

}  // namespace bowling
