/*
 * Opens and closes the equipment shop in its newer and older layouts. Where to open is read from
 * static fields that are written beforehand, and closing sets them back, so each target serves one
 * opening. The newer shop also keeps its last place, which ReturnToLast turns into the next
 * target.
 */
#include "shop/equipment/PanelShopEquipMent.h"

#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "shop/equipment/EquipmentSets.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelShopEquipMent, UIPopupPanel)
COMPONENT(PanelShopBall, UIPopupPanel)

using Sub = EquipmentBrowser::Sub;

void PanelShopEquipMent::OnIn(bool) {
    PanelBallMain::_isShop = true;
    // Balls, pins and lanes each have a tab and row of their own to open on; other titles take the
    // browser's defaults.
    switch (_eOpenTitleType) {
        case Title::Pin: return gear->TitleClickButton(Title::Pin, PanelPinMain::_eOpenTapType, PanelPinMain::_nViewID);
        case Title::Lane: return gear->TitleClickButton(Title::Lane, PanelLaneMain::_eOpenTapType, PanelLaneMain::_nViewID);
        case Title::Ball: return gear->TitleClickButton(Title::Ball, PanelBallMain::_eOpenTapType, PanelBallMain::_nViewID);
        default: return gear->TitleClickButton(_eOpenTitleType);
    }
}

// Call it after the shop has closed and before it opens again: OnOut saves the place and then
// clears the very targets written here.
void PanelShopEquipMent::ReturnToLast() {
    _eOpenTitleType = m_lastTitle;
    if (m_lastTitle == Title::Ball) PanelBallMain::OpenOn(m_lastSub, m_lastRow);
    if (m_lastTitle == Title::Pin) PanelPinMain::OpenOn(m_lastSub, m_lastRow);
    if (m_lastTitle == Title::Lane) PanelLaneMain::OpenOn(m_lastSub, m_lastRow);
    const Object* const page = pages->Child(NameOf(m_lastTitle));
    // Only pages made of sets have this component, and they find their last set themselves.
    if (EquipmentSets* const sets = page ? page->Get<EquipmentSets>() : nullptr) sets->ReturnToLast();
}

void PanelShopEquipMent::OnOut() {
    // The place must be read before gear->Forget.
    m_lastTitle     = gear->CurrTitle();
    m_lastSub       = gear->CurrSub();
    m_lastRow       = gear->FirstRow();
    _isShop         = false;
    _eOpenTitleType = Title::Ball;
    gear->Forget();
    PanelBallMain::Forget();
    PanelPinMain::Forget();
    PanelLaneMain::Forget();
}

void PanelShopBall::OnIn(bool) {
    PanelBallMain::_isShop = true;
    const auto& alleys     = ShopInfoManager::Instance()->GetBowlingAlleyInfos();
    // The title of the alleys shows only if the player owns at least one whole set.
    gear->ShowTitle(Title::BowlingAlley, std::ranges::any_of(alleys, [](const auto& alley) {
                        return EquipmentManager::Instance()->IsMyEquipmentGroup(alley.get());
                    }));
    // Only balls have a tab and row of their own here; the other titles open on the standard tab
    // with the panel's shared row.
    const bool isBall = _eOpenTapType == Title::Ball;
    gear->TitleClickButton(_eOpenTapType, isBall ? PanelShopBallMain::_eOpenTapType : Sub::Standard,
                           isBall ? PanelShopBallMain::_nViewID : _nViewID);
}

// Unlike the newer shop, this one saves no place: the next opening is on the balls unless told
// otherwise.
void PanelShopBall::OnOut() {
    _eOpenTapType = Title::Ball;
    _nViewID      = -1;
    gear->Forget();
    PanelShopBallMain::Forget();
}

}  // namespace bowling
