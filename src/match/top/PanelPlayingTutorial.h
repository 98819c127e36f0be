// Shows beginners how the rolling ball is steered.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPlayingTutorial final : public UIPopupPanel {
public:
    void Play();

private:
    std::string mobileInAnimation, mobileInBowlingRushAnimation;
    Ref<Object> tilt, keys;  // by leaning the device, or by its arrow keys
    FIELDS(mobileInAnimation, mobileInBowlingRushAnimation, tilt, keys)
};

}  // namespace bowling
