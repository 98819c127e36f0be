// Tells what came on top because somebody bought again soon.
#pragma once

#include "data/shop/ShopRecords.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

class PanelPopupRepurchase final : public UIPopupPanel {
public:
    void SetInfo(const CRepurchaseBonusInfo& info);
    /// Of an eRepurchaseBonusType; empty for one without a picture.
    static std::string_view BonusIcon(int type);

private:
    Ref<Label>  labelNumReward;
    Ref<Sprite> iconReward;
    FIELDS(labelNumReward, iconReward)
};

}  // namespace bowling
