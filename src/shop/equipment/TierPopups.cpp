/*
 * Runs the popups that follow a player as he collects pins or lanes piece by piece: the banner
 * after a win, the new piece with further draws, the offer of the whole design, the
 * congratulations and what can be collected next. The design popups keep an id and look the design
 * up again whenever they need it, so they see its current state and must cope when it is gone.
 * Requests are not answered on the spot: PieceAnswered and AccountManager::Changed bring the
 * results, and the popups listen from OnIn to OnOut.
 */
#include "shop/equipment/TierPopups.h"

#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/draw/Texture.h"
#include "engine/text/Format.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "shop/equipment/DesignBoard.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "ui/Patience.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelGotapieceT, UIPopupPanel)
COMPONENT(DesignPopup, UIPopupPanel)
COMPONENT(PanelPopupTierPieceGet, DesignPopup)
COMPONENT(PanelPopupTierInstantCollect, DesignPopup)
COMPONENT(PanelPopupTierGetCongratulations, DesignPopup)
COMPONENT(PanelPopupTierUnLock, UIPopupPanel)

static EquipmentKind KindOf(const CollectEquipmentInfo& design) {
    // Whatever is not a pin counts as a lane, so a further type would need a case of its own here.
    return design.type == CollectEquipmentInfo::Type::Pin ? EquipmentKind::Title::Pin : EquipmentKind::Title::Lane;
}

// ---- the banner ----------------------------------------------------------------------------------------------------

void PanelGotapieceT::Play() {
    const EquipmentManager& mine   = *EquipmentManager::Instance();
    const auto              design = mine.GetCollectEquipmentInfo(mine.CurrentCollectEquipmentId);
    // Without a current design there is nothing to announce, and the offer is not started either.
    if (!design) return OutNow();
    texImage->texture = KindOf(*design).IconOf(design->id);
    labelMsg->SetText(Localisation::Get("PanelGotapieceT_Msg", design->Name()));
    In();
    Run(OfferRest());
}

/// What lacks a piece or two can be had whole. He has read by now what he won.
Routine PanelGotapieceT::OfferRest() {
    constexpr float ReadingTime = 2.9f;  // then it leaves
    // Taken before the wait, to be compared after it: if the game has moved on meanwhile, the
    // offer is dropped.
    const auto      phase       = PhaseManager::Instance()->CurrentPhase();
    co_await Seconds(ReadingTime);
    // Never over something that he reads.
    if (PhaseManager::Instance()->CurrentPhase() != phase || UIPopupPanelManager::CurrentLevel() > 0) co_return;
    const int id = EquipmentInfoManager::Instance()->GetInstantActiveEquipmentIdInStage();
    // Patience is asked last, and only when there is a design to offer.
    if (id && Patience::Take(Patience::Wish)) PopupUI::OpenPopupTierInstantCollect(id);
}

void PanelGotapieceT::OnLook() {
    OutNow();
    UIPopupPanelManager::PlayPopup(Prefabs().panelPopupTierPieceGet());
}

// Refreshes the board or, if the design is gone, closes the popup. Callers that get null have only
// to stop.
std::shared_ptr<CollectEquipmentInfo> DesignPopup::Held() {
    auto design = EquipmentManager::Instance()->GetCollectEquipmentInfo(m_id);
    if (design)
        board->Show(*design);
    else
        Out();
    return design;
}

void DesignPopup::Say(const Ref<Button>& button, const Price& price) {
    button->SetText(price.Text());
    button->SetIcon(CommonDefine::CostIcon(price.type));
}

// More than a question: when it returns false, it has already opened the popup for diamonds or the
// shop for the currency that is short. It therefore belongs behind a press of a button, not in
// code that merely refreshes the view.
bool DesignPopup::CanPay(const Price& price) {
    if (ShopManager::CanPay(price.type, price.value)) return true;
    if (price.type == CommonDefine::CostType::Diamond) {
        PopupUI::OpenDiamondNeeded(static_cast<int>(price.value));
    } else {
        ShopUI::CloseAll();  // it may lie below, and its pages with it
        ShopUI::OpenShopFor(price.type);
    }
    return false;
}

// ---- the piece -----------------------------------------------------------------------------------------------------

void PanelPopupTierPieceGet::OnIn(bool) {
    // Each opening starts again with the first draw's price.
    m_reselectCount          = 1;
    m_isOpenNeedDiamondPopup = false;
    EquipmentManager::PieceAnswered += Bind<&PanelPopupTierPieceGet::OnPieceAnswered>(this);
    UpdateInfo();
}
void PanelPopupTierPieceGet::OnOut() { EquipmentManager::PieceAnswered -= Bind<&PanelPopupTierPieceGet::OnPieceAnswered>(this); }
void PanelPopupTierPieceGet::OnFocus() {
    // When he comes back from looking for money the view is left as it was, so the piece is not
    // revealed a second time and the buttons stay.
    if (!m_isOpenNeedDiamondPopup) UpdateInfo();
}

void PanelPopupTierPieceGet::UpdateInfo() {
    const EquipmentManager& mine = *EquipmentManager::Instance();
    m_isRequestReselect          = false;
    // The id has to be set before Held, which looks the design up by it.
    SetData(mine.CurrentCollectEquipmentId);
    // Both buttons stay hidden until the board has shown the piece and calls OnActionEnd, so
    // nothing can be pressed during the reveal.
    btnGetPiece->SetActive(false);
    btnActivation->SetActive(false);
    labelSale->SetActive(false);
    const auto design = Held();
    if (!design) return;
    const int slot = mine.CurrentUnlockSlotNumber;
    // Slots count from 0 and the text from 1: slot 4 is announced as piece 5.
    labelCollect->SetText(Localisation::Get("PanelPopupTierPieceGet_Collect", slot + 1, design->Name()));
    board->ShowNewPiece(slot, mine.IsUnlockNewSlot, Bind<&PanelPopupTierPieceGet::OnActionEnd>(this));
}

// Counts begin at 1 and stop at the table's highest: if that is 5, the sixth draw asks for row 5
// again. Null is possible, and both callers check for it.
static std::shared_ptr<CollectionReselectInfo> DrawOf(int count) {
    return EquipmentInfoManager::Instance()->GetCollectEquipmentReselectInfo(count);
}

static Price PriceOf(const CollectionReselectInfo& draw) { return {draw.costType, draw.cost}; }

void PanelPopupTierPieceGet::OnActionEnd() {
    const auto design = EquipmentManager::Instance()->GetCollectEquipmentInfo(m_id);
    if (!design) return;
    // One of the two buttons is shown: a whole design can be activated, any other invites a
    // further draw.
    const bool isComplete = design->IsComplete();
    btnActivation->SetActive(isComplete);
    btnGetPiece->SetActive(!isComplete);
    if (isComplete) {
        Say(btnActivation, KindOf(*design).RowOf(m_id).activation);
    } else if (const auto draw = DrawOf(m_reselectCount)) {
        Say(btnGetPiece, PriceOf(*draw));
        labelSale->SetActive(draw->salePercent != 0);
        labelSale->SetText(Format("{0}%", draw->salePercent));
    }
}

void PanelPopupTierPieceGet::OnGetPiece() {
    const auto draw = DrawOf(m_reselectCount);
    // While an answer is awaited, further presses do nothing, so one draw is not requested twice.
    if (m_isRequestReselect || !draw) return;
    m_isOpenNeedDiamondPopup = !CanPay(PriceOf(*draw));
    if (m_isOpenNeedDiamondPopup) return;
    // Set only after the price is covered; otherwise a press without enough money would block the
    // button with no answer to free it.
    m_isRequestReselect = true;
    OVNetwork::Instance()->ReselectRewardPieceReq(StageManager::Instance()->CurrentStageId(), m_id,
                                                  static_cast<uint8_t>(m_reselectCount));
}

/// A refused draw costs nothing, and may be tried again at the same price.
void PanelPopupTierPieceGet::OnPieceAnswered(bool isDrawn) {
    // The exchange ends the wait whatever the answer is, and an answer that this popup did not ask
    // for is passed over. A refusal leaves m_reselectCount and so the price as they were.
    if (!std::exchange(m_isRequestReselect, false) || !isDrawn) return;
    EquipmentManager::Instance()->IsCollectPiece = false;  // it is shown here
    // All further draws count, and cost, as the table's last one.
    m_reselectCount = std::min(m_reselectCount + 1, EquipmentInfoManager::Instance()->CollectEquipmentMaxReselectCount());
    UpdateInfo();
}

void PanelPopupTierPieceGet::OnActivation() {
    const auto design = EquipmentManager::Instance()->GetCollectEquipmentInfo(m_id);
    if (!design) return;
    const Price price        = KindOf(*design).RowOf(m_id).activation;
    // The flag serves OnFocus here as well: after a detour for money the popup comes back
    // unchanged.
    m_isOpenNeedDiamondPopup = !CanPay(price);
    if (m_isOpenNeedDiamondPopup) return;
    // False stands for activation by collected pieces; the instant purchase passes true along with
    // the direct price.
    KindOf(*design).Buy(m_id, price.type, false);
    Out();
}

// ---- all pieces ----------------------------------------------------------------------------------------------------

void PanelPopupTierInstantCollect::OnIn(bool) {
    AccountManager::Changed += Bind<&PanelPopupTierInstantCollect::OnAccountChanged>(this);
    if (const auto design = Held()) Say(btnBuyNow, KindOf(*design).RowOf(m_id).direct);
}

void PanelPopupTierInstantCollect::OnOut() {
    AccountManager::Changed -= Bind<&PanelPopupTierInstantCollect::OnAccountChanged>(this);
}

void PanelPopupTierInstantCollect::OnAccountChanged() {
    const auto design = EquipmentManager::Instance()->GetCollectEquipmentInfo(m_id);
    // Any change of the account ends up here, a mere change of balance too, so only isActive tells
    // that the design is now his.
    if (design && design->isActive) PopupUI::OpenPopupTierGetCongratulations(m_id);
}

void PanelPopupTierInstantCollect::OnBuyNow() {
    const auto  design = EquipmentManager::Instance()->GetCollectEquipmentInfo(m_id);
    const Price price  = design ? KindOf(*design).RowOf(m_id).direct : Price();
    // The design is tested first, because CanPay could open another page. Nothing is closed here;
    // a successful purchase shows itself through OnAccountChanged.
    if (design && CanPay(price)) KindOf(*design).Buy(m_id, price.type, true);
}

void PanelPopupTierGetCongratulations::OnIn(bool) { Held(); }

void PanelPopupTierGetCongratulations::OnUse() {
    const auto design = EquipmentManager::Instance()->GetCollectEquipmentInfo(m_id);
    if (design) KindOf(*design).Use(m_id);
    // This popup leaves before the next one opens, which then receives the same id.
    Out();
    PopupUI::OpenPopupTierUnLock(m_id);
}

void PanelPopupTierUnLock::OnIn(bool) {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    auto                   next = EquipmentInfoManager::Instance()->GetUnlockCollectEquipment(m_id);
    if (next.empty()) return Out();
    // Has to come before the sorting, which reads viewId from the product without checking for
    // null.
    std::erase_if(next, [&](const auto& design) { return !shop.GetCollectEquipmentProductInfo(design->id); });
    std::ranges::stable_sort(next, {},
                             [&](const auto& design) { return shop.GetCollectEquipmentProductInfo(design->id)->viewId; });
    // Slots from an earlier opening go first, or they would stand beside the new ones.
    for (const auto& old : m_listSlots) old->Destroy();
    m_listSlots.clear();
    // The original serves only as a pattern and stays hidden; its copies are switched on one by
    // one.
    originalObject->SetActive(false);
    for (const auto& design : next) {
        Object* const slot = m_listSlots.emplace_back(originalObject->Copy(uiGrid->Owner()));
        slot->SetActive(true);
        slot->FindBelow("labelName")->Get<Label>()->SetText(design->Name());
        slot->FindBelow("texIcon")->Get<Picture>()->texture = KindOf(*design).WholeIconOf(design->id);
    }
    uiGrid->Reposition();
    constexpr size_t MostInSight = 3;
    // The lower bound of 1 keeps the unsigned subtraction from wrapping round when the list is
    // empty.
    const auto       others      = static_cast<float>(std::clamp(next.size(), size_t{1}, MostInSight) - 1);
    // Moves the row left by half the width of the cells after the first, so that it is centred.
    // With cells 200 wide, two slots give -100 and three give -200; five also give -200, and the
    // rest run on beyond the third.
    uiGrid->Owner()->SetLocalPosition({-uiGrid->cellWidth * others / 2, 0, 0});
}

}  // namespace bowling
