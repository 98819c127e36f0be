// Congratulates on an achievement, with what it has earned.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

class ShareButton;
struct WWWObject;

class PanelPopupAchievementReward final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnIcon(WWWObject& download);

    Ref<Label>       labelTitle, labelReward;
    Ref<Picture>     texIcon, texBall;
    Ref<Sprite>      spriteReward;
    Ref<ShareButton> btnFacebook, btnTwitter;

    FIELDS(labelTitle, labelReward, texIcon, texBall, spriteReward, OPTIONAL(btnFacebook), OPTIONAL(btnTwitter))
};

}  // namespace bowling
