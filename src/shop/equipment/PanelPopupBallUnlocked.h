// The balls of a new level.
#pragma once

#include "core/define/Shop.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
struct Sound;
}  // namespace engine

namespace bowling {

class OpenedHall;
struct BallShopProductInfo;

/// Many of these levels open a hall, too, which is the greater news.
class PanelPopupBallUnlocked final : public UIPopupPanel {
public:
    using Rows = std::vector<std::shared_ptr<BallShopProductInfo>>;

    /// Without any it closes at once.
    void SetBallShopProductInfoList(Rows infos) { m_infos = std::move(infos); }
    /// Those that these last levels have brought and the player lacks, the latest first.
    static Rows BallsOf(int level, int levels = 1);

private:
    void OnIn(bool isFirstCall) override;
    void OnGoShop();

    std::shared_ptr<Sound> unlockAudioClip;
    Ref<Label>             labelLevel, labelName, labelChipRewardCount;
    Ref<Picture>           texBall1_1;
    Ref<OpenedHall>        hall;
    Rows                   m_infos;

    FIELDS(unlockAudioClip, labelLevel, labelName, labelChipRewardCount, texBall1_1, hall)
    OPERATIONS(OnGoShop)
};

}  // namespace bowling
