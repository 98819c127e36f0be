#include "match/result/PanelResult.h"

#include "engine/widgets/Widget.h"

namespace bowling {

COMPONENT(PanelResult, UIPopupPanel)

}  // namespace bowling
