#include "match/PanelBtn.h"

namespace bowling {

COMPONENT(PanelBtn, UIPopupPanel)

}  // namespace bowling
