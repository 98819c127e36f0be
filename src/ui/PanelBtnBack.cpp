/*
 * Runs the added handlers when the back key is pressed while the button is switched on, and drops
 * them on closing, so none carries over to the next use.
 */
#include "ui/PanelBtnBack.h"

namespace bowling {

COMPONENT(PanelBtnBack, UIPopupPanel)

void PanelBtnBack::DeleteBackBtnClickDelegate(const BackBtnClickDelegate& clickDelegate) {
    auto&      handlers = m_backBtnDelegate.handlers;
    const auto last     = std::find(handlers.rbegin(), handlers.rend(), clickDelegate);
    // A reverse iterator's base lies one element after it, hence the step by std::next.
    if (last != handlers.rend()) handlers.erase(std::next(last).base());
}

void PanelBtnBack::SetBlink(bool bSW) {
    if (goBlink) goBlink->SetActive(bSW);
}

void PanelBtnBack::OnUpdate() {
    if (IsBackPressed() && btnBack->IsSelfActive()) Back();
}

void PanelBtnBack::OnOut() {
    SetBlink(false);
    ShowButton(true);
    m_backBtnDelegate.Clear();
}

}  // namespace bowling
