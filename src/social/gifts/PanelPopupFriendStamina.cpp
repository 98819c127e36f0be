/*
 * Lets the player send hearts to friends and ask for them, with gauges for how many of each are
 * still running. Rows pass taps to FriendGifts, while GiftBoxManager tells what is closed for
 * whom. The list follows FriendManager::ListChanged and the gauges follow GiftBoxManager::Changed.
 * Without a Facebook login the list is empty and a login button takes the place of the invitation.
 */
#include "social/gifts/PanelPopupFriendStamina.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "social/friends/FriendList.h"
#include "social/friends/FriendRow.h"
#include "social/friends/InviteFriendManager.h"
#include "social/gifts/FriendGifts.h"
#include "social/gifts/GiftBoxManager.h"

namespace bowling {

COMPONENT(PanelPopupFriendStamina, UIPopupPanel)

constexpr RewardType Heart = RewardType::Stamina;

/// A button that has done its work for today gives way to a check mark.
class PanelPlayerStaminaSlot final : public FriendRow {
    void Show(const FriendInfo& info) override {
        const GiftBoxManager& gifts   = *GiftBoxManager::Instance();
        // Sending and asking close separately: a friend who was sent a heart can still be asked
        // for one.
        const bool            canSend = gifts.CanSend(Heart, info.uid), canAsk = gifts.CanReq(Heart, info.uid);
        btnSendStamina->SetActive(canSend);
        btnSendStaminaOff->SetActive(!canSend);
        btnRequestStamina->SetActive(canAsk);
        btnRequestStaminaOff->SetActive(!canAsk);
    }
    void OnSend() {
        // The row's friend is looked up at the tap; if there is none, nothing is sent.
        if (const FriendInfo* info = Info()) FriendGifts::Instance()->Send(*info, Heart);
    }
    void OnAsk() {
        if (const FriendInfo* info = Info()) FriendGifts::Instance()->Ask(*info, Heart);
    }

    Ref<Object> btnSendStamina, btnSendStaminaOff, btnRequestStamina, btnRequestStaminaOff;
    FIELDS(btnSendStamina, btnSendStaminaOff, btnRequestStamina, btnRequestStaminaOff)
    OPERATIONS(OnSend, OnAsk)
};
COMPONENT(PanelPlayerStaminaSlot, FriendRow)

void PanelPopupFriendStamina::OnIn(bool isFirstCall) {
    // Bound once for the popup's life; binding at each opening would run the handlers several
    // times per change.
    if (isFirstCall) {
        FriendManager::ListChanged += Bind<&PanelPopupFriendStamina::ShowFriends>(this);
        GiftBoxManager::Changed += Bind<&PanelPopupFriendStamina::ShowCounts>(this);
    }
    // Asks for the friends only if they are neither complete nor on their way, so opening again
    // does not start a second update.
    if (FriendManager& known = *FriendManager::Instance(); !known.IsUpdateFriendComplete() && !known.IsUpdatingFriendInfo())
        known.UpdateFriendInfo();
    ShowFriends();
    ShowCounts();
}

void PanelPopupFriendStamina::ShowFriends() {
    // The list can change while the popup is closed; OnIn draws it afresh.
    if (!_activeSelf()) return;
    const bool isConnected = AccountManager::Instance()->IsFacebookLogin();
    btnFacebookLogin->SetActive(!isConnected);
    btnInvite->SetActive(isConnected);
    // Without a login nothing is being loaded, so the sign stays off even though the friends are
    // not complete.
    goLoading->SetActive(isConnected && !FriendManager::Instance()->IsUpdateFriendComplete());
    friends->Show(
        [](const FriendInfo& info) {
            // A friend stays listed while at least one of the two deeds is open; once both are
            // closed, the next rebuild leaves him out.
            const GiftBoxManager& gifts = *GiftBoxManager::Instance();
            return AccountManager::Instance()->IsFacebookLogin() && info.CanGetGifts() &&
                   (gifts.CanSend(Heart, info.uid) || gifts.CanReq(Heart, info.uid));
        },
        isConnected ? "GiftFriends_Nobody" : "HeartsConnect");
}

void PanelPopupFriendStamina::ShowCounts() {
    const int  most = ShardConfigInfo::Instance()->DailyMaxSend();
    const auto show = [most](Gauge& gauge, Label& label, int count) {
        // A limit of 0 would divide by zero, so the gauge then stays empty. With 5 sent of 20 it
        // stands at 0.25.
        gauge.SetValue(most > 0 ? static_cast<float>(count) / static_cast<float>(most) : 0);
        label.SetText(LocalMgr::Get("PanelPopupGiftList_GiftCount", count, most));
    };
    // SendCount covers hearts whose waiting time has not run out, so the gauge can fall again
    // without a new day.
    show(*m_SpriteSendCount, *m_LabelSendCount, GiftBoxManager::Instance()->SendCount(Heart));
    show(*m_SpriteReqCount, *m_LabelReqCount, GiftBoxManager::Instance()->ReqCount(Heart));
}

void PanelPopupFriendStamina::OnConnect() { FacebookManager::Instance()->Login({}, true); }
void PanelPopupFriendStamina::OnInvite() { InviteFriendManager::OpenInviteFriend(); }

}  // namespace bowling
