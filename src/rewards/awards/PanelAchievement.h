// Slides in at the top and tells what has just been achieved.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}  // namespace engine

namespace bowling {

struct AchievementInfo;
class AwardIcon;

class PanelAchievement final : public UIPopupPanel {
public:
    inline static bool IsPopup = false;  ///< while it is shown

    void Play(const AchievementInfo& info);

private:
    void OnEnabled() override { IsPopup = true; }
    void OnDisabled() override { IsPopup = false; }

    Ref<AwardIcon> texIcon;
    Ref<Label>     labelName;

    FIELDS(texIcon, labelName)
};

}  // namespace bowling
