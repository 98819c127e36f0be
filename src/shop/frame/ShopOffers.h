// Products that cost less, or bring more, for a while: which run now, and which of them is advertised.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"
#include "protocol/MinigameRecords.h"

#include <map>
#include <set>

namespace engine {
class Texture;
}

namespace bowling {

struct CashShopInfo;
struct WWWObject;

/// By the server's clock. Each list that the server sends replaces all there was.
class ShopOffers : public SceneComponent {
public:
    using ProductType = CommonDefine::ProductType;

    /// The server has sent a list, perhaps unasked: the operator has begun or ended an offer.
    inline static Event<> OffersChanged;

    void SetCashShopEventInfoz(const std::vector<CCashShopEventInfo>& offers);
    /// Sold out.
    void DeleteEvent(int productID);

    // ---- the one that is advertised
    bool        bIsEvent();
    ProductType CurEventType();  ///< Max for none
    ProductType NextEventType();
    void        IsNotNextEvent() { m_IsNotNextEvent = true; }  ///< the next choice begins with the newest offer
    int         CurProductID();
    DateTime    EndShopEventTime() { return GetEventTypeEndTime(CurEventType()); }

    // ---- those of a page
    /// The calendar's first day if none runs.
    DateTime                  GetEventTypeEndTime(ProductType type) const;
    DateTime                  NextShopEventTime() const { return m_NextShopEventTime; }  ///< when the next one begins
    const CCashShopEventInfo* GetCashShopEventTime(ProductType type) const;              ///< the first in the server's list
    const std::set<int>*      GetCashShopEventItem(ProductType type) const;              ///< all products in offers of that type
    bool                      IsOnOffer(const CashShopInfo& product) const;              ///< does it bring its EventAmount now?
    bool                      IsCashShopEventData() const { return !m_DicShopEventTime.empty(); }
    bool                      IsCashShopEventType(ProductType type) const { return m_DicShopEventTime.contains(type); }

    // ---- its picture
    void                            LoadShopEventTexture(int productID = 0);  ///< 0 for the advertised one
    const std::shared_ptr<Texture>& ShopEventTexture() const { return m_ShopEventTexture; }
    bool                            IsLoadingShopEventTexture() const { return m_bIsLoadingShopEventTexture; }

private:
    struct OfferInfo {
        DateTime m_EndShopEventTime;
        int      m_ProductID = 0;
    };
    void Advertise(const CashShopInfo& product, DateTime end);
    void OnPicture(WWWObject& download);

    std::map<ProductType, CCashShopEventInfo> m_DicShopEventTime;
    std::map<ProductType, std::set<int>>      m_DicShopEventItem;
    std::map<ProductType, OfferInfo>          m_OfferInfos;  // of the running ones that which ends first
    bool                                      m_bIsEvent          = false;
    DateTime                                  m_NextShopEventTime = DateTime::Max();
    ProductType                               m_CurEventType      = ProductType::Max;
    bool                                      m_IsNotNextEvent    = false;
    std::shared_ptr<Texture>                  m_ShopEventTexture;
    std::string                               m_pictureKey;  // of the one that was asked for last
    bool                                      m_bIsLoadingShopEventTexture = false;
};

}  // namespace bowling
