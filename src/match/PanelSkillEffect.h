// Turn and throw feedback.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSkillEffect : public UIPopupPanel {};

}  // namespace bowling
