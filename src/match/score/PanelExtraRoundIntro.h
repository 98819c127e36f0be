// Announces a round that is to break a tie.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelExtraRoundIntro final : public UIPopupPanel {
public:
    void Play(int nRound);

private:
    Ref<Label> labelRoundText;
    FIELDS(labelRoundText)
};

}  // namespace bowling
