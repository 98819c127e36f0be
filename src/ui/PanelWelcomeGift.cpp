/*
 * Writes the account's login amounts of cash, chips and tickets into three labels whenever OnIn
 * runs, on the first call or later.
 */
#include "ui/PanelWelcomeGift.h"

#include "data/AccountManager.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelWelcomeGift, UIPopupPanel)

void PanelWelcomeGift::OnIn(bool) {
    const AccountManager& account = *AccountManager::Instance();
    labelCash->SetText(std::to_string(account.LoginCash));
    labelChip->SetText(std::to_string(account.LoginChip));
    labelTicket->SetText(std::to_string(account.LoginTicket));
}

}  // namespace bowling
