#include "match/result/PanelCachChip.h"

namespace bowling {

COMPONENT(PanelCachChip, UIPopupPanel)

}  // namespace bowling
