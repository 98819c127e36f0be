// No hearts are left: when the next one comes, and where there are more.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupStaminaNeeded final : public UIPopupPanel {
    void OnIn(bool) override { m_lastStaminaTime = 0; }
    void OnUpdate() override;
    void OnFocus() override;
    void BuyHearts();
    void AskFriends();

    Ref<Label> labelStaminaTime;
    int        m_lastStaminaTime = 0;  // seconds

    FIELDS(labelStaminaTime)
    OPERATIONS(BuyHearts, AskFriends)
};

}  // namespace bowling
