#include "ui/UIPopupPanel.h"

namespace bowling {

/// What the game's rating means; its words stand in the template.
class PanelPopupGameGradeInfo final : public UIPopupPanel {};
COMPONENT(PanelPopupGameGradeInfo, UIPopupPanel)

}  // namespace bowling
