// The shop's catalogue: products, packages and prices.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"
#include "data/shop/SaleWindows.h"
#include "data/shop/ShopBadges.h"
#include "data/shop/ShopRecords.h"

namespace engine {
class Texture;
}

namespace bowling {

struct WWWObject;

/// Rows come in the order of their tables.
class ShopInfoManager : public OVSingleton<ShopInfoManager>, public SaleWindows, public ShopBadges {
public:
    template <class Row>
    using Rows        = std::vector<std::shared_ptr<Row>>;
    using Product     = std::shared_ptr<CashShopInfo>;
    using BallProduct = std::shared_ptr<BallShopProductInfo>;
    using Design      = CollectEquipmentShopProductInfo;
    using Group       = std::shared_ptr<EquipGroupShopInfo>;

    void                            Load();
    void                            LoadTables();  ///< without the pictures: for servers
    const std::vector<std::string>& GetStoreProductIds() const { return m_storeProductIds; }

    // ---- for real money
    Product                      GetCashShopInfo(int id) const;
    Product                      GetCashShopInfoFromProductID(std::string_view productID) const;
    const Rows<CashShopInfo>&    GetCashShopInfos(CommonDefine::ProductType type) const;
    const Rows<PackageItemInfo>& GetPackageItemInfos(int packageID) const;  ///< empty for an unknown package
    /// The first thing of a package; none for an unknown one.
    std::shared_ptr<PackageItemInfo> GetPackageItemInfo(int packageID) const;
    std::string                      GetPopupEventURL(int id) const;
    bool                             IsSubscription(std::string_view storeProductId) const;
    /// As the store writes it in the player's country, else in dollars.
    std::string GetStoreCost(const std::string& storeProductId, float defaultcost) const;
    std::string GetStoreCostForCashID(int cashShopID) const;
    /// The picture of that address, empty while it is on its way; none if no product has it.
    std::shared_ptr<Texture> GetSpecialshopTexture(const std::string& strUrl) const;

    // ---- for the game's own money
    const Rows<BallShopProductInfo>& GetBallProductInfos() const { return m_balls; }
    BallProduct                      GetBallProductInfo(int ballId) const;
    Rows<Design>                     GetCollectEquipmentProductInfo(Design::Type type) const;
    std::shared_ptr<Design>          GetCollectEquipmentProductInfo(int id) const;
    int                              GetIngameItemProductInfoCost(CommonDefine::InGameItem itemType) const;  ///< in cash

    // ---- sets
    const Rows<EquipGroupShopInfo>& GetBowlingAlleyInfos() const { return m_alleys; }
    const Rows<EquipGroupShopInfo>& GetCountryInfos() const { return m_countries; }
    Group                           GetEquipGroupInfo(int id) const;
    Group                           GetEquipGroupInfoPackageID(int packageID) const;
    Group                           GetBowlingAlleyInfo(int id) const;
    Group                           GetCountryInfo(int id) const;

private:
    void LoadCashShopInfo();
    void LoadPackageItemInfo();
    void LoadBallInfo();
    void LoadCollectEquipmentInfo();
    void LoadEquipGroupInfo();
    void LoadShopTexture(const std::string& address);
    void LoadShopTextureCallback(WWWObject& wwwObject);

    std::map<CommonDefine::ProductType, Rows<CashShopInfo>> m_products;  // in the order of the types' numbers
    std::vector<std::string>                                m_storeProductIds;
    std::map<int, Rows<PackageItemInfo>>                    m_packages;
    Rows<BallShopProductInfo>                               m_balls;
    Rows<Design>                                            m_designs;  // pins, then lanes
    Rows<IngameItemProductInfo>                             m_items;
    Rows<EquipGroupShopInfo>                                m_alleys, m_countries;
    std::map<std::string, std::shared_ptr<Texture>>         m_pictures;  // by address
};

}  // namespace bowling
