// The goal of a stage is missed: for cash the player goes on.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelPopupSagaContinue final : public UIPopupPanel {
public:
    void SetClearScore(int nScore, const Action<>& continueGame, const Action<>& close);

private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnOut() override;
    void OnRetry();
    void OnGiveUp() { OnCloseDelegate(); }

    Ref<Label> m_labelSagaInfo, m_labelRetryPrice;
    Action<>   OnContinueGameDelegate, OnCloseDelegate;

    FIELDS(m_labelSagaInfo, OPTIONAL(m_labelRetryPrice))
    OPERATIONS(OnRetry, OnGiveUp)
};

}  // namespace bowling
