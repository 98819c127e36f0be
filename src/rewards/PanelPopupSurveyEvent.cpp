/*
 * Holds only the COMPONENT entry that ties PanelPopupSurveyEvent to UIPopupPanel.
 */
#include "rewards/PanelPopupSurveyEvent.h"

namespace bowling {

COMPONENT(PanelPopupSurveyEvent, UIPopupPanel)

}  // namespace bowling
