// Shows beginners how the rolling ball is steered.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPlayingTutorial final : public UIPopupPanel {
public:
    void Play();

private:
    std::string mobileInAnimation, mobileInBowlingRushAnimation;
    FIELDS(mobileInAnimation, mobileInBowlingRushAnimation)
};

}  // namespace bowling
