/*
 * Turns a held arrow button into repeated calls of the carousel's delegate.
 */
#include "modes/select/PanelStageSelectArrow.h"

#include "core/TimeHelper.h"

namespace bowling {

COMPONENT(PanelStageSelectArrow, UIPopupPanel)

void PanelStageSelectArrow::Press(bool pressed, bool isLeft) {
    m_isPress         = pressed;
    m_isLastPressLeft = isLeft;
    UpdateClick();
}

void PanelStageSelectArrow::OnUpdate() {
    if (TimeHelper::time() > m_nextUpdateTime) UpdateClick();
}

// A press at 10.0 s calls at once and again after 10.3 s. A release passes through here without
// calling.
void PanelStageSelectArrow::UpdateClick() {
    constexpr float RepeatTime = 0.3f;
    m_nextUpdateTime           = TimeHelper::time() + RepeatTime;
    if (m_isPress) m_clickDelegate(m_isLastPressLeft);
}

// Hiding the side last pressed ends its repetition.
void PanelStageSelectArrow::Show(const Ref<Object>& button, bool show, bool isLeft) {
    if (!show && m_isLastPressLeft == isLeft) m_isPress = false;
    Switch(button, show);
}

}  // namespace bowling
