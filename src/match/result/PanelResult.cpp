#include "match/result/PanelResult.h"

namespace bowling {

COMPONENT(PanelResult, UIPopupPanel)

}  // namespace bowling
