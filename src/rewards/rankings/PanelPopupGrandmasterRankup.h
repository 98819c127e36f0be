#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

class ShareButton;

/// Congratulates on a better place in the league. Whoever has told others about it is through.
class PanelPopupGrandmasterRankup final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    bool             m_isShared = false;
    Ref<Label>       labelRank, labelPrevRank, labelMark;
    Ref<Sprite>      spriteMark;
    Ref<Picture>     texMark;
    Ref<ShareButton> btnFacebook, btnTwitter;
    FIELDS(labelRank, labelPrevRank, labelMark, spriteMark, texMark, btnFacebook, btnTwitter)
};

}  // namespace bowling
