/*
 * Lets the player change equipment in a match through the browser in gear. The first popup
 * remembers what he has on opening and closes once that differs; the second goes without this
 * watch and picks its opening title itself.
 */
#include "shop/equipment/PanelPopupChangeEquipment.h"

#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "shop/equipment/PanelBallMain.h"

namespace bowling {

COMPONENT(PanelPopupChangeEquipment, UIPopupPanel)
COMPONENT(PanelPopupChangeBall, PanelPopupChangeEquipment)

static bool IsRush() { return PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::MinigameRolltheBall; }

// Use and count together catch both events: from ball 5 in use and 8 owned, putting on another
// changes the first number, and buying one makes the second 9.
static std::vector<std::pair<int, int>> WhatIsHis() {
    using Title = EquipmentKind::Title;
    std::vector<std::pair<int, int>> his;
    for (const EquipmentKind kind : {Title::Ball, Title::Pin, Title::Lane}) his.emplace_back(kind.InUse(), kind.Count());
    return his;
}

void PanelPopupChangeEquipment::OpenOn(EquipmentBrowser::Title title) {
    gear->ShowTitle(EquipmentKind::Title::Pin, !IsRush());
    gear->ShowTitle(EquipmentKind::Title::Lane, !IsRush());
    // Drops what the browser remembers before the title is opened.
    gear->Forget();
    gear->TitleClickButton(title);
}

void PanelPopupChangeEquipment::OnIn(bool) {
    PanelBallMain::_isShop = false;
    OpenOn(EquipmentKind::Title::Ball);
    m_last = WhatIsHis();
    AccountManager::Changed += Bind<&PanelPopupChangeEquipment::OnAccountChanged>(this);
}

void PanelPopupChangeEquipment::OnAccountChanged() {
    // The account also changes for other reasons, which leave the popup open. One that is already
    // leaving is not sent out twice.
    if (WhatIsHis() != m_last && !IsLeaving()) Out();
}

void PanelPopupChangeEquipment::OnOut() {
    AccountManager::Changed -= Bind<&PanelPopupChangeEquipment::OnAccountChanged>(this);
    // Emptied before it is called, so a listener may set a new one for the next time without
    // losing it.
    std::exchange(onCloseChangeBall, {})();
}

void PanelPopupChangeBall::OnIn(bool isFirstCall) {
    PanelBallMain::_isShop = false;
    // The current title is read before OpenOn makes the browser forget. In the rush it is the
    // balls each time, as the other titles are hidden.
    OpenOn(isFirstCall || IsRush() ? EquipmentKind::Title::Ball : gear->CurrTitle());
}

}  // namespace bowling
