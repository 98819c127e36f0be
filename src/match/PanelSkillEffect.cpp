/*
 * Declares PanelSkillEffect a component based on UIPopupPanel, without methods here.
 */
#include "match/PanelSkillEffect.h"

namespace bowling {

COMPONENT(PanelSkillEffect, UIPopupPanel)

}  // namespace bowling
