// Age gate popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelCheckAge : public UIPopupPanel {
public:
    void SetOKCallback(const Action<>& OkCallback) { m_OkCallback = OkCallback; }

private:
    Action<> m_OkCallback;
};

}  // namespace bowling
