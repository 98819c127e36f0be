// What obstacles throw at the screen.
#pragma once

#include "core/CommonDefine.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSkillEffect : public UIPopupPanel {
public:
    void PlayEffect(CommonDefine::eNewHurdleEffectType, float) {}
    void StopEffect() {}
};

}  // namespace bowling
