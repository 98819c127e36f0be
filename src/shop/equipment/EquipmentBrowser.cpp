#include "shop/equipment/EquipmentBrowser.h"

#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Button.h"
#include "shop/equipment/EquipmentList.h"
#include "shop/equipment/PanelBallMain.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(EquipmentBrowser, Component)

using CommonDefine::BadgeType;

/// Balls, pins and lanes have lists; in the older layouts only balls have tiers.
static bool HasList(EquipmentBrowser::Title title) { return title <= EquipmentBrowser::Title::Lane; }

/// Of a row whose buttons are called as the members of an enumeration, the one that stands for this.
template <class Enum>
static Object* ButtonOf(const Ref<Object>& row, Enum member) {
    return row->Child(NameOf(member));
}
template <class Enum>
static void Choose(const Ref<Object>& row, Enum member) {
    for (Object* const child : row->Children()) child->Get<Toggle>()->SetOn(child->Name() == NameOf(member));
}

void EquipmentBrowser::TitleClickButton(Title title, Sub sub, int viewID) {
    if (title == m_CurrTitle) return;
    m_CurrTitle = title;
    m_CurrSub   = Sub::Max;
    Choose(titles, title);
    HidePages();
    if (Object* const page = pages && !HasList(title) ? ButtonOf(pages, title) : nullptr) page->SetActive(true);
    list->SetActive(HasList(title));
    if (PanelBallMain::_isShop)
        ShopUI::ShowTopBarFromType(IsNewLayout() && title == Title::Ball ? "CashChip" : "CashChipDiamond");
    m_SubCategory->SetActive(HasList(title) && (IsNewLayout() || title == Title::Ball));
    ShowAllMarks();
    if (title == Title::Ball && PanelBallMain::_isShop) ShopManager::Instance()->SawBalls();
    if (!HasList(title)) return;
    for (const Sub tab : {Sub::Standard, Sub::Premium, Sub::Special}) ButtonOf(m_SubCategory, tab)->SetActive(HasTab(tab));
    SubClickButton(sub);
    if (viewID >= 0) list->ScrollTo(viewID);
}

/// In the older layout a tier may be empty, and who keeps away from chance does not see what the wheel gives.
bool EquipmentBrowser::HasTab(Sub tab) const {
    if (IsNewLayout()) return true;
    return !(tab == Sub::Special && AccountManager::Instance()->IsDeliberate) && !RowsOf(m_CurrTitle, layout, tab).empty();
}

void EquipmentBrowser::SubClickButton(Sub sub) {
    if (!HasList(m_CurrTitle) || sub == m_CurrSub) return;
    m_CurrSub = sub;
    Choose(m_SubCategory, sub);
    list->Show(m_CurrTitle, layout, sub);
}

int EquipmentBrowser::FirstRow() const { return list->FirstRow(); }

void EquipmentBrowser::HidePages() {
    if (!pages) return;
    for (Object* const page : pages->Children()) page->SetActive(false);
}

void EquipmentBrowser::ShowTitle(Title title, bool isShown) {
    if (Object* const button = ButtonOf(titles, title)) button->SetActive(isShown);
}

void EquipmentBrowser::OnClickTitleCategory(Object* go) {
    int title = 0;
    if (ReadEnum(go->Name(), EnumNames(m_CurrTitle), title)) TitleClickButton(Title(title));
    Choose(titles, m_CurrTitle);
}
void EquipmentBrowser::OnClickSubCategory(Object* go) {
    int sub = 0;
    if (ReadEnum(go->Name(), EnumNames(m_CurrSub), sub)) SubClickButton(Sub(sub));
    Choose(m_SubCategory, m_CurrSub);
}

// ---- marks ---------------------------------------------------------------------------------------------------------

/// The newer layout marks what is new or hot, the older one what is new or costs less.
void EquipmentBrowser::ShowMarks(Object* button, BadgeType badge) const {
    for (const auto& [name, mark] : {std::pair("new", BadgeType::New),
                                     {"hot", IsNewLayout() ? BadgeType::Hot : BadgeType::None},
                                     {"sale", IsNewLayout() ? BadgeType::None : BadgeType::Sale}})
        if (Object* const shown = button->Child(name)) shown->SetActive(badge == mark && badge != BadgeType::None);
}

void EquipmentBrowser::ShowAllMarks() {
    using CommonDefine::EquipItemTier;
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    for (int title = 0; title < static_cast<int>(Title::Max); ++title)
        if (Object* const button = ButtonOf(titles, Title(title))) ShowMarks(button, shop.GetTitleBadgeType(Title(title)));
    for (const EquipItemTier tier : {EquipItemTier::Normal, EquipItemTier::Premium, EquipItemTier::Special})
        if (Object* const button = ButtonOf(m_SubCategory, Sub(static_cast<int>(tier))))
            ShowMarks(button, shop.GetSubBadgeType(m_CurrTitle, tier));
}

}  // namespace bowling
