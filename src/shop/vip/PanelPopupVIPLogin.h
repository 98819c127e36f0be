// The members' gift of the day.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class MemberGifts;

class PanelPopupVIPLogin : public UIPopupPanel {
protected:
    void         OnIn(bool isFirstCall) override;
    void         OnOut() override;
    void         OnUpdate() override;
    // Also runs on the back key, through OnUpdate; virtual so that a derived panel can decide
    // whether to ask.
    virtual void GetReward();

private:
    void OnAnswered();

    Ref<MemberGifts> gifts;
    // Cleared in OnIn, set by OnAnswered, read in OnOut.
    bool             m_isAnswered = false;

    FIELDS(gifts)
    OPERATIONS(GetReward)
};

}  // namespace bowling
