// After the first crash of a run: for a little cash the ball rolls on.
#pragma once

#include "minigames/rush/PanelRushClock.h"

namespace bowling {

class PanelPopupBowlingRushContinue final : public PanelRushClock {
public:
    using ContinueBtnPlayDelegate = Action<>;
    using TimeOutDelegate         = Action<>;
    void SetDelegate(const ContinueBtnPlayDelegate& continuePlayDelegate, const TimeOutDelegate& timeOutDelegate) {
        m_continuePlayDelegate = continuePlayDelegate, m_TimeOutDelegate = timeOutDelegate;
    }

private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnTimeOut() override { m_TimeOutDelegate(); }
    void OnPlay();

    Ref<Label>              labelCash;
    ContinueBtnPlayDelegate m_continuePlayDelegate;
    TimeOutDelegate         m_TimeOutDelegate;
    float                   m_shopTime = 0;  // so long it waits for the shop to come up

    FIELDS(labelCash)
    OPERATIONS(OnPlay)
};

}  // namespace bowling
