/*
 * Writes the stored texts each time the panel comes in and treats the back key as No.
 */
#include "ui/notices/PanelPopupConfirmation.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelPopupConfirmation, UIPopupPanel)

void PanelPopupConfirmation::OnIn(bool) {
    labelMsg->SetText(m_strMsg);
    labelTitle->SetText(m_strTitle);
}

void PanelPopupConfirmation::OnUpdate() {
    if (IsBackPressed()) OnNo();
}

void PanelPopupConfirmation::Answer(const OKCallbackDelegate& callback) {
    // A callback may ask anew with this same panel, which then stays.
    if (!ReopenedBy(callback)) OutNow();
}

}  // namespace bowling
