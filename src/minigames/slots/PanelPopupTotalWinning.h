// Offers to tell friends of a large win.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupTotalWinning final : public UIPopupPanel {
public:
    /// Once a day; false if that was already.
    static bool OpenOnce();

private:
    void OnIn(bool isFirstCall) override;
    void OnShare();
    void OnFeed(bool isOut);

    Ref<Label>  labelInfo, labelTotalWinning, labelShareReward;
    Ref<Object> goReward;
    FIELDS(labelInfo, labelTotalWinning, labelShareReward, goReward)
    OPERATIONS(OnShare)
};

}  // namespace bowling
