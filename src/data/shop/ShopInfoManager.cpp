#include "data/shop/ShopInfoManager.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "core/Table.h"
#include "core/UILocalizationManager.h"
#include "engine/services/Store.h"
#include "net/web/WWWManager.h"

namespace bowling {

using CommonDefine::EquipGroupType;
using CommonDefine::EquipTitleType;
using CommonDefine::ProductType;

/// The first row whose member has that value.
template <class Row, class Member, class Value>
static std::shared_ptr<Row> Find(const std::vector<std::shared_ptr<Row>>& rows, Member member, const Value& value) {
    // Takes a pointer to a member, so one search serves ids, store ids and enum values alike. It
    // goes through the rows in table order, and an empty list ends in null.
    const auto found = std::find_if(rows.begin(), rows.end(), [&](const auto& row) { return (*row).*member == value; });
    return found == rows.end() ? nullptr : *found;
}

// The tables must come first, because the addresses of the pictures are taken from the products
// just read.
void ShopInfoManager::Load() {
    LoadTables();
    // Emptying this lets LoadShopTexture ask again for addresses it already knew, also for those
    // whose picture failed to come.
    m_pictures.clear();
    for (const auto& [type, rows] : m_products)
        for (const Product& row : rows) LoadShopTexture(row->shopUrl);
}

// Each step empties or replaces its own list, so the tables can be read again without doubling
// rows.
void ShopInfoManager::LoadTables() {
    LoadCashShopInfo();
    LoadPackageItemInfo();
    LoadBallInfo();
    LoadCollectEquipmentInfo();
    using Item = IngameItemProductInfo;
    m_items    = ReadTable<Item>(
        "New_RefInGameShop.xts",
        {{"ID", &Item::id}, {"ItemID", &Item::itemId}, {"CostType", &Item::costType}, {"Cost", &Item::costValue}});
    LoadEquipGroupInfo();
}

// ---- for real money ------------------------------------------------------------------------------------------------

void ShopInfoManager::LoadCashShopInfo() {
    // The system a row is meant for matters only while reading. It sits in a derived type, and the
    // lists keep the row as a plain CashShopInfo.
    struct Row : CashShopInfo {
        std::string osType;
    };
    const auto readDescription = [](Row& row, std::string_view text) {
        row.productDesc = text;
        // The table writes a line break as a backslash and an n. Each pair becomes one real break,
        // so the four characters of a\nb become three. The search goes on from the break just
        // written, which cannot match again.
        for (size_t at = 0; (at = row.productDesc.find("\\n", at)) != std::string::npos;) row.productDesc.replace(at, 2, "\n");
        return true;
    };
    // A text containing "none" is valid and leaves SaleEndDate at its default. A text that is no
    // date returns false and also leaves it untouched.
    const auto readEnd = [](Row& row, std::string_view text) {
        if (text.find("none") != std::string_view::npos) return true;
        const auto date = DateTime::FromText(text);
        if (date) row.SaleEndDate = *date;
        return date.has_value();
    };

    m_products.clear();
    m_storeProductIds.clear();
    // Naming a type here creates its empty shelf. Rows whose type has no shelf are dropped below,
    // so a new ProductType must be added to this list before its products can appear.
    for (const ProductType type :
         {ProductType::Cash, ProductType::Chip, ProductType::Ticket, ProductType::InGameItem, ProductType::Special,
          ProductType::Refill, ProductType::Diamond, ProductType::Stamina, ProductType::Ball, ProductType::Pin, ProductType::Lane,
          ProductType::GroupItem, ProductType::DailyNonPUItem, ProductType::SubscribeItem, ProductType::Etc})
        m_products[type];

    // A number after a member scales the column. An ActivePeriod of 24 becomes 86400, which
    // SaleWindows takes as seconds, and a Price of 499 becomes 4.99.
    for (const auto& row : ReadTable<Row>("New_RefCashShop.xts", {{"ID", &Row::id},
                                                                  {"ProductType", &Row::productType},
                                                                  {"ProductName", &Row::productName},
                                                                  {"ProductID", &Row::productId},
                                                                  {"ProductDesc", readDescription},
                                                                  {"PackageItemID", &Row::packageItemID},
                                                                  {"Repurchase", Flag<Row>(&Row::isRepurchase, 1)},
                                                                  {"SalesPolicy", &Row::shopSalesPolicy},
                                                                  {"ButtonType", &Row::buttonType},
                                                                  {"EndDate", readEnd},
                                                                  {"ActivePeriod", &Row::activePeriod, 3600},
                                                                  {"RetailPrice", &Row::retailPrice, 0.01},
                                                                  {"Price", &Row::price, 0.01},
                                                                  {"DiscountRate", &Row::discountRate},
                                                                  {"IsBestDeal", Flag<Row>(&Row::isBestDeal, 1)},
                                                                  {"ShopUrl", &Row::shopUrl},
                                                                  {"PopupUrl", &Row::popupUrl},
                                                                  {"ViewID", &Row::viewID},
                                                                  {"IsDisplay", Flag<Row>(&Row::isDisplay, 1)},
                                                                  {"ISSale", &Row::salePercentage},
                                                                  {"OSType", &Row::osType},
                                                                  {"IsRepurchaseBonus", Flag<Row>(&Row::isRepurchaseBonus)},
                                                                  {"RepurchaseBonusType", &Row::repurchaseBonusType},
                                                                  {"RepurchaseBonusValue", &Row::repurchaseBonusValue},
                                                                  {"SubscriptionPeriod", &Row::subscriptionPeriod}})) {
        // Checked before anything is stored, so products for another system reach neither the
        // shelves nor the list of store ids.
        if (!CommonDefine::IsValidOsType(row->osType)) continue;
        if (const auto shelf = m_products.find(row->productType); shelf != m_products.end()) {
            shelf->second.push_back(row);
            // Added only along with a shelved row, so each id here belongs to a product that
            // GetCashShopInfoFromProductID can find. An id used by two rows is listed twice.
            m_storeProductIds.push_back(row->productId);
        }
    }
}

void ShopInfoManager::LoadShopTexture(const std::string& address) {
    // The empty entry made here marks the address as asked for. Products that share a picture thus
    // cause one download, and a later call with the same address returns at once.
    if (address.empty() || !m_pictures.try_emplace(address).second) return;
    WWWManager::Instance()->LoadWWWAsync(
        DownLoadTypes::Texture, address,
        {.isSaveFile = true, .onCallback = Bind<&ShopInfoManager::LoadShopTextureCallback>(this)});
}

// The path in the answer must be the same text as the address asked for, since
// GetSpecialshopTexture looks it up by that. Without a texture the empty entry stays, and the
// address is not asked for again until the next Load.
void ShopInfoManager::LoadShopTextureCallback(WWWObject& wwwObject) {
    if (const auto texture = wwwObject.Texture()) m_pictures[wwwObject.wwwPath] = texture;
}

// Null means either that the address was not asked for or that its picture is not there yet, so
// callers can ask again later.
std::shared_ptr<Texture> ShopInfoManager::GetSpecialshopTexture(const std::string& strUrl) const {
    const auto found = m_pictures.find(strUrl);
    return found == m_pictures.end() ? nullptr : found->second;
}

void ShopInfoManager::LoadPackageItemInfo() {
    // Rows are appended below, so without this a second reading would double the contents of each
    // package.
    m_packages.clear();
    using Row = PackageItemInfo;
    for (const auto& row : ReadTable<Row>("New_RefPackageItem.xts", {{"ID", &Row::id},
                                                                     {"ItemType", &Row::packageItemType},
                                                                     {"ItemID", &Row::itemId},
                                                                     {"RetailAmount", &Row::retailAmount},
                                                                     {"Amount", &Row::amount},
                                                                     {"EventAmount", &Row::EventAmount},
                                                                     {"IconID", &Row::iconID},
                                                                     {"IsVIPMemberDailyBonus", Flag(&Row::isVIPBonus, 1)}})) {
        // Code that shows or grants an offer can thus read EventAmount directly: with an Amount of
        // 500 and no EventAmount, both are 500.
        if (row->EventAmount == 0) row->EventAmount = row->amount;  // an offer gives no less than usual
        // The ID column names the package, not the row, so several rows share it. They keep the
        // order of the table, which decides what GetPackageItemInfo returns.
        m_packages[row->id].push_back(row);
    }
}

// The caller need not know the product's type, as the shelves are searched one after another. Ids
// should therefore be unique across types; if two shelves had the same id, the type that comes
// first in the map would win.
ShopInfoManager::Product ShopInfoManager::GetCashShopInfo(int id) const {
    for (const auto& [type, products] : m_products)
        if (const Product product = FindRow(products, id)) return product;
    return nullptr;
}
// Several products may carry the same store id. Then the first one found is returned, by order of
// type and then of the table.
ShopInfoManager::Product ShopInfoManager::GetCashShopInfoFromProductID(std::string_view productID) const {
    for (const auto& [type, products] : m_products)
        if (const Product product = Find(products, &CashShopInfo::productId, productID)) return product;
    return nullptr;
}
const ShopInfoManager::Rows<CashShopInfo>& ShopInfoManager::GetCashShopInfos(ProductType type) const {
    // The result is a reference, so the empty list must outlive the call. References to a real
    // shelf end with the next Load, which clears the map, so they should not be kept.
    static const Rows<CashShopInfo> none;
    const auto                      found = m_products.find(type);
    return found == m_products.end() ? none : found->second;
}

const ShopInfoManager::Rows<PackageItemInfo>& ShopInfoManager::GetPackageItemInfos(int packageID) const {
    // As with the products, an unknown package gives a lasting empty list, and callers can loop
    // over the result without a check.
    static const Rows<PackageItemInfo> none;
    const auto                         found = m_packages.find(packageID);
    return found == m_packages.end() ? none : found->second;
}
// Meant for packages where one item is enough to know. Further rows are passed over, and the check
// for an empty list comes first because front() on one is undefined.
std::shared_ptr<PackageItemInfo> ShopInfoManager::GetPackageItemInfo(int packageID) const {
    const auto& items = GetPackageItemInfos(packageID);
    return items.empty() ? nullptr : items.front();
}

// An unknown id gives the same empty text as a product without a popup.
std::string ShopInfoManager::GetPopupEventURL(int id) const {
    const Product product = GetCashShopInfo(id);
    return product ? product->popupUrl : "";
}
bool ShopInfoManager::IsSubscription(std::string_view storeProductId) const {
    // Only the shelf of subscriptions is searched, so a store id that is sold under another type
    // answers false.
    return Find(GetCashShopInfos(ProductType::SubscribeItem), &CashShopInfo::productId, storeProductId) != nullptr;
}

// The store's own price wins, as it is in the player's currency. If the store has none for this
// id, the given amount is put into a localized text as USD, for example 4.99 from the table.
std::string ShopInfoManager::GetStoreCost(const std::string& storeProductId, float defaultcost) const {
    const std::string local = Service<Store>().PriceOf(storeProductId);
    return local.empty() ? LocalMgr::Get("ShopProductSlot_Cost_Store", "USD", defaultcost) : local;
}
std::string ShopInfoManager::GetStoreCostForCashID(int cashShopID) const {
    const Product product = GetCashShopInfo(cashShopID);
    // The table's price goes along as the fallback. An unknown id still gives a text that can be
    // shown, never an empty one.
    return product ? GetStoreCost(product->productId, product->price) : "???";
}

// ---- for the game's own money --------------------------------------------------------------------------------------

void ShopInfoManager::LoadBallInfo() {
    using Row = BallShopProductInfo;
    // The whole list is replaced by assignment, so it needs no clearing first.
    m_balls   = ReadTable<Row>("New_RefBallShop.xts", {{"ID", &Row::id},
                                                       {"CodeName", &Row::codeName},
                                                       {"RefBallID", &Row::ballId},
                                                       {"BuyLevel", &Row::buyLevel},
                                                       {"UnlockCostType", &Row::unlockCostType},
                                                       {"UnlockCost", &Row::unlockCostValue},
                                                       {"BuyCostType", &Row::buyCostType},
                                                       {"BuyCost", &Row::buyCostValue},
                                                       {"ViewID", &Row::viewId},
                                                       {"IsDisplay", &Row::displayType},
                                                       {"IsDisplayB", &Row::displayTypeB},
                                                       {"ISSale", &Row::salePercentage},
                                                       {"CashShopID", &Row::CashShopID},
                                                       {"Badge", &Row::Badge},
                                                       {"Tier", &Row::EquipItemTier},
                                                       {"SaleBuyCost", &Row::buySaleValue},
                                                       {"SaleBuyCostType", &Row::buySaleCostType}});
    // Done after reading, with displayTypeB deciding in MergeTierBadge whether the row's mark
    // counts.
    for (const auto& row : m_balls) MergeTierBadge(EquipTitleType::Ball, row->EquipItemTier, row->displayTypeB, row->Badge);
}

void ShopInfoManager::LoadCollectEquipmentInfo() {
    // Cleared once here and not in the helper, which runs twice and would otherwise throw away the
    // pins when it reads the lanes.
    m_designs.clear();
    // The two tables differ only in their file and the name of the id column. The type and title
    // are passed in, since the rows themselves do not tell which they are.
    const auto load = [this](const char* fileName, std::string_view idColumn, Design::Type type, EquipTitleType title) {
        using Row = Design;
        for (const auto& row : ReadTable<Row>(fileName, {{idColumn, &Row::id},
                                                         {"CodeName", &Row::codeName},
                                                         {"ActiveCostType", &Row::buyCostType},
                                                         {"ActiveCost", &Row::buyCostValue},
                                                         {"DirectCostType", &Row::directBuyCostType},
                                                         {"DirectCost", &Row::directBuyCostValue},
                                                         {"ViewID", &Row::viewId},
                                                         {"IsDisplay", &Row::displayType},
                                                         {"IsDisplayB", &Row::displayTypeB},
                                                         {"BuyLevel", &Row::buyLevel},
                                                         {"BuyCostType", &Row::buyNewCostType},
                                                         {"BuyCost", &Row::buyNewCostValue},
                                                         {"SubBuyCash", &Row::CashBuyCost},
                                                         {"CashShopID", &Row::CashShopID},
                                                         {"Badge", &Row::Badge},
                                                         {"Tier", &Row::EquipItemTier},
                                                         {"ISSale", &Row::salePercentage},
                                                         {"SaleBuyCostType", &Row::buySaleCostType},
                                                         {"SaleBuyCost", &Row::buySaleCostValue}})) {
            // Set by hand because no column fills it. Without it the lookup by type could not tell
            // pins from lanes.
            row->type = type;
            m_designs.push_back(row);
            MergeTierBadge(title, row->EquipItemTier, row->displayTypeB, row->Badge);
        }
    };
    // Both tables end up in one list, and the lookup by id does not ask for the type, so a pin and
    // a lane must not share an id.
    load("New_RefPinShop.xts", "PinID", Design::Type::Pin, EquipTitleType::Pin);
    load("New_RefLaneShop.xts", "LaneID", Design::Type::Lane, EquipTitleType::Lane);
}

ShopInfoManager::BallProduct ShopInfoManager::GetBallProductInfo(int ballId) const {
    // Searches by the ball, not by the id of the shop's row, which is a different column. Null
    // means that the shop has no row for that ball.
    return Find(m_balls, &BallShopProductInfo::ballId, ballId);
}
// Builds a new list with each call, in table order, pins or lanes only. The rows in it are shared
// with the manager, so a change to one is seen everywhere.
ShopInfoManager::Rows<ShopInfoManager::Design> ShopInfoManager::GetCollectEquipmentProductInfo(Design::Type type) const {
    Rows<Design> rows;
    std::copy_if(m_designs.begin(), m_designs.end(), std::back_inserter(rows),
                 [type](const auto& row) { return row->type == type; });
    return rows;
}
std::shared_ptr<ShopInfoManager::Design> ShopInfoManager::GetCollectEquipmentProductInfo(int id) const {
    return FindRow(m_designs, id);
}

int ShopInfoManager::GetIngameItemProductInfoCost(CommonDefine::InGameItem itemType) const {
    // The price of Rewind comes from the shard's settings, and a row for it in the table would
    // have no effect.
    if (itemType == CommonDefine::InGameItem::Rewind) return ShardConfigInfo::Instance()->RewindCostValue();
    const auto item = Find(m_items, &IngameItemProductInfo::itemId, itemType);
    // An item without a row costs 0 here, the same as one whose table price is 0.
    return item ? item->costValue : 0;
}

// ---- sets ----------------------------------------------------------------------------------------------------------

void ShopInfoManager::LoadEquipGroupInfo() {
    // Countries and alleys come from one table but are kept apart, so both lists are emptied
    // before either is filled.
    m_countries.clear();
    m_alleys.clear();
    using Row = EquipGroupShopInfo;
    for (const auto& row : ReadTable<Row>("New_RefEquipGroupShop.xts", {{"ID", &Row::ID},
                                                                        {"Name", &Row::Name},
                                                                        {"GroupType", &Row::EquipGroupType},
                                                                        {"PackageItemID", &Row::PackageItemID},
                                                                        {"CostType", &Row::CostType},
                                                                        {"Cost", &Row::CostValue},
                                                                        {"IsDisplay", Flag(&Row::IsDisplay, 1)},
                                                                        {"ViewID", &Row::ViewID},
                                                                        {"CashShopID", &Row::CashShopID},
                                                                        {"Badge", &Row::Badge},
                                                                        {"ImageDesc", &Row::ImageID}})) {
        // Other kinds must be dropped before the mark is merged, because MergeGroupBadge would
        // count them as alleys.
        if (row->EquipGroupType != EquipGroupType::Country && row->EquipGroupType != EquipGroupType::BowlingAlley) continue;
        (row->EquipGroupType == EquipGroupType::Country ? m_countries : m_alleys).push_back(row);
        MergeGroupBadge(row->EquipGroupType, row->Badge);
    }
}

ShopInfoManager::Group ShopInfoManager::GetBowlingAlleyInfo(int id) const { return Find(m_alleys, &EquipGroupShopInfo::ID, id); }
ShopInfoManager::Group ShopInfoManager::GetCountryInfo(int id) const { return Find(m_countries, &EquipGroupShopInfo::ID, id); }
// Alleys are asked first, so if an alley and a country had the same id, the alley would be
// returned.
ShopInfoManager::Group ShopInfoManager::GetEquipGroupInfo(int id) const {
    const Group alley = GetBowlingAlleyInfo(id);
    return alley ? alley : GetCountryInfo(id);
}
// Finds the set that a package belongs to, again with alleys before countries. If several sets
// name the same package, the first in table order is taken.
ShopInfoManager::Group ShopInfoManager::GetEquipGroupInfoPackageID(int packageID) const {
    const Group alley = Find(m_alleys, &EquipGroupShopInfo::PackageItemID, packageID);
    return alley ? alley : Find(m_countries, &EquipGroupShopInfo::PackageItemID, packageID);
}

}  // namespace bowling
