#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class ShareButton;

/// Congratulates on a better place in the league. Whoever has told others about it is through.
class PanelPopupGrandmasterRankup final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    bool             m_isShared = false;
    Ref<Label>       labelRank, labelPrevRank;
    Ref<ShareButton> btnFacebook, btnTwitter;
    FIELDS(labelRank, labelPrevRank, btnFacebook, btnTwitter)
};

}  // namespace bowling
