// Buying: what goes through the platform's store, what was bought once and for all, and what the shop's badges tell.
#pragma once

#include "core/define/Player.h"
#include "core/define/Shop.h"
#include "data/shop/ShopInfoManager.h"

#include <set>

namespace engine {
class Store;
}

namespace bowling {

/// Things for the game's own money are asked for by the screens; the server's answers come here.
class ShopManager : public OVSingleton<ShopManager> {
public:
    /// Outcome, product, and whether the store has only told it again.
    using PurchaseCompleteDelegate = Action<bool, std::shared_ptr<CashShopInfo>, bool>;
    using ProductType              = CommonDefine::ProductType;

    // ---- at the sign-in
    void Login() { m_oneTimePurchased.clear(); }
    void AddOneTimePurchase(int id);
    void SetPurchaseCount(int id, int count) { m_dictPurchaseCount[id] = count; }
    void ChangeAccount();

    // ---- visits: the shop's, or that of a popup which sells something, perhaps above another one. Whatever changes meanwhile
    //      is asked for again when the last of them ends
    /// The visitor hears how purchases end while no later one does; without a listener the shop's own popup tells.
    void OpenShop(Component* visitor, const PurchaseCompleteDelegate& onCompleted = {});
    void CloseShop(Component* visitor);

    // ---- for real money
    void Purchase(int shopProductId);
    void Purchase(int shopProductId, int64_t param1);
    void PurchaseLast();
    /// What came on top of the last purchase, once its own popup has gone.
    void TellBonus();
    bool IsProcessing() const { return m_processProductInfo != nullptr; }
    bool IsSoldOut(int id) const { return m_oneTimePurchased.contains(id); }
    int  GetPurchaseCount(int id) const;
    int  GetPurchaseCountFromProductType(ProductType type) const;
    /// At the store; of a purchase that is completed and that no popup has told of yet.
    std::string m_strPendingProductID;
    bool        m_isPendingOnOffer = false;  ///< that one brought what its offer promised, which may be over by now

    // ---- what the server has granted
    void PurchasedBall(int ball_id);  ///< -1 for one that the player had already
    /// One that came unasked. If something is being bought, it belongs to that: the player is led to it afterwards.
    void ReceivedBall(int ball_id) {
        if (IsProcessing()) m_PurchaseBallID = ball_id;
    }
    void PurchasedPin();
    void PurchasedLane();
    void PurchaseEquipGroup(bool isInterior);
    void EquipBall();
    void EquipPin();
    void EquipLane();
    void EquipInterior();
    void EquipGroup(bool isInterior);

    // ---- a new ball is shown when the popups are gone
    void SetCurPopupLevel();
    void PurchasedPackageItem(int itemID);

    /// Real money is always there.
    static bool CanPay(CommonDefine::CostType type, int64_t value);

    // ---- badges
    int  GetPossibleBuyCount() const { return GetPossibleBallBuyCount() + GetPossiblePinBuyCount(); }
    int  GetPossibleBallBuyCount() const;
    int  GetPossiblePinBuyCount() const;
    bool HasSaleItem() const;
    bool HasSaleItem(ProductType type) const;
    bool HasSaleBallItem() const;
    /// The lobby's mark for new balls goes when the player has looked at them, and comes back with other new ones.
    void SawBalls();
    void RecallSeenBalls();  ///< after each sign-in, which brings the mark again
    /// Until the first of the running offers ends; false without one.
    bool TryGetShortRemainTime(TimeSpan& ts) const;
    bool TryGetShortRemainTimeNonpu(TimeSpan& ts) const;

private:
    friend OVSingleton;
    ShopManager();

    using Changed = CommonDefine::ChangeActorData;
    struct Visit {
        Ref<Component>           visitor;
        PurchaseCompleteDelegate onCompleted;
    };
    void   Note(std::initializer_list<Changed> kinds);
    void   EndVisits(const Component* visitor);
    Store& StoreInUse();
    void   OnStoreCompleted(bool isSuccess, const std::string& responseData, int error_code);
    void   ApplyProduct(const CashShopInfo& product);
    void   ReadAnswer(const CashShopInfo& product, const std::string& responseData);
    void   TellFailure(int error_code);

    std::shared_ptr<CashShopInfo> m_processProductInfo;  // its purchase is under way
    std::vector<Changed>          m_lastChangeActorData;
    std::vector<Visit>            m_visits;  // the last one began last
    CRepurchaseBonusInfo          m_bonus;   // not told yet
    std::set<int>                 m_oneTimePurchased;
    std::map<int, int>            m_dictPurchaseCount;
    int                           m_shopProductId  = -1;
    int                           m_PurchaseBallID = 0;  // -1: had already; 0: none
    int                           m_CurrPopupLevel = -1;
};

}  // namespace bowling
