/*
 * Turns a row of equipment and the player's account into what a slot shows, what a press on it
 * does and whether he can pay. LookOf decides this from its arguments alone, while IsListed also
 * asks the account, the A/B test and whether the shop is open. RowsOf filters with IsListed and
 * then sorts for one tab. BuyableCount puts both rules together, so a change to either also
 * changes that number.
 */
#include "shop/equipment/SlotLook.h"

#include "data/AccountManager.h"
#include "services/ABTestManager.h"
#include "shop/equipment/PanelBallMain.h"

namespace bowling {

using CommonDefine::BadgeType;
using CommonDefine::CostType;
using CommonDefine::EquipItemTier;
using CommonDefine::EquipSubType;
using Action = SlotLook::Action;

constexpr int Sold = 0, Listed = 1, ByWheel = 2, ByAward = 3;  // what IsDisplayB says; Sold is for balls alone

// A copy of the balances at this moment; it has to be taken again after the account changes.
SlotAccount SlotAccount::Of(EquipmentKind kind, int id) {
    const AccountManager& account   = *AccountManager::Instance();
    const auto [pieces, pieceCount] = kind.PiecesOf(id);
    return {.level      = account.Level,
            .cash       = account.Cash,
            .chips      = account.Chip,
            .tickets    = account.Ticket,
            .diamonds   = account.Diamond,
            .hearts     = account.Stamina,
            .isMine     = kind.IsMine(id),
            .isInUse    = kind.InUse() == id,
            .pieces     = pieces,
            .pieceCount = pieceCount};
}

/// The newer layout sells nothing for tickets and hearts, the older popup no ball.
static bool CanPay(const Price& price, const SlotAccount& account, bool takesAll) {
    switch (price.type) {
        case CostType::Cash: return account.cash >= price.value;
        case CostType::Chip: return account.chips >= price.value;
        case CostType::Diamond: return account.diamonds >= price.value;
        case CostType::Ticket: return takesAll && account.tickets >= price.value;
        case CostType::Stamina: return takesAll && account.hearts >= price.value;
        // No balance of the account stands for this type, so it counts as payable here.
        case CostType::CashPurchase: return true;
        default: return false;
    }
}

/// The older layouts collect pins and lanes piece by piece; no level is asked, and all pieces together are worth a lower price.
static void LookAtCollection(SlotLook& look, const EquipmentRow& row, const SlotAccount& account) {
    // With 4 of 10 pieces, a direct price of 500 and an activation of 300, the slot offers Buy at
    // 500 and shows 40 percent. With all 10 it offers Activate at 300 with 500 struck out, and
    // collected stays at -1. Where both prices are equal, Activate is offered even without all
    // pieces, and isDirect stays true.
    const bool isSale     = row.percent != 0;
    const bool isSame     = row.activation == row.direct;
    // A design without pieces is not complete, although 0 equals 0; below it shows 0 percent and
    // is not divided by.
    const bool isComplete = account.pieceCount > 0 && account.pieces == account.pieceCount;
    look.isDirect         = isSale || isSame || !isComplete;
    look.action           = !isSale && (isComplete || isSame) ? Action::Activate : Action::Buy;
    look.due              = look.action == Action::Activate ? row.activation : row.direct;
    look.price            = isSale ? row.sale : look.due;
    if (*look.price != row.direct) look.struck = row.direct;
    if (isSale) look.percent = row.percent;
    if (!isComplete) look.collected = account.pieceCount ? account.pieces * 100 / account.pieceCount : 0;
}

SlotLook LookOf(const EquipmentRow& row, EquipmentKind kind, EquipmentLayout layout, const SlotAccount& account,
                EquipSubType tab) {
    const bool isNew = layout == EquipmentLayout::New;
    SlotLook   look;
    // In the newer layout the tab of owned things carries no badges, and a sale is not marked in
    // the other tabs either.
    const bool isQuiet = isNew && (tab == EquipSubType::Owned || row.badge == BadgeType::Sale);
    look.badge         = isQuiet ? BadgeType::None : row.badge;
    look.isForMembers  = layout == EquipmentLayout::OlderShop && row.isForMembers;
    // What he owns is settled first: no price, lock or level matters any more, and the slot can at
    // most be put to use.
    if (account.isMine) {
        look.isInUse = account.isInUse;
        look.action  = account.isInUse ? Action::None : Action::Use;
        return look;
    }
    if (isNew || kind.IsBall()) {
        const bool isByWheel = row.displayTypeB == ByWheel && (!isNew || row.tier == EquipItemTier::Special);
        const bool isTooHigh = account.level < row.buyLevel;
        // Below the level, the newer layout shows a wheel's thing without a lock but also without
        // an action. The older ones show the lock and still offer the spin.
        look.isLocked        = isTooHigh && !(isNew && isByWheel);
        if (isByWheel) {
            if (!isNew || !isTooHigh) look.action = Action::Spin;
            return look;
        }
        if (!isTooHigh) look.action = Action::Buy;
        look.due = row.price;
        // Pins and lanes priced in diamonds change to cash when the diamonds fall short: at a
        // price of 50 with 30 in hand, cashInstead is both asked and shown.
        if (isNew && row.price.type == CostType::Diamond && !kind.IsBall() && account.diamonds < row.price.value)
            look.due = {CostType::Cash, row.cashInstead};
        // What balls cost is told before one may have them.
        if (!isTooHigh || kind.IsBall()) look.price = look.due;
        if (!isNew && row.percent) {
            look.struck  = row.price;
            look.price   = row.sale;
            look.percent = row.percent;
        }
    } else {
        LookAtCollection(look, row, account);
    }
    // Worked out for locked slots too, so canPay alone does not mean that something can be bought;
    // the action has to be looked at as well.
    look.canPay = CanPay(look.due, account, layout == EquipmentLayout::OlderShop || (!isNew && !kind.IsBall()));
    return look;
}

// ---- lists ---------------------------------------------------------------------------------------------------------

static bool IsListed(const EquipmentRow& row, EquipmentKind kind, EquipmentLayout layout, EquipSubType tab, bool isMine) {
    // Compared by number, so the tiers and the tabs must keep the same values in both enums.
    // BuyableCount relies on this too when it makes a tab out of a tier.
    const bool isTier = static_cast<int>(row.tier) == static_cast<int>(tab);
    // Stands before the rules of sale, so that owned things stay in this tab even when they are no
    // longer offered.
    if (tab == EquipSubType::Owned) return isMine;
    if (layout == EquipmentLayout::New) {
        if (!kind.IsBall()) return row.displayTypeB == Listed && isTier;
        // What the wheel gives leads there, but not out of a match; who keeps away from chance does not see it.
        if (row.displayTypeB == ByWheel) return isTier && PanelBallMain::_isShop && !AccountManager::Instance()->IsDeliberate;
        return row.displayTypeB != Listed && row.displayTypeB != ByAward && !row.price.IsMoney() && !row.sale.IsMoney() && isTier;
    }
    // Countries have no page of their own here, so their balls stand among the others.
    const bool isMoney   = row.sale.IsMoney() || row.direct.IsMoney() || row.activation.IsMoney();
    const bool isSold    = kind.IsBall() && (row.displayTypeB == ByWheel || (row.displayTypeB == Sold && !isMoney));
    const bool isOffered = row.displayTypeB == Listed || isSold;
    // An owned thing passes without being on offer. Others need an offer, and where a price is in
    // money the A/B test must allow purchases too.
    if (!isMine && (!isOffered || (isMoney && !ABTestManager::Instance()->IsPurchase()))) return false;
    return isTier || !kind.IsBall();
}

std::vector<EquipmentRow> RowsOf(EquipmentKind kind, EquipmentLayout layout, EquipSubType tab) {
    std::vector<EquipmentRow> rows = kind.Rows();
    std::erase_if(rows, [=](const EquipmentRow& row) { return !IsListed(row, kind, layout, tab, kind.IsMine(row.id)); });
    // The smaller rank comes first and viewId decides within it, so a New row with viewId 9 stands
    // before a Hot one with viewId 2. Among owned things the default one goes last whatever its
    // tier. The older layouts give every row rank 0, which leaves viewId alone.
    const auto rank = [=, first = kind.DefaultId()](const EquipmentRow& row) {
        if (layout != EquipmentLayout::New) return 0;
        if (tab == EquipSubType::Owned)
            return row.id == first ? 3 : row.tier == EquipItemTier::Special ? 0 : row.tier == EquipItemTier::Premium ? 1 : 2;
        return row.badge == BadgeType::New ? 0 : row.badge == BadgeType::Hot ? 1 : 2;
    };
    std::ranges::stable_sort(rows, {}, [&](const EquipmentRow& row) { return std::pair(rank(row), row.viewId); });
    return rows;
}

int BuyableCount(EquipmentKind kind) {
    const auto layout = ABTestManager::Instance()->IsNewPinLane() ? EquipmentLayout::New : EquipmentLayout::OlderShop;
    return static_cast<int>(std::ranges::count_if(kind.Rows(), [=](const EquipmentRow& row) {
        const SlotAccount account = SlotAccount::Of(kind, row.id);
        const SlotLook    look    = LookOf(row, kind, layout, account);
        const bool        isSold  = look.action == Action::Buy || look.action == Action::Activate;
        // Each row is tested against the tab of its own tier, so it counts once, and not at all if
        // that tab would not list it. Owned things and those from the wheel drop out before, by
        // their action.
        return isSold && look.canPay && IsListed(row, kind, layout, EquipSubType(static_cast<int>(row.tier)), account.isMine);
    }));
}

}  // namespace bowling
