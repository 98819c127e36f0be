/*
 * Shows the current page in the bar and leads to other pages. SetShopState stores the page, and
 * both OnUpdate and OnTab rely on that stored value. Tabs and counters are found by the names of
 * their objects, so renaming an object changes what the code does with it. Counters are frozen and
 * released as the bar loses and gains focus.
 */
#include "shop/frame/PanelShopT.h"
#include "ui/TimeLeft.h"

#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopUI.h"
#include "ui/BalanceCounter.h"

namespace bowling {

COMPONENT(PanelShopT, UIPopupPanel)

void PanelShopT::SetShopState(ShopState state) {
    m_state = state;
    labelState->SetKey("ShopT_" + std::string(NameOf(state)));
    bool isCurrency = false;
    for (Object* const tab : tabs->Children()) {
        const bool isHere   = tab->Name() == NameOf(state);
        const bool isChance = tab->Name() == "Chip" || tab->Name() == "Ticket";
        tab->SetActive(!isChance || !AccountManager::Instance()->IsDeliberate);
        tab->Get<Toggle>()->SetOn(isHere);
        // Stays false if no tab bears the page's name, and then the whole row of tabs is hidden
        // below.
        isCurrency |= isHere;
    }
    tabs->SetActive(isCurrency);
}

void PanelShopT::ShowTopType(std::string_view type) {
    for (Object* const counter : counters->Children()) {
        const bool isItem = counter->Name() == "NoGutter" || counter->Name() == "SizeUp";
        // Looks for the counter's name within the type: "CashChip" shows Cash and Chip but not
        // Diamond. The two item counters do not occur in "Item" by name and are therefore matched
        // separately.
        counter->SetActive(isItem ? type == "Item" : type.find(counter->Name()) != std::string_view::npos);
    }
}

/// What a purchase has brought is counted when its popups are gone and the player can see it.
void PanelShopT::Freeze(bool isFrozen) {
    for (Object* const counter : counters->Children()) counter->Get<BalanceCounter>()->Freeze(isFrozen);
}

void PanelShopT::OnUpdate() {
    // The time label is optional too but is not checked itself, so a layout with this object needs
    // the label as well.
    if (!RePurchaseObject) return;
    const ShopInfoManager& shop   = *ShopInfoManager::Instance();
    const bool             isOpen = m_state == ShopState::Special && shop.IsPurchaseBonusTime();
    Switch(RePurchaseObject, isOpen);
    if (!isOpen) return;
    const TimeSpan left = shop.RePurchaseBonusEndTime - OVNetwork::Instance()->ServerTime();
    textSpecialRePurchaseTime->SetText(Localisation::Get("RepurchaseBonusLeftTime", TimeLeft::Clock(left)));
}

void PanelShopT::OnTab(Object* tab) {
    int        state  = 0;
    const bool isPage = ReadEnum(tab->Name(), EnumNames(m_state), state);
    SetShopState(m_state);  // until the other page is there
    // A tab whose name is no page, or that of the current page, leads nowhere.
    if (isPage && ShopState(state) != m_state) ShopUI::ChangeTo(ShopState(state));
}
void PanelShopT::OpenCash() { ShopUI::OpenCashShop(); }
void PanelShopT::OpenChip() { ShopUI::OpenChipShop(); }
void PanelShopT::OpenDiamond() { ShopUI::OpenDiamondShop(); }

}  // namespace bowling
