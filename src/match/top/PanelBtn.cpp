#include "match/top/PanelBtn.h"

namespace bowling {

COMPONENT(PanelBtn, UIPopupPanel)

}  // namespace bowling
