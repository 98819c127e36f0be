// A newer version exists: now, or later.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupNewUpdate final : public UIPopupPanel {
public:
    /// What follows when it is closed, until another is set.
    void SetDelegate(const Action<>& next) { m_NextStep = next; }

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override { m_NextStep(); }
    void OnUpdateNow();

    Ref<Label> labelMsg;
    Action<>   m_NextStep;

    FIELDS(labelMsg)
    OPERATIONS(OnUpdateNow)
};

}  // namespace bowling
