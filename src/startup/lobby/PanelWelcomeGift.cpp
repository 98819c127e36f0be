#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// What a new player finds in the purse on the first day.
class PanelWelcomeGift final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;

    Ref<Label> labelCash, labelChip, labelTicket;
    FIELDS(labelCash, labelChip, labelTicket)
};
COMPONENT(PanelWelcomeGift, UIPopupPanel)

void PanelWelcomeGift::OnIn(bool) {
    const AccountManager& account = *AccountManager::Instance();
    labelCash->SetText(std::to_string(account.LoginCash));
    labelChip->SetText(std::to_string(account.LoginChip));
    labelTicket->SetText(std::to_string(account.LoginTicket));
}

}  // namespace bowling
