// The arrows beside a carousel.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

/// Whichever carousel is shown hears them: at once, and every 0.3 s while one is held.
class PanelStageSelectArrow final : public UIPopupPanel {
public:
    using ClickDelegate = Action<bool>;  ///< to the left?

    void SetClickDelegate(const ClickDelegate& clicked) { m_clickDelegate = clicked; }
    void ShowLeft(bool show) { Show(btnLeft, show, true); }
    void ShowRight(bool show) { Show(btnRight, show, false); }

private:
    void OnUpdate() override;
    void OnDisabled() override { m_isPress = false; }
    void OnLeft(bool pressed) { Press(pressed, true); }
    void OnRight(bool pressed) { Press(pressed, false); }
    void Press(bool pressed, bool isLeft);
    void UpdateClick();
    void Show(const Ref<Object>& button, bool show, bool isLeft);

    Ref<Object>   btnLeft, btnRight;
    ClickDelegate m_clickDelegate;
    float         m_nextUpdateTime = 0;
    bool          m_isPress = false, m_isLastPressLeft = false;

    FIELDS(btnLeft, btnRight)
    OPERATIONS(OnLeft, OnRight)
};

}  // namespace bowling
