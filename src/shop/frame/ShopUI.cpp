/*
 * Keeps the shop's pages as a stack and leads the player in and back out. A currency page goes
 * from Open, perhaps by way of a request for offers, to OpenRequested and Push; equipment and
 * direct calls go straight to Push. The first page brings the frame and begins a visit at
 * ShopManager, and Back from the last one or CloseAll ends both. One page is up at a time, and the
 * others wait in the stack as mere states. Purchase sounds and the showing of a new ball are
 * handled here too.
 */
#include "shop/frame/ShopUI.h"

#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "core/Countdown.h"
#include "core/PhaseManager.h"
#include "core/define/Player.h"
#include "data/AccountManager.h"
#include "data/awards/AchievementManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/text/Localisation.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "shop/currency/PanelPopupIng.h"
#include "shop/currency/PanelShopCategory.h"
#include "shop/equipment/PanelShopEquipMent.h"
#include "shop/frame/PanelPopupShopBack.h"
#include "shop/frame/PanelShopBackBtn.h"
#include "shop/frame/PanelShopMain.h"
#include "shop/frame/PanelShopT.h"
#include "shop/frame/ShopManager.h"
#include "shop/offers/PanelShopLimitedEdition.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(ShopUI, Component)

using CommonDefine::EquipItemTier;
using CommonDefine::EquipTitleType;

static bool IsNewLayout() { return ABTestManager::Instance()->IsNewPinLane(); }
static bool IsRestricted() { return AccountManager::Instance()->IsDeliberate; }

// ---- asking for a page ---------------------------------------------------------------------------------------------

void ShopUI::Open(State state, bool replacesTop) {
    // Who keeps away from chance gets the special offers in place of chips and tickets.
    const bool isByChance = state == State::Chip || state == State::Ticket;
    if (isByChance && IsRestricted()) state = State::Special;
    // One request is remembered: a second Open before the answer overwrites the first, and the
    // answer brings up the newer page.
    m_CurOpenState = state;
    // Noted now, as the answer may come after the player has moved to another page.
    m_replaced     = replacesTop && !m_llistState.empty() ? m_llistState.back() : State::None;
    // With an offer running, or for the special page, nothing is asked and the page comes up at
    // once. Otherwise touches are held off until the answer.
    if (state == State::Special || bIsEvent()) return OpenRequested();
    UIPopupPanelManager::Instance()->OpenTouchDefence(10);
    OVNetwork::Instance()->CashShopEventInfoReq(Bind<&ShopUI::OpenAnswered>(this));
}

// After CloseAll the state is None, for which Push finds no page: the late answer then just lifts
// the touch defence.
void ShopUI::OpenAnswered() {
    OpenRequested();
    UIPopupPanelManager::Instance()->CloseTouchDefence();
}

// The new page goes on before the old one leaves the stack, since Push takes out whatever is on
// top and an empty stack would begin a new visit. From Main, Cash a change to Chip gives Main,
// Cash, Chip and then Main, Chip, so Back leads to Main.
void ShopUI::OpenRequested() {
    const State replaced = std::exchange(m_replaced, State::None);
    Push(m_CurOpenState);
    // Changing to the page that is already there must not erase it.
    if (replaced != m_CurOpenState) std::erase(m_llistState, replaced);
}

void ShopUI::OpenShopFor(CommonDefine::CostType type) {
    using CommonDefine::CostType;
    if (type == CostType::Cash) OpenCashShop();
    if (type == CostType::Chip) OpenChipShop();
    if (type == CostType::Diamond) OpenDiamondShop();
    if (type == CostType::Ticket) OpenTicketShop();
    if (type == CostType::Stamina) OpenStaminaShop();
}

void ShopUI::OpenEquipmentShop(EquipTitleType eOpenTapType, bool open_mainshop) {
    // Overrides a page still waiting for its offers: the late answer asks for Equipment, which
    // Push ignores while it is on top.
    Instance()->m_CurOpenState                                                           = State::Equipment;
    (IsNewLayout() ? PanelShopEquipMent::_eOpenTitleType : PanelShopBall::_eOpenTapType) = eOpenTapType;
    // Puts the main page underneath, so that the way back from the equipment leads there.
    if (open_mainshop) Instance()->Push(State::Main);
    Instance()->Push(State::Equipment);
}

// ---- pages and the way back ----------------------------------------------------------------------------------------

UIPopupPanel* ShopUI::PageOf(State state) {
    // A state without a page gives null, and Push turns it away; whatever is in the stack
    // therefore has a page.
    switch (state) {
        case State::Main: return Prefabs().panelShopMain();
        case State::Equipment:
            if (IsNewLayout()) return Prefabs().panelShopBallNew();
            return Prefabs().panelShopBall();
        case State::Cash: return Prefabs().panelShopCash();
        case State::Chip: return Prefabs().panelShopChip();
        case State::Power: return Prefabs().panelShopPower();
        case State::Ticket: return Prefabs().panelShopTicket();
        case State::Special: return Prefabs().panelShopSpecial();
        case State::Diamond: return Prefabs().panelShopDiamond();
        case State::Stamina: return Prefabs().panelShopStamina();
        default: return nullptr;
    }
}

// Does nothing for a state without a page or for the one already on top.
void ShopUI::Push(State state) {
    UIPopupPanel* const page = PageOf(state);
    if (!page || (!m_llistState.empty() && m_llistState.back() == state)) return;
    // The first page comes up together with its frame, and the level they reach is kept for the
    // pages that follow.
    if (m_llistState.empty()) {
        Prefabs().panelShopBackBtn()->AddBackBtnClickDelegate(Bind<&ShopUI::Back>(this));
        ShopManager::Instance()->OpenShop(this);
        UIPopupPanelManager::PlayPopup(page,
                                       {Ref<UIPopupPanel>(Prefabs().panelShopTop()), Ref<UIPopupPanel>(Prefabs().panelShopBack()),
                                        Ref<UIPopupPanel>(Prefabs().panelShopBackBtn())});
        m_level = UIPopupPanelManager::CurrentLevel();
    } else {
        // Has to come before the stack changes, because it takes out the page of the last state.
        TakeTopOut();
        m_nextPage = Run(ShowPage(page));
    }
    // A state is in the stack once at most: Cash asked for in Main, Cash, Chip gives Main, Chip,
    // Cash, and the way back does not pass it twice.
    std::erase(m_llistState, state);
    m_llistState.push_back(state);
    ShowFrame(state);
    AchievementManager::Instance()->NotifyAchievement(CommonDefine::AchievementType::EnterShop);
}

// The page is taken out while its state is still on top; then the one below is played again, or
// the frame goes with the last.
void ShopUI::Back() {
    if (m_llistState.empty()) return;
    TakeTopOut();
    m_llistState.pop_back();
    if (m_llistState.empty()) {
        TakeFrameOut();
    } else {
        // The equipment page gets the chance to restore its last view before it is shown again.
        if (m_llistState.back() == State::Equipment && IsNewLayout()) Prefabs().panelShopBallNew()->ReturnToLast();
        m_nextPage = Run(ShowPage(PageOf(m_llistState.back())));
        ShowFrame(m_llistState.back());
    }
    m_CloseDelegate();
}

// Takes out just the top page, since those below have left already. The close delegate is not
// called, unlike in Back.
void ShopUI::CloseAll() {
    ShopUI* const shop = Existing();
    if (!shop) return;
    shop->m_CurOpenState = State::None;  // a page that waits for its offers would come up in the middle of a match
    // Done even with an empty stack, as this popup can be up without the shop.
    ClosePurchasingPopup();
    if (shop->m_llistState.empty()) return;
    shop->TakeTopOut();
    shop->m_llistState.clear();
    shop->TakeFrameOut();
}

/// Beside its frame, whose buttons a page on a higher level would cover: the popup that has led to it may still be leaving.
Routine ShopUI::ShowPage(Ref<UIPopupPanel> page) {
    // With the shop on level 2 and a popup on level 3, the page waits until the level is 2 or
    // less.
    co_await Until([this] { return UIPopupPanelManager::CurrentLevel() <= m_level; });
    UIPopupPanelManager::Play(page);
}

// Needs a stack that is not empty. The routine is stopped first, or a page still waiting for its
// level would come up after it had been taken out.
void ShopUI::TakeTopOut() {
    Stop(m_nextPage);
    UIPopupPanel* const page = PageOf(m_llistState.back());
    UIPopupPanelManager::Unqueue(page);  // the page before it may still be leaving
    page->Out();
}

// CloseShop matches the OpenShop in Push; both use this component as the visitor.
void ShopUI::TakeFrameOut() {
    Prefabs().panelShopBackBtn()->Out();
    Prefabs().panelShopTop()->Out();
    Prefabs().panelShopBack()->Out();
    ShopManager::Instance()->CloseShop(this);
}

// Asks the background rather than the stack, which is already empty while the frame leaves.
bool ShopUI::IsOpenedShop() { return Prefabs().panelShopBack()->IsActive(); }

// Dresses the frame for the page on top; Push and Back both call it after the stack has changed.
void ShopUI::ShowFrame(State state) {
    Prefabs().panelShopTop()->SetShopState(state);
    if (state != State::Equipment)  // whose pages choose for themselves
        ShowTopBarFromType(state == State::Ticket    ? "Ticket"
                           : state == State::Stamina ? "Heart"
                           : state == State::Diamond ? "Diamond"
                           : state == State::Power   ? "Item"
                                                     : "CashChipDiamond");
    const auto background = Prefabs().panelShopBack();
    // Three cases: the usual text, the free pack for a restricted player outside Korean, and in
    // Korean a bottom part that is hidden on Main, Equipment and Chip.
    if (!IsRestricted())
        background->SetShopText(state);
    else if (Localisation::Language() != "Korean")
        background->ActiveFreePackObj();
    else
        background->SetVisibleBottom(state != State::Main && state != State::Equipment && state != State::Chip, state);
}

void ShopUI::ShowTopBarFromType(std::string_view mode) { Prefabs().panelShopTop()->ShowTopType(mode); }

// ---- waiting -------------------------------------------------------------------------------------------------------

void ShopUI::OpenPurchasingPopup(bool isRestoring) { Prefabs().panelPopupIng()->OpenPurchasing(isRestoring); }
// Shares its panel with the purchase popup, which is why one closing call serves both.
void ShopUI::OpenRefreshActorData() { Prefabs().panelPopupIng()->OpenRefreshActorData(); }
bool ShopUI::IsOpenPurchasingPopup() { return PanelPopupIng::IsPopup; }
void ShopUI::ClosePurchasingPopup() {
    if (PanelPopupIng::IsPopup) Prefabs().panelPopupIng()->Out();
}

// ---- sounds --------------------------------------------------------------------------------------------------------

static void Hear(const ShopUI::Clip& clip, AudioType type = AudioType::Effect) {
    AudioManager::Instance()->PlayAudioClip(clip, type);
}

// Two clips for what has its own sound, that one and then the general one for buying; equipment
// bought as a product gets the general one alone.
void ShopUI::PurchaseSuccess(const CashShopInfo& product) {
    using CommonDefine::ProductType;
    const ShopUI& shop = *Instance();
    switch (product.productType) {
        case ProductType::Cash: Hear(shop.cashAudioClip); break;
        case ProductType::Chip: Hear(shop.chipAudioClip); break;
        case ProductType::Ticket: Hear(shop.ticketAudioClip); break;
        case ProductType::InGameItem: {
            const auto item     = ShopInfoManager::Instance()->GetPackageItemInfo(product.packageItemID);
            // A package whose item is not found gets the ordinary item sound.
            const bool isSizeUp = item && item->itemId == static_cast<int>(CommonDefine::InGameItem::SizeUp);
            Hear(isSizeUp ? shop.inGameItemSizeUpAudioClip : shop.inGameItemAudioClip);
            break;
        }
        case ProductType::Special:
        case ProductType::DailyNonPUItem: Hear(shop.specialAudioClip); break;
        default: break;
    }
    Hear(shop.buyAudioClip);
}

void ShopUI::PurchaseSuccess(State thing) {
    // The wheel has its own sounds for what it gives.
    if (PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::MinigameRullet) return;
    if (thing == State::Ball) Hear(Instance()->ballAudioClip, AudioType::Voice);
    Hear(Instance()->buyAudioClip);
}

void ShopUI::EquipBall() { Hear(Instance()->equipBallAudioClip); }

// ---- a new ball ----------------------------------------------------------------------------------------------------

void ShopUI::PurchaseSpecialBall(int itemID, int previousLevel) {
    // One ball waits at a time: a newer one stops the routine of the one before.
    ShopUI& shop = *Instance();
    shop.Stop(shop.m_specialBall);
    shop.m_specialBall = shop.Run(shop.ShowSpecialBall(itemID, previousLevel));
}

/// Not if a friend's match or a cut of the line has closed them: he is elsewhere then.
Routine ShopUI::ShowSpecialBall(int itemID, int previousLevel) {
    // Nothing is shown if no level was noted, or if no popup lies above it when the routine
    // starts.
    if (previousLevel < 0 || UIPopupPanelManager::CurrentLevel() <= previousLevel) co_return;
    const auto phase = PhaseManager::Instance()->CurrentPhase();
    // With a noted level of 1 and popups up to 3, this looks again each frame until the level is
    // 1. If they stay too long, the ball is given up.
    for (const Countdown patience(10); UIPopupPanelManager::CurrentLevel() > previousLevel;) {
        if (patience.IsOver()) co_return;
        co_await NextFrame();
    }
    // The wait may have outlasted the scene he was in, so phase and connection are checked after
    // it.
    if (PhaseManager::Instance()->CurrentPhase() != phase || !OVNetwork::Instance()->IsLogin()) co_return;
    const auto ball = ShopInfoManager::Instance()->GetBallProductInfo(itemID);
    if (!ball || ball->EquipItemTier > EquipItemTier::Special) co_return;
    // Ownership is read now, not at the purchase. A special ball he does not own stays hidden from
    // a restricted player, in either layout.
    const bool isMine = EquipmentManager::Instance()->IsMyBall(itemID);
    if (!isMine && ball->EquipItemTier == EquipItemTier::Special && IsRestricted()) co_return;
    ShowProduct(EquipTitleType::Ball, itemID);
}

}  // namespace bowling
