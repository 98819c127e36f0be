// What scripts can say about the shop:
//
//     shop Chip                 opens a page at once, by its name in ShopState; `shop back` and `shop closed` leave it
//     shop buy 113              through the platform's store; `shop got 113` shows what it would have brought
//     shop offer 302            the popup that offers it; above 999 a ball
//     shop hearts               the offer for players without hearts; `shop refill 401` that for staked chips
//     shopoffers 113 18129      as if the server had sent offers: product and seconds until it ends, for each of them
//     shop older                the equipment shop as it once was; `shop newer` as it is
//     shop piece                the banner of the piece that has come last
//     shop missing 2009         popups of the older shop's pieces: all the rest at once, the last piece, what comes next
//     shop complete 2009, shop next 2001
//     shop level 10             that with the balls of a level
//     shop strip                what the player uses, as a strip that leads into the equipment shop
//     wears Ball 1003           waits until it is in use; Pin, Lane and BowlingAlley (by its interior, 0 for none) too
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"
#include "engine/workshop/Script.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/equipment/PanelPopupBallUnlocked.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "shop/offers/HotDealManager.h"
#include "shop/offers/PanelPopupHeartOffer.h"
#include "startup/title/TitleTables.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

namespace {

std::string Shop(const std::vector<std::string>& words) {
    LoadTitleTables();
    UIPopupPanelManager::Instance()->Init();
    int page = 0;
    if (words.at(1) == "back") return ShopUI::Close(), "";
    if (words[1] == "closed") return ShopUI::CloseAll(), "";
    if (words[1] == "older" || words[1] == "newer") {
        ABTestManager::Instance()->Try(EABTEST_TYPE::ReorganizeShop, words[1] == "newer");
        return "";
    }
    if (words[1] == "piece") return PopupUI::OpenGotapieceT(), "";
    if (words[1] == "missing") return PopupUI::OpenPopupTierInstantCollect(std::stoi(words.at(2))), "";
    if (words[1] == "complete") return PopupUI::OpenPopupTierGetCongratulations(std::stoi(words.at(2))), "";
    if (words[1] == "next") return PopupUI::OpenPopupTierUnLock(std::stoi(words.at(2))), "";
    if (words[1] == "strip") {
        Template::Load("UI/Common/Prefabs/EquipmentInfo")->Copy(UIPopupPanelManager::CurrentMainPopupPanel()->Owner());
        return "";
    }
    if (words[1] == "level") {
        const auto popup = Prefabs().panelBallUnlocked();
        popup->SetBallShopProductInfoList(PanelPopupBallUnlocked::BallsOf(std::stoi(words.at(2))));
        return UIPopupPanelManager::PlayPopup(popup), "";
    }
    if (words[1] == "hearts") {
        if (!PanelPopupHeartOffer::CheckHeardOffer()) return "no offer of hearts is due";
        return UIPopupPanelManager::PlayPopup(Prefabs().panelPopupHeartOffer()), "";
    }
    if (words[1] == "refill") {
        PopupUI::OpenSaveYourChips(std::make_shared<RefillInfo>(RefillInfo{.shopProductId = std::stoi(words.at(2))}));
        return "";
    }
    if (words[1] == "offer") return HotDealManager::Instance()->Offer(std::stoi(words.at(2)), words.size() > 3), "";
    if (words[1] == "buy" || words[1] == "got") {
        const auto product = ShopInfoManager::Instance()->GetCashShopInfo(std::stoi(words.at(2)));
        if (!product) return "the shop has no product " + words[2];
        if (words[1] == "buy") return ShopManager::Instance()->Purchase(product->id), "";
        ShopManager::Instance()->m_strPendingProductID = product->productId;
        ShopManager::Instance()->m_isPendingOnOffer    = ShopUI::Instance()->IsOnOffer(*product);
        return PopupUI::OpenPopupPurchasesSuccessItem(product, false), "";
    }
    if (!ReadEnum(words[1], EnumNames(ShopState()), page)) return "the shop has no page " + words[1];
    return ShopUI::OpenShop(ShopState(page)), "";
}

std::string Offers(const std::vector<std::string>& words) {
    LoadTitleTables();
    const DateTime                  now = OVNetwork::Instance()->ServerTime();
    std::vector<CCashShopEventInfo> offers;
    for (size_t i = 1; i + 1 < words.size(); i += 2) {
        int product = 0, seconds = 0;
        if (!ReadValue(words[i], product) || !ReadValue(words[i + 1], seconds)) return "an offer is a product and seconds";
        offers.push_back({product, now - TimeSpan::FromSeconds(1), now + TimeSpan::FromSeconds(seconds)});
    }
    return ShopUI::Instance()->SetCashShopEventInfoz(offers), "";
}

std::string Wears(const std::vector<std::string>& words) {
    int title = 0, id = 0;
    if (!ReadEnum(words.at(1), EnumNames(CommonDefine::EquipTitleType()), title) || !ReadValue(words.at(2), id))
        return "nobody wears a " + words[1];
    const EquipmentKind kind{CommonDefine::EquipTitleType(title)};
    return RunUntil([=] { return kind.InUse() == id; }, 5) ? "" : "he uses " + std::to_string(kind.InUse());
}

const ScriptCommand commands[] = {{"shop", Shop}, {"shopoffers", Offers}, {"wears", Wears}};

}  // namespace
}  // namespace bowling
