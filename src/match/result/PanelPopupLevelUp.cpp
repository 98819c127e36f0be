/*
 * Fills the popup each time it comes in, from the level now reached and the number of levels
 * gained. The rewards are asked for in one call, and a reward that brings nothing is hidden.
 */
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/ChangedAccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "modes/stages/OpenedHall.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Congratulates on a new level, and tells what it has brought.
class PanelPopupLevelUp final : public UIPopupPanel {
    void OnIn(bool) override {
        const int level = AccountManager::Instance()->Level, levels = ChangedAccountManager::Instance()->NewLevels;
        // The call below fills these in by reference. An amount that stays 0 hides its reward.
        int       chip = 0, cash = 0, ticket = 0;
        AccountInfoManager::Instance()->GetLevelUpReward(level, chip, cash, ticket, levels);
        labelLevel->SetText(std::to_string(level));
        const auto show = [](const Ref<Object>& reward, const Ref<Label>& label, int amount) {
            // With 500 chips and 0 cash, the chip object shows and the cash object goes; the label
            // is set in either case.
            reward->SetActive(amount > 0);
            label->SetText(Localisation::Get("Number", amount));
        };
        show(chipObject, labelChipRewardCount, chip);
        show(cashObject, labelCashRewardCount, cash);
        show(ticketObject, labelTicketRewardCount, ticket);
        hall->Show(level, levels);
    }

    Ref<OpenedHall> hall;
    Ref<Label>      labelLevel, labelChipRewardCount, labelCashRewardCount, labelTicketRewardCount;
    Ref<Object>     chipObject, cashObject, ticketObject;
    FIELDS(labelLevel, labelChipRewardCount, labelCashRewardCount, labelTicketRewardCount, chipObject, cashObject, ticketObject,
           hall)
};
COMPONENT(PanelPopupLevelUp, UIPopupPanel)

}  // namespace bowling
