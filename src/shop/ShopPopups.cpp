// How the popups of the shop open.
#include "core/PhaseManager.h"
#include "data/SubscribeManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "rewards/awards/AchievementUI.h"
#include "rewards/center/PanelPopupWatchVideo.h"
#include "shop/currency/PanelPopupPurchasesSuccessItem.h"
#include "shop/equipment/TierPopups.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "shop/offers/HotDealManager.h"
#include "shop/offers/PanelPopupDiamondNeeded.h"
#include "shop/offers/PanelPopupRepurchase.h"
#include "shop/offers/PanelPopupSaveYourChips.h"
#include "ui/Doors.h"

namespace bowling {

using namespace doors;

static const PhaseManager::Closer shop(1, ShopUI::CloseAll);
// Existing may give null, and then there is nothing to forget.
static const PhaseManager::Closer offers(1, [] {
    if (HotDealManager* const deals = HotDealManager::Existing()) deals->Forget();
});

void PopupUI::OpenDiamondNeeded(int goal) {
    Show(Prefabs().panelPopupDiamondNeeded(), &PanelPopupDiamondNeeded::SetGoalDiamond, goal);
}
void PopupUI::OpenSaveYourChips(const std::shared_ptr<RefillInfo>& info) {
    Show(Prefabs().panelPopupSaveYourChips(), &PanelPopupSaveYourChips::SetRefillInfo, info);
}
void PopupUI::OpenPopupPurchasesSuccessItem(const std::shared_ptr<CashShopInfo>& info, bool bRestore) {
    ShopManager& shop = *ShopManager::Instance();
    // Emptying the pending product ID lets a purchase open its popup once: a second call finds it
    // empty and leaves. A null info returns before the exchange, so the ID stays pending.
    if (!info || std::exchange(shop.m_strPendingProductID, {}).empty()) return;
    // The popup may have to wait for the end of a match, so the lambda holds its own copy of the
    // offer flag and puts it back just before opening. PanelPopupPurchasesSuccessItem::SetItem
    // reads that flag to choose between the event amount and the plain one.
    const auto open = [info, bRestore, isOnOffer = shop.m_isPendingOnOffer] {
        ShopManager::Instance()->m_isPendingOnOffer = isOnOffer;
        // A subscription has a popup of its own, which is opened without the product's info.
        if (info->productType == CommonDefine::ProductType::SubscribeItem)
            OpenSubscribePurchased();
        else
            Show(Prefabs().panelPopupPurchasesSuccessItem(), &PanelPopupPurchasesSuccessItem::SetInfo, info, bRestore);
    };
    ShopUI::IsOpenedShop() ? open() : PopupUI::OpenAfterMatch(open);  // a match has ways to the shop, too
}
void PopupUI::OpenPopupRePurchasesItem(const CRepurchaseBonusInfo* info) {
    // Without info, or with a bonus of 0 or less, the popup stays null and nothing opens.
    const Ref<PanelPopupRepurchase> popup = info && info->i64BonusAmount > 0 ? Prefabs().panelPopupRepurchase() : nullptr;
    if (!popup) return;
    popup->SetInfo(*info);
    UIPopupPanelManager::Play(popup);
}
void PopupUI::OpenSubscribeExpire() {
    SubscribeManager::Instance()->UpdateItem(0);
    Show(Entry::panelPopupVIPEnd);
}
void PopupUI::OpenSubscribeLogin(bool isWarning) {
    Show(isWarning ? Entry::panelPopupVIPLoginWarning : Entry::panelPopupVIPLogin);
}
void PopupUI::OpenGotapieceT() { AchievementUI::Instance()->PlayPiece(); }
void PopupUI::OpenPopupTierInstantCollect(int id) {
    Show(Prefabs().panelPopupTierInstantCollect(), &PanelPopupTierInstantCollect::SetData, id);
}
void PopupUI::OpenPopupTierUnLock(int id) {
    const auto unlocked = EquipmentInfoManager::Instance()->GetUnlockCollectEquipment(id);
    // An id with no equipment to unlock opens nothing.
    if (!unlocked.empty()) Show(Prefabs().panelPopupTierUnLock(), &PanelPopupTierUnLock::SetData, id, unlocked);
}
void PopupUI::OpenPopupTierGetCongratulations(int id) {
    // The collect popup is closed first, so that the two do not lie over each other.
    Close(Entry::panelPopupTierInstantCollect);
    Show(Prefabs().panelPopupTierGetCongratulations(), &PanelPopupTierGetCongratulations::SetData, id);
}
void PopupUI::OpenPopupWatchVideo(RewardCostType type, int cost, int itemID, std::string strAdPos) {
    // Captured by copy because this may run after the caller has returned, when a reference to
    // strAdPos would dangle.
    PopupUI::OpenAfterMatch([=] {
        Show(Prefabs().panelPopupWatchVideo(), &PanelPopupWatchVideo::SetReward, type, cost, itemID, std::string(strAdPos));
    });
}

}  // namespace bowling
