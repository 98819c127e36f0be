// Counts down before the ball rolls again, after a pause or a crash.
#pragma once

#include "minigames/rush/PanelRushClock.h"

namespace bowling {

class PanelPopupBowlingRushContinueNumber final : public PanelRushClock {
public:
    using ContinuePlayDelegate = Action<bool>;
    void SetDelegate(const ContinuePlayDelegate& continuePlayDelegate, bool isPause) {
        m_continuePlayDelegate = continuePlayDelegate, m_isPause = isPause;
    }

private:
    void OnTimeOut() override { m_continuePlayDelegate(m_isPause); }

    ContinuePlayDelegate m_continuePlayDelegate;
    bool                 m_isPause = false;
};

}  // namespace bowling
