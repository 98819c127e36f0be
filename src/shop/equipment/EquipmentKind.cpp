/*
 * Answers the same questions for balls, pins, lanes and interiors by choosing the right table or
 * manager from the title. Shop rows come from ShopInfoManager, names and assets from
 * EquipmentInfoManager, and what the player owns or uses from EquipmentManager. The two RowFrom
 * functions bring different product records into one EquipmentRow, so that lists and slots need
 * not tell them apart. A kind holds nothing but its title, so each call asks the managers afresh.
 * Use and Buy only send requests and return no result.
 */
#include "shop/equipment/EquipmentKind.h"

#include "core/AssetBundleDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/equipment/EffectInfoManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/draw/Texture.h"
#include "engine/templates/Template.h"
#include "engine/text/Localisation.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"

namespace bowling {

using CommonDefine::CostType;
using CommonDefine::PackageItemType;
using Design = CollectEquipmentShopProductInfo;

static const EquipmentInfoManager& Catalogue() { return *EquipmentInfoManager::Instance(); }
static const EquipmentManager&     Mine() { return *EquipmentManager::Instance(); }

// For real money the text comes from the store by product and `value` is not read; other prices
// are written from `value`.
std::string Price::Text() const {
    return IsMoney() ? ShopInfoManager::Instance()->GetStoreCostForCashID(product) : Localisation::Get("Number", value);
}

// Package items of other sorts give an empty result, which callers must test before use. An
// interior answers to the title BowlingAlley.
std::optional<EquipmentKind> EquipmentKind::Of(PackageItemType item) {
    switch (item) {
        case PackageItemType::Ball: return Title::Ball;
        case PackageItemType::Pin: return Title::Pin;
        case PackageItemType::Lane: return Title::Lane;
        case PackageItemType::Interior: return Title::BowlingAlley;
        default: return {};
    }
}

// ---- the catalogue -------------------------------------------------------------------------------------------------

static EquipmentRow RowFrom(const BallShopProductInfo& ball) {
    // A ball costs the same in both layouts, so one price fills both `price` and `direct`;
    // `activation` and `cashInstead` keep their defaults.
    const Price price{ball.buyCostType, ball.buyCostValue, ball.CashShopID};
    // A ball can be on sale without a catalogue entry; it then counts as not for members.
    const auto  known = Catalogue().GetBallInfo(ball.ballId);
    return {.id           = ball.ballId,
            .viewId       = ball.viewId,
            .displayTypeB = ball.displayTypeB,
            .buyLevel     = ball.buyLevel,
            .badge        = ball.Badge,
            .tier         = ball.EquipItemTier,
            .price        = price,
            .direct       = price,
            .sale         = {ball.buySaleCostType, ball.buySaleValue, ball.CashShopID},
            .percent      = ball.salePercentage,
            .isForMembers = known && known->isVipBall};
}

// Mind the names: buyNewCost becomes `price`, directBuyCost becomes `direct`, and plain buyCost is
// the price of activation. All four prices share one store product.
static EquipmentRow RowFrom(const Design& design) {
    return {.id           = design.id,
            .viewId       = design.viewId,
            .displayTypeB = design.displayTypeB,
            .buyLevel     = design.buyLevel,
            .badge        = design.Badge,
            .tier         = design.EquipItemTier,
            .price        = {design.buyNewCostType, design.buyNewCostValue, design.CashShopID},
            .direct       = {design.directBuyCostType, design.directBuyCostValue, design.CashShopID},
            .sale         = {design.buySaleCostType, design.buySaleCostValue, design.CashShopID},
            .activation   = {design.buyCostType, design.buyCostValue, design.CashShopID},
            .cashInstead  = design.CashBuyCost,
            .percent      = design.salePercentage};
}

// The rows are copies in the order of the shop's tables, so a caller keeps what it got until it
// asks again. Titles other than Ball, Pin and Lane give an empty vector.
std::vector<EquipmentRow> EquipmentKind::Rows() const {
    const ShopInfoManager&    shop = *ShopInfoManager::Instance();
    std::vector<EquipmentRow> rows;
    if (IsBall())
        for (const auto& ball : shop.GetBallProductInfos()) rows.push_back(RowFrom(*ball));
    if (title == Title::Pin || title == Title::Lane)
        for (const auto& design :
             shop.GetCollectEquipmentProductInfo(title == Title::Pin ? Design::Type::Pin : Design::Type::Lane))
            rows.push_back(RowFrom(*design));
    return rows;
}

// Pins and lanes are looked up by id alone, in one table, so the id must belong to this kind.
// Without a product the row has only its id, with level and prices at 0; sets rely on this for
// pieces the shop does not sell.
EquipmentRow EquipmentKind::RowOf(int id) const {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    if (const auto ball = IsBall() ? shop.GetBallProductInfo(id) : nullptr) return RowFrom(*ball);
    if (const auto design = IsBall() ? nullptr : shop.GetCollectEquipmentProductInfo(id)) return RowFrom(*design);
    return {.id = id};
}

int EquipmentKind::DefaultId() const {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    switch (title) {
        case Title::Ball: return config.DefalutBallID();
        case Title::Pin: return config.DefalutPinID();
        case Title::Lane: return config.DefalutLaneID();
        default: return 0;
    }
}

// The guard for the methods below that dereference catalogue entries. For a ball the id is
// compared too, so an entry handed back for another id does not count as known.
bool EquipmentKind::Knows(int id) const {
    if (title == Title::BowlingAlley) return Catalogue().GetInteriorInfo(id) != nullptr;
    if (!IsBall()) return Catalogue().GetCollectEquipmentInfo(id) != nullptr;
    const auto ball = Catalogue().GetBallInfo(id);
    return ball && ball->id == id;
}

std::string EquipmentKind::NameOf(int id) const {
    if (!Knows(id)) return {};
    if (title == Title::BowlingAlley) return Catalogue().GetInteriorInfo(id)->GetName();
    return IsBall() ? Catalogue().GetBallInfo(id)->Name() : Catalogue().GetCollectEquipmentInfo(id)->Name();
}

std::string EquipmentKind::DescriptionOf(int id) const {
    if (!Knows(id)) return {};
    if (IsBall()) return Catalogue().GetBallInfo(id)->Description();
    // Balls carry a finished description; for the other kinds the text is made from the effect
    // group and the description of the entry.
    const EffectInfoManager& effects = *EffectInfoManager::Instance();
    if (title == Title::BowlingAlley) {
        const auto alley = Catalogue().GetInteriorInfo(id);
        return effects.MakeString(alley->EffectGroupID, alley->Interior_Desc);
    }
    const auto design = Catalogue().GetCollectEquipmentInfo(id);
    return effects.MakeString(design->effectGroupID, design->NewDescription);
}

std::string EquipmentKind::PiecesTextOf(int id) const {
    const auto  design = Catalogue().GetCollectEquipmentInfo(id);
    int         stage  = 0;
    std::string hall   = Localisation::Get("PanelPopupEquipmentSlot_GainStageAll");
    if (!design) return {};
    // The text for all halls stays unless gainStageId reads as a number and that stage exists;
    // either failure leaves `hall` as it was.
    if (const auto row = ReadValue(design->gainStageId, stage) ? StageInfoManager::Instance()->GetStageInfo(stage) : nullptr)
        hall = row->name();
    // The number put into the text is the first of PiecesOf: the pieces already collected, not the
    // total.
    return Localisation::Get(
        title == Title::Pin ? "Equipment_Improvement_PinPieces_Desc" : "Equipment_Improvement_LanePieces_Desc", hall,
        PiecesOf(id).first);
}

std::string EquipmentKind::PackOf(int id) const {
    // Balls, pins and lanes each share one pack for all their ids, while every interior names its
    // own; hence only interiors need to be known here.
    switch (title) {
        case Title::Ball: return AssetBundleDefine::ball_assetid;
        case Title::Pin: return AssetBundleDefine::pin_assetid;
        case Title::Lane: return AssetBundleDefine::lane_assetid;
        default: return Knows(id) ? Catalogue().GetInteriorInfo(id)->AssetID : "";
    }
}

// Call it only after Knows(id), since the entry is dereferenced without a test. Anything but a
// ball is sought among pins and lanes, which is why IconOf names the icon of an alley without it.
static std::string AssetOf(const EquipmentKind& kind, int id) {
    return kind.IsBall() ? Catalogue().GetBallInfo(id)->assetId : Catalogue().GetCollectEquipmentInfo(id)->assetId;
}

std::shared_ptr<Texture> EquipmentKind::IconOf(int id) const {
    if (!Knows(id)) return nullptr;
    // The icon of an alley has the same name in every pack; the pack from PackOf tells the alleys
    // apart.
    const std::string name = title == Title::BowlingAlley ? AssetBundleDefine::stage_icon_name
                                                          : AssetBundleDefine::BallIconAssetBundleName(AssetOf(*this, id));
    return DownloadAssetManager::Instance()->GetAsset<Texture>(PackOf(id), name);
}

std::shared_ptr<Texture> EquipmentKind::WholeIconOf(int id) const {
    if (!Knows(id)) return nullptr;
    return DownloadAssetManager::Instance()->GetAsset<Texture>(PackOf(id),
                                                               AssetBundleDefine::PinFullIconAssetBundleName(AssetOf(*this, id)));
}

// Old effects go first, so a slot used again for another ball does not keep the former one. The
// loop ends only because Destroy takes the child out of Children at once.
void EquipmentKind::ShowEffect(int id, const Ref<Object>& place) const {
    while (!place->Children().empty()) place->Children().front()->Destroy();
    // Only known balls are looked up. Without a template the place is hidden, so it never stays
    // active with nothing in it.
    const auto effect = IsBall() && Knows(id)
                            ? DownloadAssetManager::Instance()->GetAssetNotDefalut<Template>(
                                  PackOf(id), AssetBundleDefine::BallIconEffectAssetBundleName(AssetOf(*this, id)))
                            : nullptr;
    if (effect) effect->Copy(place);
    place->SetActive(effect != nullptr);
}

// ---- the player's --------------------------------------------------------------------------------------------------

bool EquipmentKind::IsMine(int id) const {
    // Every title without a case of its own counts as an interior, here as in InUse, Count and
    // Use; a new title with things of its own needs a case in all four.
    switch (title) {
        case Title::Ball: return Mine().IsMyBall(id);
        case Title::Pin: return Mine().IsMyPin(id);
        case Title::Lane: return Mine().IsMyLane(id);
        default: return Mine().IsMyInterior(id);
    }
}

int EquipmentKind::InUse() const {
    switch (title) {
        case Title::Ball: return Mine().CurrentBallId();
        case Title::Pin: return Mine().CurrentPinId();
        case Title::Lane: return Mine().CurrentLaneId();
        default: return Mine().CurrentInteriorID();
    }
}

int EquipmentKind::Count() const {
    switch (title) {
        case Title::Ball: return Mine().BallCount();
        case Title::Pin: return Mine().PinCount();
        case Title::Lane: return Mine().LaneCount();
        default: return Mine().InteriorCount();
    }
}

std::pair<int, int> EquipmentKind::PiecesOf(int id) const {
    const auto held = title == Title::Pin || title == Title::Lane ? Mine().GetCollectEquipmentInfo(id) : nullptr;
    if (!held) return {0, 0};
    // The total is the size of arrCollectPiece: with 10 pieces and 3 remaining the result is {7,
    // 10}. What the player does not hold gives {0, 0}, so test the total before dividing by it.
    const int all = static_cast<int>(held->arrCollectPiece.size());
    return {all - held->RemainPieceCount(), all};
}

// ---- asking the server ---------------------------------------------------------------------------------------------

void EquipmentKind::Use(int id) const {
    OVNetwork& server = *OVNetwork::Instance();
    const int  pid    = AccountManager::Instance()->PID;
    switch (title) {
        case Title::Ball: return server.ChangeInGameEquipBallReq(pid, id);
        case Title::Pin: return server.ChangeInGameEquipPinReq(pid, id);
        case Title::Lane: return server.ChangeInGameEquipLaneReq(pid, id);
        // Interiors go without the player's id; the second argument is true just for id 0.
        default: return server.ChangeEquipInteriorReq(id, id == 0);
    }
}

// `type` matters for balls alone and `isDirect` for pins and lanes alone. For any other title
// nothing is sent.
void EquipmentKind::Buy(int id, CostType type, bool isDirect) const {
    OVNetwork& server = *OVNetwork::Instance();
    if (IsBall()) server.BuyInGameEquipBallReq(id, type, {});
    if (title == Title::Pin) server.BuyInGameEquipPinReq(id, isDirect);
    if (title == Title::Lane) server.BuyInGameEquipLaneReq(id, isDirect);
}

}  // namespace bowling
