/*
 * Sorts the server's offers by product type into two stores: one for the shop's pages, with the
 * first offer and the products that take part, and one for advertising, with the running offer
 * that ends soonest. SetCashShopEventInfoz fills both from one list, asks for a picture and fires
 * OffersChanged at the end. The advertised type is a cursor over the second store, which asking
 * for the current one may move, while the page queries change nothing. Pictures arrive later
 * through OnPicture, which compares them with the last request.
 */
#include "shop/frame/ShopOffers.h"

#include "net/game/OVNetwork.h"
#include "net/web/WWWManager.h"
#include "shop/frame/ShopManager.h"

namespace bowling {

using ProductType = CommonDefine::ProductType;

static DateTime Now() { return OVNetwork::Instance()->ServerTime(); }

void ShopOffers::SetCashShopEventInfoz(const std::vector<CCashShopEventInfo>& offers) {
    m_DicShopEventTime.clear();
    m_DicShopEventItem.clear();
    m_OfferInfos.clear();
    m_bIsEvent          = false;
    m_NextShopEventTime = DateTime::Max();

    // Read once, so that the whole list is judged by the same moment.
    const DateTime now = Now();
    for (const CCashShopEventInfo& offer : offers) {
        const auto product = ShopInfoManager::Instance()->GetCashShopInfo(offer.i32ProductID);
        if (offer.dtEndTime < now || !product) continue;
        if (offer.dtStartTime > now) {
            m_NextShopEventTime = std::min(m_NextShopEventTime, offer.dtStartTime);
        } else if (offer.dtEndTime > now) {
            // Leaves before the page maps too, so a running offer for something sold out shows up
            // nowhere.
            if (ShopManager::Instance()->IsSoldOut(product->id)) continue;
            m_bIsEvent = true;
            if (product->productType < ProductType::Max) Advertise(*product, offer.dtEndTime);  // all others have no page
        }
        // try_emplace keeps the entry that is there, so the first usable offer of a type in the
        // server's order sets the times for its page.
        const CCashShopEventInfo& first = m_DicShopEventTime.try_emplace(product->productType, offer).first->second;
        // At 10:00, with a first offer running since 9:00, the limit is 10:00 and a product
        // starting at 12:00 stays out. If the first one itself starts at 12:00, the limit is 12:00
        // and both go in.
        if (offer.dtStartTime <= std::max(now, first.dtStartTime))  // what comes later has no part in the one that runs
            m_DicShopEventItem[product->productType].insert(product->id);
    }
    // If both types run, the second request replaces the key of the first, so the daily one's
    // picture is the one kept.
    for (const ProductType type : {ProductType::Special, ProductType::DailyNonPUItem})
        if (const auto found = m_OfferInfos.find(type); found != m_OfferInfos.end())
            LoadShopEventTexture(found->second.m_ProductID);
    // Comes last, so that listeners find the maps, the flag and the next start already renewed.
    OffersChanged();
}

// One entry for each type: a later end, or the same one, leaves the entry as it is. Ends of 18:00,
// 15:00 and 20:00 leave the one of 15:00.
void ShopOffers::Advertise(const CashShopInfo& product, DateTime end) {
    const auto [entry, isNew] = m_OfferInfos.try_emplace(product.productType, end, product.id);
    if (!isNew && end < entry->second.m_EndShopEventTime) entry->second = {end, product.id};
}

// Touches the advertised offers alone; the maps for the pages stay until the next list. If the
// cursor stood on this type, the next CurEventType moves it on.
void ShopOffers::DeleteEvent(int productID) {
    const auto found = std::find_if(m_OfferInfos.begin(), m_OfferInfos.end(),
                                    [productID](const auto& offer) { return offer.second.m_ProductID == productID; });
    if (found != m_OfferInfos.end()) m_OfferInfos.erase(found);
}

// ---- the one that is advertised ------------------------------------------------------------------------------------

bool ShopOffers::bIsEvent() { return m_bIsEvent && EndShopEventTime() > Now(); }

// Not a plain getter: when the remembered type has dropped out of the running offers, this chooses
// and remembers another.
ProductType ShopOffers::CurEventType() { return m_OfferInfos.contains(m_CurEventType) ? m_CurEventType : NextEventType(); }

int ShopOffers::CurProductID() {
    const auto found = m_OfferInfos.find(CurEventType());
    return found == m_OfferInfos.end() ? 0 : found->second.m_ProductID;
}

// Steps through the types in the order of their enum values and starts again after the last. With
// no type remembered, it begins with the highest product id instead.
ProductType ShopOffers::NextEventType() {
    // The wish for a fresh start is used up here, so it holds for one choice.
    if (std::exchange(m_IsNotNextEvent, false)) m_CurEventType = ProductType::Max;
    if (m_CurEventType != ProductType::Max) {
        auto next = m_OfferInfos.upper_bound(m_CurEventType);
        if (next == m_OfferInfos.end()) next = m_OfferInfos.begin();
        // An empty map gives end twice, and the cursor falls back to Max, the sign for none.
        return m_CurEventType = next == m_OfferInfos.end() ? ProductType::Max : next->first;
    }
    int newest = 0;
    for (const auto& [type, offer] : m_OfferInfos)
        if (offer.m_ProductID > newest) newest = offer.m_ProductID, m_CurEventType = type;
    return m_CurEventType;
}

// ---- those of a page -----------------------------------------------------------------------------------------------

DateTime ShopOffers::GetEventTypeEndTime(ProductType type) const {
    const auto found = m_OfferInfos.find(type);
    return found == m_OfferInfos.end() ? DateTime() : found->second.m_EndShopEventTime;
}
// The pointer leads into the map and is good until the next list clears it, so it should not be
// kept. The same holds for the set of products below.
const CCashShopEventInfo* ShopOffers::GetCashShopEventTime(ProductType type) const {
    const auto found = m_DicShopEventTime.find(type);
    return found == m_DicShopEventTime.end() ? nullptr : &found->second;
}
const std::set<int>* ShopOffers::GetCashShopEventItem(ProductType type) const {
    const auto found = m_DicShopEventItem.find(type);
    return found == m_DicShopEventItem.end() ? nullptr : &found->second;
}

// The times are those of the type's first offer, not of the product's own. The start belongs to
// the offer, the end no longer does.
bool ShopOffers::IsOnOffer(const CashShopInfo& product) const {
    const auto* const offer    = GetCashShopEventTime(product.productType);
    const auto* const products = GetCashShopEventItem(product.productType);
    return offer && products && products->contains(product.id) && Now() >= offer->dtStartTime && Now() < offer->dtEndTime;
}

// ---- its picture ---------------------------------------------------------------------------------------------------

void ShopOffers::LoadShopEventTexture(int productID) {
    if (!m_bIsEvent) return;
    m_ShopEventTexture           = nullptr;
    const std::string address    = ShopInfoManager::Instance()->GetPopupEventURL(productID ? productID : CurProductID());
    m_bIsLoadingShopEventTexture = !address.empty();
    // Set before the download starts, so that the answer finds its key even if it comes at once.
    m_pictureKey                 = WWWManager::MakePrivateKey(address);
    if (address.empty()) return;
    WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, address,
                                         {.isSaveFile = true, .onCallback = Bind<&ShopOffers::OnPicture>(this)});
}

void ShopOffers::OnPicture(WWWObject& download) {
    if (download.privateKey != m_pictureKey) return;  // another offer's, asked for before
    if (const auto picture = download.Texture()) m_ShopEventTexture = picture;
    // Also after a failed download: the picture stays null, but nobody goes on waiting for it.
    m_bIsLoadingShopEventTexture = false;
}

}  // namespace bowling
