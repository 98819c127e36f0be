// The back button at the foot of a screen. Whoever shows it says what it does, each time anew.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBtnBack : public UIPopupPanel {
public:
    using BackBtnClickDelegate = Action<>;

    void AddBackBtnClickDelegate(const BackBtnClickDelegate& clickDelegate) { m_backBtnDelegate += clickDelegate; }
    /// The one of them that was added last.
    void DeleteBackBtnClickDelegate(const BackBtnClickDelegate& clickDelegate);
    void Back() { m_backBtnDelegate(); }
    void SetBlink(bool bSW);
    /// Hidden while there is no way back.
    void ShowButton(bool isShown) { btnBack->SetActive(isShown); }

private:
    void OnUpdate() override;
    void OnOut() override;

    Ref<Object> goBlink, btnBack;
    Event<>     m_backBtnDelegate;

    FIELDS(OPTIONAL(goBlink), btnBack)
    OPERATIONS(Back)
};

}  // namespace bowling
