/*
 * Sends the player's account requests to the game server and writes what the server says about the
 * account into the managers that hold the game's data. Listen ties each message to its receiver,
 * in many cases straight to a setter of AccountManager, so a notice overwrites the old value. The
 * sign-in takes a longer path: the whole account is copied first, then the network state becomes
 * Login, and then friends, trials and the advertising id are asked for.
 */
#include "net/game/AccountTopic.h"

#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/rankings/RankManager.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "net/game/AccountCopy.h"
#include "net/game/Sending.h"
#include "net/web/CrossPromotionManager.h"
#include "services/ABTestManager.h"
#include "services/GameZephyn.h"
#include "shop/frame/ShopManager.h"
#include "social/friends/FriendManager.h"

namespace bowling {

// Each entry goes out as one byte, in the given order and with duplicates kept. The answer does
// not say which parts it belongs to.
void AccountTopic::RefreshActorDataReq(std::span<const CommonDefine::ChangeActorData> datas) {
    std::vector<uint8_t> parts;
    for (const CommonDefine::ChangeActorData data : datas) parts.push_back(static_cast<uint8_t>(data));
    Send(&C2GS::RefreshActorDataReq, parts);
}
void AccountTopic::ChangeActorOption(uint8_t btOptionType, const std::string& strValue) {
    Send(&C2GS::ChangeActorOption, btOptionType, strValue);
}
void AccountTopic::NotifyABTestType(const Dictionary<EABTEST_TYPE, bool>& dicABTestConfig) {
    Send(&C2GS::NotifyABTestType, dicABTestConfig);
}
void AccountTopic::NotifyNorvaGroup(const Dictionary<int32_t, ENORVA_GROUP_TYPE>& dicNorvaGroup) {
    Send(&C2GS::NotifyNorvaGroup, dicNorvaGroup);
}

// ---- what the server says ------------------------------------------------------------------------------------------

static void OnRequestLogin(bool bResult, const CActorInfo& MyCharInfo,
                           const std::vector<CAchievementInProgress>& listAchievementInProgress, DateTime serverTime,
                           bool bIsViewADForJackpotKing, const CActorInfo_Extra& ActorInfo_Extra) {
    OVNetwork& network = *OVNetwork::Instance();
    // A refused sign-in ends here, before anything of the account is copied.
    if (!bResult) return network.Disconnect();
    JackpotKingUI::bIsViewADForJackpotKing = bIsViewADForJackpotKing;
    network.SetServerClientTimeSpan(serverTime);
    CopyActor(MyCharInfo, listAchievementInProgress);
    CopyExtras(ActorInfo_Extra);
    RankManager::Instance()->ForgetRequests();
    // The state changes only when the account is in place, so whatever acts on Login finds it
    // filled.
    network.ChangeNetState(OVNetwork::NetState::Login);
    FriendManager::Instance()->UpdateFriendInfo();
    ABTestManager::Instance()->Load();
    GameZephyn::Instance()->AskAdvertisingId();
}

void AccountTopic::Listen(OrventoGS2C::Stub& server) {
    AccountManager* const   account = AccountManager::Instance();
    EquipmentManager* const mine    = EquipmentManager::Instance();

    server.RequestLoginAck.Bind(OnRequestLogin);
    // The outcome is dropped, so the listener is called after a refusal too. It is looked up when
    // the message comes, so it may be set or changed after Listen.
    server.RefreshActorDataAck.Bind([this](bool) { RefreshActorDataAck(); });

    // ---- new balances, never differences
    server.NotifyChangeChip.Bind(account, &AccountManager::SetChip);
    server.NotifyChangeGold.Bind(account, &AccountManager::SetCash);
    server.NotifyChangeTicket.Bind(account, &AccountManager::SetTicket);
    server.NotifyChangeDiamond.Bind(account, &AccountManager::SetDiamond);
    server.NotifyChangeStaminaAck.Bind(account, &AccountManager::SetStamina);
    server.NotifyChangeConsumeItem.Bind(
        [=](int32_t item, int16_t count) { account->SetInGameItemCount(CommonDefine::InGameItem(item), count); });
    // Only the first number is used, as the new total.
    server.NotifyChangeExp.Bind([=](int32_t exp, int32_t) { account->SetExp(exp); });
    server.NotifyLevelUp.Bind([=](int32_t level) {
        account->SetLevel(level);
        if (account->IsFacebookLogin()) CrossPromotionManager::Instance()->SendPromotionEvent(CPM_EventType::LevelUp);
    });
    server.NotifyFirstPurchaseState.Bind([=](uint8_t state) {
        account->eFirstPurchaseState = FIRST_PURCHASE_STATE(state);
        account->IsFirstPurchase     = true;
    });

    // ---- balls that come and go unasked
    server.BuyInGameEquipBallAckVer2.Bind([=](const std::vector<int32_t>& balls) {
        // AddBall tells whether the ball is new. One that the player holds already does not reach
        // the shop.
        for (const int ball : balls)
            if (mine->AddBall(ball)) ShopManager::Instance()->ReceivedBall(ball);
    });
    // The balls go first and the server's choice is put on afterwards, so the ball in use is not
    // left on one that was just removed.
    server.NotifyDeleteBallInventory.Bind([=](const std::vector<int32_t>& balls, int32_t ballInUse) {
        for (const int ball : balls) mine->RemoveBall(ball);
        mine->ChangeBall(ballInUse);
        SubscribeManager::Instance()->End();
    });

    // ---- heard, but nothing shows it
    server.NotifyChangeLadderPoint.Bind([](int32_t) {});
    server.NotifyChangeGrade.Bind([](uint8_t) {});
    server.NotifyChangeExpireTimeAck.Bind([](int32_t, DateTime) {});
}

}  // namespace bowling
