/*
 * Shows one entry of the gift box and acts on its buttons. The slot keeps only the gift's index
 * and looks the gift up each time, since it can vanish between two steps. Play fills the widgets,
 * CountDown renews the time left and removes what has run out, and OnOpen either takes the gift or
 * first sends the same back through FriendGifts.
 */
#include "social/gifts/PanelGiftSlot.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/versus/ChallengerPicture.h"
#include "modes/challenge/PanelPopupSingleReward.h"
#include "net/game/OVNetwork.h"
#include "social/friends/FriendManager.h"
#include "social/gifts/FriendGifts.h"
#include "social/gifts/GiftBoxManager.h"
#include "social/gifts/GiftReward.h"
#include "social/gifts/GiftRules.h"
#include "ui/PopupUI.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelGiftSlot, Component)

const CGiftBoxInfo* PanelGiftSlot::Gift() const { return GiftBoxManager::Instance()->GetGiftBox(m_nGiftSendIndex); }

// Holds for a gift, not a request, of a kind that friends exchange, from a known friend who can
// get gifts and is not closed for that kind. Play uses it for the label and OnOpen for the deed,
// so both agree.
bool PanelGiftSlot::CanSendBack(const CGiftBoxInfo& gift, const FriendInfo* sender) const {
    return GiftRulesOf(gift.rewardType) && !gift.bIsPester && sender && sender->CanGetGifts() &&
           GiftBoxManager::Instance()->CanSend(gift.rewardType, sender->uid);
}

void PanelGiftSlot::Play(int64_t giftIndex) {
    m_nGiftSendIndex         = giftIndex;
    const CGiftBoxInfo* gift = Gift();
    if (!gift) return;
    const FriendInfo* sender = FriendManager::Instance()->GetFriendInfo(gift->strSenderUID.text);
    // A sender who is not among the friends is shown as the house, with the admin name.
    texPicture->SetActive(sender != nullptr);
    goHouse->SetActive(!sender);
    if (sender) texPicture->Show(sender->facebookId);
    m_LabelName->SetText(sender ? sender->name : LocalMgr::Get("PanelPopupGiftList_Admin"));
    m_LabelDesc->SetText(gift->strMessage.empty() ? "" : LocalMgr::Get(gift->strMessage));
    reward->SetInfo(GiftReward(gift->rewardType, gift->i32ItemID, gift->i32ItemCnt));
    btnOpen->SetActive(!gift->bIsPester);
    btnSend->SetActive(gift->bIsPester);
    lableSendOpen->SetActive(CanSendBack(*gift, sender));
    // Without rules the old sprite stays, but unseen as a promise: CanSendBack is false then, and
    // lableSendOpen is off.
    if (const GiftRules* rules = GiftRulesOf(gift->rewardType)) spriteSendBack->SetSprite(rules->sprite);
    time->SetActive(gift->bCanExpired);
    // Only if shown already; otherwise OnEnabled starts the countdown.
    if (_activeInHierarchy()) Run(CountDown());
}

void PanelGiftSlot::OnEnabled() {
    if (Gift()) Run(CountDown());
}

Routine PanelGiftSlot::CountDown() {
    for (;; co_await Seconds(2)) {
        // Fetched anew each round, as the gift may have been taken during the two seconds of
        // waiting.
        const CGiftBoxInfo* gift = Gift();
        if (!gift || !gift->bCanExpired) co_return;
        const TimeSpan left = gift->dtExpireDate - OVNetwork::Instance()->ServerTime();
        if (left <= TimeSpan()) {
            GiftBoxManager::Instance()->RemoveGiftBox(m_nGiftSendIndex);
            co_return;
        }
        m_LabelRemainTime->SetText(TimeLeft::Words(left));
    }
}

void PanelGiftSlot::OnOpen() {
    const CGiftBoxInfo* gift = Gift();
    if (!gift) return;
    // Checked before anything is sent, so with full hearts the gift stays in the box and nothing
    // goes back.
    if (gift->rewardType == RewardType::Stamina &&
        AccountManager::Instance()->Stamina >= ShardConfigInfo::Instance()->MaxStamina())
        return PopupUI::OpenFullStamina();
    const FriendInfo* sender = FriendManager::Instance()->GetFriendInfo(gift->strSenderUID.text);
    // A gift that cannot be returned is taken directly; otherwise FriendGifts asks for it when the
    // return has ended.
    if (!CanSendBack(*gift, sender)) return Take();
    FriendGifts::Instance()->SendBack(*sender, *gift);
}

void PanelGiftSlot::Take() { OVNetwork::Instance()->GiftBoxRecvReq(m_nGiftSendIndex); }

}  // namespace bowling
