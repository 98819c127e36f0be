/*
 * Sets up the shop's entrance for the account and marks the ways that have something to show. OnIn
 * decides which buttons and which foot the account gets, then ShowMarks sets sale ribbons, badges
 * and counts from server time, offers and badge data. ShowMarks depends on no earlier state, so it
 * can run again at each focus. The remaining methods hand over to ShopUI.
 */
#include "shop/frame/PanelShopMain.h"

#include "core/MainMenuBadgeManager.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "shop/equipment/PanelShopEquipMent.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelShopMain, UIPopupPanel)

void PanelShopMain::OnIn(bool) {
    const AccountManager& account = *AccountManager::Instance();
    btnChipShop->SetActive(!account.IsDeliberate);
    btnTicketShop->SetActive(!account.IsDeliberate);
    Switch(goBottom, !account.CanRecvFreePackReward() && !account.IsADFree);
    ShowMarks();
}

void PanelShopMain::ShowMarks() {
    using CommonDefine::BadgeType;
    using CommonDefine::ProductType;
    // Read once, so that all ribbons are judged by the same moment, and by the server's clock
    // rather than the device's.
    const DateTime now       = OVNetwork::Instance()->ServerTime();
    const auto     isOnOffer = [now](ProductType type) {
        // An offer holds from its start up to but not including its end: one from 10:00 to 11:00
        // has no ribbon at 11:00 sharp. No offer for the type means no ribbon.
        const auto* offer = ShopUI::Instance()->GetCashShopEventTime(type);
        return offer && now >= offer->dtStartTime && now < offer->dtEndTime;
    };
    for (const auto& [ribbon, type] :
         {std::pair(goDiamondSale, ProductType::Diamond), std::pair(goCashSale, ProductType::Cash),
          std::pair(goChipSale, ProductType::Chip), std::pair(goTicketSale, ProductType::Ticket),
          std::pair(goPowerSale, ProductType::InGameItem), std::pair(goStaminaSale, ProductType::Stamina)})
        ribbon->SetActive(isOnOffer(type));

    // The web API counts 1 for new and 2 for sale.
    const MainMenuBadgeManager& badges  = *MainMenuBadgeManager::Instance();
    const int                   special = badges.Get(EMAIN_MENU_ID::SpecialShop), gear = badges.Get(EMAIN_MENU_ID::EquipShop);
    const BadgeType             ball        = ShopInfoManager::Instance()->GetMainBadgeType();
    const bool                  isNewLayout = ABTestManager::Instance()->IsNewPinLane();
    Switch(m_LimitedNew, special == 1);
    Switch(m_LimitedSale, special == 2);
    // The new layout takes both ball marks from the equipment entry's number, the other from the
    // badge of the ball products. A number of 2 thus gives a sale mark and no new mark.
    Switch(m_BallNew, isNewLayout ? gear == 1 : ball == BadgeType::New);
    Switch(goBallSale, isNewLayout ? gear == 2 : ball == BadgeType::Sale);

    // The labels are optional, and a count of zero hides the label instead of showing "0".
    const auto count = [](const Ref<Label>& badge, int number) {
        if (!badge) return;
        badge->SetText(std::to_string(number));
        badge->SetActive(number > 0);
    };
    count(ballCount, ShopManager::Instance()->GetPossibleBallBuyCount());
    count(pinCount, ShopManager::Instance()->GetPossiblePinBuyCount());
}

void PanelShopMain::OpenBallShop() {
    // Set before the page opens, so that it already holds while OpenEquipmentShop runs.
    PanelShopEquipMent::_isShop = true;
    ShopUI::OpenEquipmentShop(CommonDefine::EquipTitleType::Ball, false);
}
void PanelShopMain::OpenDiamond() { ShopUI::OpenDiamondShop(); }
void PanelShopMain::OpenCash() { ShopUI::OpenCashShop(); }
void PanelShopMain::OpenChip() { ShopUI::OpenChipShop(); }
void PanelShopMain::OpenPower() { ShopUI::OpenPowerShop(); }
void PanelShopMain::OpenTicket() { ShopUI::OpenTicketShop(); }
void PanelShopMain::OpenSpecial() { ShopUI::OpenSpecialShop(); }
void PanelShopMain::OpenStamina() { ShopUI::OpenStaminaShop(); }

}  // namespace bowling
