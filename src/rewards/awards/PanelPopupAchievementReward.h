// Congratulates on an achievement, with what it has earned.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

class AwardIcon;
class ShareButton;

class PanelPopupAchievementReward final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;

    Ref<Label>       labelTitle, labelReward;
    Ref<AwardIcon>   texIcon;
    Ref<Picture>     texBall;
    Ref<Sprite>      spriteReward;
    Ref<ShareButton> btnFacebook, btnTwitter;

    FIELDS(labelTitle, labelReward, texIcon, texBall, spriteReward, OPTIONAL(btnFacebook), OPTIONAL(btnTwitter))
};

}  // namespace bowling
