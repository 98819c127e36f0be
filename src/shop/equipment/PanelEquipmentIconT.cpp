/*
 * Runs the way into the equipment shop: an entry with marks for new and cheaper things, and a
 * popup panel that hides its button in a game with friends. The entry draws its marks when enabled
 * and again on each account change.
 */
#include "core/GameManager.h"
#include "core/MainMenuBadgeManager.h"
#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "services/ABTestManager.h"
#include "shop/frame/ShopUI.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Leads from the lobby and its halls into the equipment shop, and tells whether there is anything new or cheaper.
class EquipmentEntry final : public SceneComponent {
    void OnEnabled() override {
        AccountManager::Changed += Bind<&EquipmentEntry::ShowMarks>(this);
        ShowMarks();
    }
    void OnDisabled() override { AccountManager::Changed -= Bind<&EquipmentEntry::ShowMarks>(this); }

    void ShowMarks() {
        using CommonDefine::BadgeType;
        constexpr int   New = 1, Sale = 2;  // in the lobby's marks
        // Decides which source counts: the lobby's mark for the main shop in the new layout, the
        // shop's own main badge otherwise. Either holds a single value, so both icons are never
        // lit together.
        const bool      isNewLayout = ABTestManager::Instance()->IsNewPinLane();
        const int       mark        = MainMenuBadgeManager::Instance()->Get(EMAIN_MENU_ID::MainShop);
        const BadgeType badge       = ShopInfoManager::Instance()->GetMainBadgeType();
        m_IconNew->SetActive(isNewLayout ? mark == New : badge == BadgeType::New);
        m_IconSale->SetActive(isNewLayout ? mark == Sale : badge == BadgeType::Sale);
    }
    void OnOpen() { ShopUI::OpenEquipmentShop(CommonDefine::EquipTitleType::Ball, false); }

    Ref<Object> m_IconNew, m_IconSale;
    FIELDS(m_IconNew, m_IconSale)
    OPERATIONS(OnOpen)
};
COMPONENT(EquipmentEntry, Component)

class PanelEquipmentIconT final : public UIPopupPanel {
    // Asked anew at each opening, so the button follows the kind of game that is on then.
    void OnIn(bool) override { btnEquipment->SetActive(!GameManager::Instance()->IsWithFriendGame()); }

    Ref<Object> btnEquipment;
    FIELDS(btnEquipment)
};
COMPONENT(PanelEquipmentIconT, UIPopupPanel)

}  // namespace bowling
