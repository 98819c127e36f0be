/*
 * Runs the pages for countries and bowling alleys: a strip of flags, the pieces of the chosen set,
 * and the buttons to buy or use it whole. OnEnabled builds the strip with MakeFlags and passes one
 * flag to OnClickFlag, which fills the slots and then the buttons. That order matters, since
 * UpdateState reads the lock levels from the slots. A change of the account runs UpdateState
 * again, and Step counts down a limited sale until DeleteSlot takes its flag away.
 */
#include "shop/equipment/EquipmentSets.h"

#include "core/DesignDataLocalization.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "shop/equipment/EquipmentSlot.h"
#include "shop/equipment/ShopImage3D.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "shop/offers/OfferPopup.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(EquipmentSets, Component)
COMPONENT(PanelBowlingAlleyMain, EquipmentSets)
COMPONENT(PanelCountryMain, EquipmentSets)

using CommonDefine::BadgeType;
using Title = EquipmentKind::Title;

static const EquipmentManager& Mine() { return *EquipmentManager::Instance(); }
static const ShopInfoManager&  Shop() { return *ShopInfoManager::Instance(); }

void EquipmentSets::OnEnabled() {
    AccountManager::Changed += Bind<&EquipmentSets::UpdateState>(this);
    // Cleared so that OnClickFlag does not take the set for the one already open and skip the
    // refresh. The former set is opened again only if m_returns was set, and that flag serves
    // once.
    const Group last  = std::exchange(m_CurrEquipGroupInfo, nullptr);
    const int   first = std::exchange(m_returns, false) && last ? last->ID : OpensOn();
    MakeFlags();
    const auto chosen =
        std::ranges::find_if(m_listSlots, [first](const auto& flag) { return flag->EquipGroupInfo()->ID == first; });
    const bool isFound = chosen != m_listSlots.end();
    SetDragePanel(isFound ? static_cast<int>(chosen - m_listSlots.begin()) : 0);
    // If the wanted set is no longer listed, the first flag is opened instead.
    if (!m_listSlots.empty()) OnClickFlag(isFound ? *chosen : m_listSlots.front());
}

void EquipmentSets::OnDisabled() { AccountManager::Changed -= Bind<&EquipmentSets::UpdateState>(this); }

// ---- the strip -----------------------------------------------------------------------------------------------------

bool EquipmentSets::IsListed(const Group& group) const {
    // What the player owns stays listed, even when it is hidden or its sale is over. Other sets
    // need the newer layout, IsDisplay and, for an alley with a store product, a running sale.
    if (Mine().IsMyEquipmentGroup(group.get())) return true;
    const bool isOnSale = IsCountry() || group->CashShopID < 1 || Shop().IsInProductRemainTime(group->CashShopID);
    return layout == EquipmentLayout::New && group->IsDisplay && isOnSale;
}

void EquipmentSets::MakeFlags() {
    for (const auto& flag : m_listSlots) flag->Owner()->Destroy();
    m_listSlots.clear();
    m_BaseFlag->Owner()->SetActive(false);

    std::vector<Group> groups = IsCountry() ? Shop().GetCountryInfos() : Shop().GetBowlingAlleyInfos();
    std::erase_if(groups, [this](const Group& group) { return !IsListed(group); });
    // Sorted by badge, then by ViewID: a New set with ViewID 9 gives (0, 9) and comes before a Hot
    // one with ViewID 1, which gives (1, 1). Equal pairs keep the order of the table.
    std::ranges::stable_sort(groups, {}, [](const Group& group) {
        return std::pair(group->Badge == BadgeType::New ? 0 : group->Badge == BadgeType::Hot ? 1 : 2, group->ViewID);
    });
    Switch(m_content, !groups.empty());
    Switch(m_labelReady, groups.empty());
    for (const Group& group : groups) {
        // The base flag is only a pattern and was hidden above, so each copy has to be made
        // active.
        Object* const flag = m_BaseFlag->Owner()->Copy(m_FlagGrid->Owner());
        flag->SetActive(true);
        m_listSlots.emplace_back(flag->Get<PanelFlagSlot>())->Play(group, Bind<&EquipmentSets::OnClickFlag>(this));
    }
    m_FlagGrid->Reposition();
}

int EquipmentSets::FirstVisible() const {
    // The strip moves left as it advances, hence the minus: at x = -400 with cells 200 wide, flag
    // 2 comes first.
    return static_cast<int>(std::lround(-m_FlagDragPanel->Owner()->LocalPosition().x / m_FlagGrid->cellWidth));
}

void EquipmentSets::SetDragePanel(int index) {
    // Stops the strip from being moved past its end. If MOVE_VALUE were 4, ten flags would give 6
    // as the last start, and index 8 would become 6; a shorter strip stays at 0.
    const int last = std::max(0, static_cast<int>(m_listSlots.size()) - MOVE_VALUE);
    m_FlagDragPanel->MoveTo({-m_FlagGrid->cellWidth * static_cast<float>(std::clamp(index, 0, last)), 0, 0});
}

/// The sale of the chosen set has ended.
void EquipmentSets::DeleteSlot() {
    const auto over =
        std::ranges::find_if(m_listSlots, [this](const auto& flag) { return flag->EquipGroupInfo() == m_CurrEquipGroupInfo; });
    if (over == m_listSlots.end()) return;
    (*over)->Owner()->Destroy();
    m_listSlots.erase(over);
    m_FlagGrid->Reposition();
    SetDragePanel(FirstVisible());
    // Opening the next set checks its time as well, so this may lead back here if that sale is
    // over too. It ends because each round removes a flag.
    if (!m_listSlots.empty()) OnClickFlag(m_listSlots.front());
}

// ---- the chosen set ------------------------------------------------------------------------------------------------

void EquipmentSets::OnClickFlag(PanelFlagSlot* flag) {
    // A second press on the open set only resets the camera of the 3D picture.
    if (flag->EquipGroupInfo() == m_CurrEquipGroupInfo) {
        if (m_ShopImage3D) m_ShopImage3D->InitShopCamera();
        return;
    }
    m_CurrEquipGroupInfo = flag->EquipGroupInfo();
    for (const auto& other : m_listSlots) other->SetSelectFlag(other == flag);
    UpdateSlotState();
    UpdateState();
}

void EquipmentSets::UpdateSlotState() {
    std::map<Title, int> things;
    // One item is kept for each kind; if a package has two, the later one wins. Items of other
    // kinds, or unknown to the catalogue, are passed over.
    for (const auto& item : Shop().GetPackageItemInfos(m_CurrEquipGroupInfo->PackageItemID))
        if (const auto kind = EquipmentKind::Of(item->packageItemType); kind && kind->Knows(item->itemId))
            things[kind->title] = item->itemId;
    for (const auto& [slot, kind] : {std::pair(m_SlotBall, Title::Ball), std::pair(m_SlotPin, Title::Pin),
                                     std::pair(m_SlotLane, Title::Lane), std::pair(m_SlotInterior, Title::BowlingAlley)}) {
        if (!slot) continue;
        slot->Owner()->SetActive(things.contains(kind));
        if (things.contains(kind)) slot->Play(kind, EquipmentKind(kind).RowOf(things[kind]));
    }
    // Indexing the map adds a 0 for each missing kind, so this must stay after the loop, whose
    // `contains` would otherwise find them all.
    if (m_ShopImage3D)
        m_ShopImage3D->Set3DTexture(things[Title::Ball], things[Title::Pin], things[Title::Lane], things[Title::BowlingAlley]);
}

/// Is there anything of it that he does not use now?
static bool NotInUse(const EquipGroupShopInfo& group) {
    // Items that are no equipment are ignored, so a set without any counts as in use.
    return std::ranges::any_of(Shop().GetPackageItemInfos(group.PackageItemID), [](const auto& item) {
        const auto kind = EquipmentKind::Of(item->packageItemType);
        return kind && kind->InUse() != item->itemId;
    });
}

void EquipmentSets::UpdateState() {
    if (!m_CurrEquipGroupInfo) return;
    const EquipGroupShopInfo& group   = *m_CurrEquipGroupInfo;
    const bool                isMine  = Mine().IsMyEquipmentGroup(&group);
    // The strictest piece locks the whole set: levels 0, 12 and 5 give 12, and 0 means nothing is
    // locked.
    const int                 level   = std::max({m_SlotBall->LockLevel(), m_SlotPin->LockLevel(), m_SlotLane->LockLevel()});
    const bool                canBuy  = !level && (!IsCountry() || Mine().IsNotHaveMyEquipmentGroup(&group));
    // Can be true for countries only; for an alley canBuy is simply the opposite of locked.
    const bool                isBegun = !level && !canBuy;  // a country is sold whole, or piece by piece
    const Price               price{group.CostType, group.CostValue, group.CashShopID};
    m_labelName->SetText(DesignDataLocalization::Instance()->Get(group.Name));
    const bool isInUse = !NotInUse(group);
    m_btnGroupSelectAll->SetActive(isMine);
    m_btnGroupSelectAll->SetKey(isInUse ? "InUse" : "UseAll");
    m_btnGroupSelectAll->looksDisabled = isInUse;
    // At most one of the two is shown, and neither for a set he owns. In the text a lock goes
    // before a begun set, and that before the price.
    for (const auto& [button, isShown] : {std::pair(m_btnGroupBuy, canBuy), std::pair(m_btnInactive, !canBuy)}) {
        if (!button) continue;
        button->SetActive(!isMine && isShown);
        button->SetText(level     ? Localisation::Get("ShopBallSlot_LockLevel", level)
                        : isBegun ? Localisation::Get("Equipment_BuyRest")
                                  : price.Text());
        button->SetIcon(level ? "lock" : isBegun ? "" : CommonDefine::CostIcon(price.type));
    }
    if (m_texFlag && IsCountry()) m_texFlag->texture = AccountInfoManager::Instance()->LoadFlagTexture(group.ImageID);
    m_CashShopInfo = !isMine && !IsCountry() && group.CashShopID > 0 ? Shop().GetCashShopInfo(group.CashShopID) : nullptr;
    // Any time left differs from 0, so UpdateLimitTime writes the clock and shows m_SellTime
    // again, even if the former set had the same seconds left.
    m_lastTotalSec = 0;
    Switch(m_SellTime, false);
    UpdateLimitTime();
}

void EquipmentSets::Step() { UpdateLimitTime(); }

void EquipmentSets::UpdateLimitTime() {
    if (!m_CashShopInfo || !m_labelSellTime) return;
    TimeSpan left;
    // Without a limit the product is dropped, so later steps return at the first test.
    if (m_CashShopInfo->shopSalesPolicy == CommonDefine::ShopSalesPolicy::Always ||
        !Shop().TryGetProductRemainTime(*m_CashShopInfo, left))
        return m_CashShopInfo.reset();
    // Fractions are cut off: with 0.7 seconds left the sale counts as over.
    const auto seconds = static_cast<int64_t>(left.TotalSeconds());
    if (seconds <= 0) return DeleteSlot();
    // The text is set only when the whole second changes, however often Step runs.
    if (std::exchange(m_lastTotalSec, seconds) == seconds) return;
    m_labelSellTime->SetText(TimeLeft::Clock(left));
    Switch(m_SellTime, true);
}

// ---- what is pressed -----------------------------------------------------------------------------------------------

void EquipmentSets::OnGroupBuy() {
    if (!m_CurrEquipGroupInfo) return;
    const EquipGroupShopInfo& group = *m_CurrEquipGroupInfo;
    // Real money goes through the store and must leave before CanPay, which serves the other
    // currencies.
    if (group.CostType == CommonDefine::CostType::CashPurchase) return ShopManager::Instance()->Purchase(group.CashShopID);
    if (!ShopManager::CanPay(group.CostType, group.CostValue)) return ShopUI::OpenShopFor(group.CostType);
    ShopUI::OpenPurchasingPopup();
    OVNetwork::Instance()->BuyEquipGroupReq(group.ID);
}

void EquipmentSets::OnGroupSelectAll() {
    // Tested again here, so a press while all of it is in use sends nothing. The request takes the
    // package's id, whereas buying takes that of the group.
    if (m_CurrEquipGroupInfo && NotInUse(*m_CurrEquipGroupInfo))
        OVNetwork::Instance()->ChangeEquipGroupReq(m_CurrEquipGroupInfo->PackageItemID);
}

}  // namespace bowling
