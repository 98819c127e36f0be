#include "rewards/events/PanelPopupSurveyEvent.h"

namespace bowling {

COMPONENT(PanelPopupSurveyEvent, UIPopupPanel)

}  // namespace bowling
