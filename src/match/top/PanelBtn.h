// The pause button of every match.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBtn final : public UIPopupPanel {
public:
    using PauseBtnClickDelegate = Action<>;
    // Replaces the earlier delegate, so only the one set last hears of a click.
    void SetPauseBtnClickDelegate(const PauseBtnClickDelegate& pauseBtnClick) { m_pauseBtnDelegate = pauseBtnClick; }

private:
    void OnPause() { m_pauseBtnDelegate(); }

    PauseBtnClickDelegate m_pauseBtnDelegate;
    OPERATIONS(OnPause)
};

}  // namespace bowling
