/*
 * Turns presses on titles and tiers into what the equipment shop shows: a list with tabs or a
 * page, and marks for what is new. TitleClickButton sets m_CurrTitle first, because HasTab,
 * SubClickButton and ShowAllMarks read it; for a title with a list it then hands the tier to
 * SubClickButton, which fills the list. Either way SawNews follows, storing the new ids of the
 * open page in Preferences and redrawing the marks. Buttons and pages are found by the names of
 * enumeration members, so the scene and the enumerations must be renamed together.
 */
#include "shop/equipment/EquipmentBrowser.h"

#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/storage/Preferences.h"
#include "engine/widgets/Button.h"
#include "shop/equipment/EquipmentList.h"
#include "shop/equipment/PanelBallMain.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(EquipmentBrowser, Component)

using CommonDefine::BadgeType;

// The tabs the loops below go over. Sub::Max is left out: it stands for no tab, both in m_CurrSub
// and in the news keys of titles without a list.
constexpr std::array Tiers = {EquipmentBrowser::Sub::Standard, EquipmentBrowser::Sub::Premium, EquipmentBrowser::Sub::Special};

/// Balls, pins and lanes have lists; in the older layouts only balls have tiers.
static bool HasList(EquipmentBrowser::Title title) { return title <= EquipmentBrowser::Title::Lane; }

/// Of a row whose buttons are called as the members of an enumeration, the one that stands for this.
template <class Enum>
static Object* ButtonOf(const Ref<Object>& row, Enum member) {
    return row->Child(NameOf(member));
}
template <class Enum>
static void Choose(const Ref<Object>& row, Enum member) {
    // Turns the others off as well as the chosen one on. Every child needs a Toggle, since the
    // result is used without a test.
    for (Object* const child : row->Children()) child->Get<Toggle>()->SetOn(child->Name() == NameOf(member));
}

void EquipmentBrowser::TitleClickButton(Title title, Sub sub, int viewID) {
    if (title == m_CurrTitle) return;
    m_CurrTitle = title;
    // Without this, going from Standard balls to Standard pins would end at the early return of
    // SubClickButton, and the list would keep the balls.
    m_CurrSub   = Sub::Max;
    Choose(titles, title);
    HidePages();
    if (Object* const page = pages && !HasList(title) ? ButtonOf(pages, title) : nullptr) page->SetActive(true);
    list->SetActive(HasList(title));
    if (PanelBallMain::_isShop)
        ShopUI::ShowTopBarFromType(IsNewLayout() && title == Title::Ball ? "CashChip" : "CashChipDiamond");
    m_SubCategory->SetActive(HasList(title) && (IsNewLayout() || title == Title::Ball));
    if (title == Title::Ball && PanelBallMain::_isShop) ShopManager::Instance()->SawBalls();
    if (!HasList(title)) return SawNews(title, Sub::Max);
    for (const Sub tab : Tiers) ButtonOf(m_SubCategory, tab)->SetActive(HasTab(tab));
    SubClickButton(sub);
    // Comes after SubClickButton, because Show moves the list back to its start.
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
    SawNews(m_CurrTitle, sub);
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
    // A press on the title already open returns early from TitleClickButton, so the toggles are
    // set from m_CurrTitle once more, whatever the press did to them.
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
    // A mark that the layout does not use is paired with None. A badge of None would equal it, so
    // the second test keeps, say, "sale" dark in the newer layout.
    for (const auto& [name, mark] : {std::pair("new", BadgeType::New),
                                     {"hot", IsNewLayout() ? BadgeType::Hot : BadgeType::None},
                                     {"sale", IsNewLayout() ? BadgeType::None : BadgeType::Sale}})
        if (Object* const shown = button->Child(name)) shown->SetActive(badge == mark && badge != BadgeType::None);
}

void EquipmentBrowser::ShowAllMarks() {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    const auto             show = [this](Object* button, BadgeType badge, bool isNews) {
        // In the newer layout a New badge goes out once its page has been seen; in the older one
        // it stays as long as the shop sets it.
        if (button) ShowMarks(button, badge == BadgeType::New && IsNewLayout() && !isNews ? BadgeType::None : badge);
    };
    for (int i = 0; i < static_cast<int>(Title::Max); ++i) {
        const auto title = static_cast<Title>(i);
        const bool isNews =
            HasList(title) ? std::ranges::any_of(Tiers, [&](Sub tier) { return IsNews(title, tier); }) : IsNews(title, Sub::Max);
        show(ButtonOf(titles, title), shop.GetTitleBadgeType(title), isNews);
    }
    for (const Sub tier : Tiers)
        show(ButtonOf(m_SubCategory, tier),
             shop.GetSubBadgeType(m_CurrTitle, CommonDefine::EquipItemTier(static_cast<int>(tier))), IsNews(m_CurrTitle, tier));
}

/// The ids of what is marked as new on a page.
static std::string NewsOn(EquipmentBrowser::Title title, EquipmentBrowser::Sub sub) {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    std::string            ids;
    const auto             add = [&ids](int id, BadgeType badge) {
        // Ids 12 and 15 give "12 15 ". The blank keeps 1 and 23 apart from 12 and 3.
        if (badge == BadgeType::New) ids += std::to_string(id) + " ";
    };
    if (HasList(title)) {
        // Tier and tab are compared by number, so both enumerations must keep the same values.
        for (const EquipmentRow& row : EquipmentKind(title).Rows())
            if (static_cast<int>(row.tier) == static_cast<int>(sub)) add(row.id, row.badge);
    } else if (title == EquipmentBrowser::Title::Country || title == EquipmentBrowser::Title::BowlingAlley) {
        for (const auto& set : title == EquipmentBrowser::Title::Country ? shop.GetCountryInfos() : shop.GetBowlingAlleyInfos())
            add(set->ID, set->Badge);
    }
    return ids;
}
static std::string SeenKey(EquipmentBrowser::Title title, EquipmentBrowser::Sub sub) {
    // Each player has keys of his own on a shared device: Ball, Standard and PID 7 give
    // NewsSeenBallStandard7.
    return std::string("NewsSeen") + NameOf(title) + NameOf(sub) + std::to_string(AccountManager::Instance()->PID);
}

/// Is there anything new that he has not seen?
bool EquipmentBrowser::IsNews(Title title, Sub sub) const {
    // Any difference counts, also an id that has gone: "12 15 " stored against "15 " now is news
    // until the page is opened again.
    return Preferences::Get(SeenKey(title, sub), "") != NewsOn(title, sub);
}
void EquipmentBrowser::SawNews(Title title, Sub sub) {
    if (IsNews(title, sub)) Preferences::Set(SeenKey(title, sub), NewsOn(title, sub));
    // Runs even if nothing was new, as the marks on the tabs depend on the title just chosen.
    ShowAllMarks();
}

}  // namespace bowling
