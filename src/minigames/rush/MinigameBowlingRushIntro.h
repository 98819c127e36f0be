// What the run is about, before the first swipe.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class MinigameBowlingRushIntro final : public UIPopupPanel {
public:
    void Play();

private:
    Ref<Label> m_labelTitle, m_labelDesc;
    FIELDS(OPTIONAL(m_labelTitle), OPTIONAL(m_labelDesc))
};

}  // namespace bowling
