#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

class ShareButton;
struct CRankingInfo;

/// Congratulates on a better place in the league. Whoever has told others about it is through.
class PanelPopupGrandmasterRankup final : public UIPopupPanel {
public:
    /// The place before the rise, if other records have come since.
    void SetPrevious(std::shared_ptr<CRankingInfo> info) { m_prevInfo = std::move(info); }

private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    std::shared_ptr<CRankingInfo> m_prevInfo;

    bool             m_isShared = false;
    Ref<Label>       labelRank, labelPrevRank, labelMark;
    Ref<Sprite>      spriteMark;
    Ref<Picture>     texMark;
    Ref<ShareButton> btnFacebook, btnTwitter;
    FIELDS(labelRank, labelPrevRank, labelMark, spriteMark, texMark, btnFacebook, btnTwitter)
};

}  // namespace bowling
