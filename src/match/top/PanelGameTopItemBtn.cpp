/*
 * Runs one item button through a throw, together with the balloon that sells a use. Play sets the
 * button up for the turn, RollBall keeps or hides it once the ball is away, and a touch goes
 * through OnUse either to the server or to the balloon, which calls back OnBuy. Sending a request
 * does not mark the item as used: PlayItem or PlaySkill does that when the grant arrives.
 */
#include "match/top/PanelGameTopItemBtn.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EffectManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "protocol/Enums.h"
#include "shop/frame/ShopUI.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelGameTopPopupBuying, Component)
COMPONENT(PanelGameTopItemBtn, Component)

using Item = PanelGameTopItemBtn::Item;

/// The equipment's skill that does the same.
static eEffectSkillType SkillOf(Item item) {
    switch (item) {
        case Item::SizeUp: return eEffectSkillType::IncreaseBallSize;
        case Item::NoGutter: return eEffectSkillType::NoGutter;
        case Item::SplitBall: return eEffectSkillType::SplitBall;
        case Item::Rewind: return eEffectSkillType::PlayRewind;
        default: return eEffectSkillType::Invalid;
    }
}

int PanelGameTopItemBtn::PriceOf(Item item) {
    // The balloon's label and the cash check both ask here, so the price shown is the price
    // tested.
    return item == Item::Rewind ? ShardConfigInfo::Instance()->RewindCostValue()
                                : ShopInfoManager::Instance()->GetIngameItemProductInfoCost(item);
}

// ---- the balloon ---------------------------------------------------------------------------------------------------

void PanelGameTopPopupBuying::Open(const BuyDelegate& buyDelegate, bool bIsNotice) {
    SetActive(true);
    m_buyDelegate = buyDelegate;
    if (ObjMsg) ObjMsg->SetActive(bIsNotice);
    // For a notice, the name, the value and the buy button give way to the message.
    for (const Ref<Object>& part : {Ref<Object>(labelItemName->Owner()), Ref<Object>(labelItemValue->Owner()), btnBuy})
        part->SetActive(!bIsNotice);
    const std::string item = NameOf(itemType);
    labelItemName->SetText(LocalMgr::Get("GameTopPopupBuying_ItemName_" + item));
    labelItemValue->SetText(LocalMgr::Get("GameTopPopupBuying_ItemValue_" + item));
    labelCash->SetText(std::to_string(PanelGameTopItemBtn::PriceOf(itemType)));
}

// ---- the button ----------------------------------------------------------------------------------------------------

bool PanelGameTopItemBtn::IsUseCashPossible() const { return AccountManager::Instance()->Cash >= PriceOf(itemType); }
bool PanelGameTopItemBtn::IsUsePossible() const {
    return AccountManager::Instance()->GetInGameItemCount(itemType) > 0 || IsUseCashPossible();
}
int PanelGameTopItemBtn::SkillCount() const {
    return m_SkillInfo ? EffectManager::Instance()->GetInGameSkillCount(AccountManager::Instance()->PID, m_SkillInfo->nEffectID)
                       : 0;
}

void PanelGameTopItemBtn::ShowCount(int skillCount) {
    // Skill uses and owned items add up: 1 from the skill and 2 owned read 3, tinted because a
    // skill use is among them.
    const int count = skillCount + AccountManager::Instance()->GetInGameItemCount(itemType);
    labelCount->SetText(std::to_string(count));
    labelCount->color = skillCount >= 1 ? Color{1, 0.9f, 0} : Color{};
    countGroup->SetActive(count > 0);
}

void PanelGameTopItemBtn::Play() {
    m_bIsRollingBall = m_isUsed = false;
    btnUse->touch               = true;
    m_SkillInfo                 = EffectManager::Instance()->GetInGameSkill(AccountManager::Instance()->PID, SkillOf(itemType));
    const bool isPossible       = IsUsePossible();
    // A rewind that cannot be had leaves both faces as they stand; other items swap to the
    // disabled one.
    if (isPossible || itemType != Item::Rewind) {
        btnUse->SetActive(isPossible);
        btnDisable->SetActive(!isPossible);
    }
    ShowCount(m_SkillInfo ? m_SkillInfo->nUseCnt : 0);
    if (!isPossible) countGroup->SetActive(false);
    if (itemType != Item::Rewind) return;
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // With a maximum of 2, a rewind is offered after 0 or 1 of them, and not before the configured
    // frame.
    SetActive(BowlingGameSystem::Instance()->RewindCount() < config.RewindMaxCount() &&
              BowlingPlayerManager::Instance()->CurrentPlayer()->CurrentFrame() >= config.RewindPossibleFrame());
}

void PanelGameTopItemBtn::RollBall() {
    m_bIsRollingBall = true;
    // A button that was already hidden stays hidden, whatever the item allows.
    SetActive(_activeSelf() && isInUseRollBall && IsUsePossible());
    Stop();
}

void PanelGameTopItemBtn::Stop() {
    btnUse->touch = true;
    panelGameTopPopupBuying->Close();
}

void PanelGameTopItemBtn::OnUse() {
    const int  count   = SkillCount() + AccountManager::Instance()->GetInGameItemCount(itemType);
    const bool isSplit = itemType == Item::SplitBall;
    if (count != 0 && !isSplit) return UseItem(false);
    // A split is used only while the ball rolls. Touched earlier with one in hand, the balloon
    // opens as a notice; with none, as a sale. Another touch closes it.
    if (count != 0 && m_bIsRollingBall) return UseItem(true);
    if (panelGameTopPopupBuying->IsOpen()) return panelGameTopPopupBuying->Close();
    panelGameTopPopupBuying->Open(Bind<&PanelGameTopItemBtn::OnBuy>(this), count != 0);
}

void PanelGameTopItemBtn::UseItem(bool isPurchase) {
    // Leaves before the touch is locked, so the lock below does not concern a rewind.
    if (itemType == Item::Rewind) return OVNetwork::Instance()->RollBackFrameReq(false);
    btnUse->touch = false;  // until it is granted, or the next turn
    OVNetwork::Instance()->UseItem(itemType, isPurchase);
}

void PanelGameTopItemBtn::OnBuy() {
    if (!IsUseCashPossible()) {
        btnUse->touch = true;
        return ShopUI::OpenCashShop();
    }
    if (itemType == Item::SplitBall) {  // paid when the ball splits
        // No request goes out yet. The raised count makes the next touch on the rolling ball reach
        // UseItem(true) instead of the sale.
        AccountManager::Instance()->AddInGameItemCount(itemType, 1);
        ShowCount(0);
    } else {
        UseItem(true);
    }
    panelGameTopPopupBuying->Close();
}

void PanelGameTopItemBtn::OfferAgain() {
    // Used up and too expensive show the same disabled face. Without m_isUsed, fresh cash would
    // offer a second use in the same throw.
    if (m_isUsed || !btnDisable->IsSelfActive() || !IsUsePossible()) return;
    btnUse->SetActive(true);
    btnDisable->SetActive(false);
    ShowCount(SkillCount());
}

void PanelGameTopItemBtn::ShowUsed() {
    m_isUsed = true;
    btnUse->SetActive(false);
    btnDisable->SetActive(true);
    btnUse->touch = true;
    ShowCount(SkillCount());
}

void PanelGameTopItemBtn::PlayItem(Item item) {
    if (item != itemType) return;
    if (item != Item::Rewind) return ShowUsed();
    // A granted rewind takes the whole button away; Play decides about it afresh.
    Stop();
    SetActive(false);
}

void PanelGameTopItemBtn::PlaySkill(eEffectSkillType eSkill) {
    if (eSkill == SkillOf(itemType)) ShowUsed();
}

}  // namespace bowling
