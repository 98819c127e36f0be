/*
 * Sells balls, pins, lanes and sets for the player's game money, and hands out the pieces from
 * which pins and lanes are collected. The constructor ties each request to its handler and takes
 * up the offers still running in the database. A purchase goes the same way throughout: look up
 * the row, refuse what cannot be bought, take the price through Pay, and only then give the thing
 * and answer. OnWon draws a first piece after a win, and OnDrawAgain sells further ones; both
 * share the visits table, which remembers for each player the design and the number of paid draws.
 */
#include "server/rooms/Shop.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Player.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/math/Random.h"
#include "net/web/WebCommon.h"
#include "protocol/AllRecords.h"
#include "protocol/ErrorCodes.h"

namespace bowling {

using CommonDefine::CostType;
using CommonDefine::PackageItemType;
using Design = CollectEquipmentShopProductInfo;
using enum COMMON_ERROR_CODE;

// Rows with this number or a higher one are refused by OnBuyBall and BuyDesign, even if a client
// asks for them by id.
constexpr int ByWheel = 2;  // IsDisplayB of what the shop does not sell; that of awards is higher

Shop::Shop(House& house) : Room(house) {
    Serve(stub.CashShopEventInfoReq, this, &Shop::OnOffers);
    Serve(stub.BuyInGameEquipBallReq, this, &Shop::OnBuyBall);
    Serve(stub.BuyInGameEquipPinReq, this, &Shop::OnBuyPins);
    Serve(stub.BuyInGameEquipLaneReq, this, &Shop::OnBuyLane);
    Serve(stub.BuyEquipGroupReq, this, &Shop::OnBuyGroup);
    Serve(stub.ReselectRewardPieceReq, this, &Shop::OnDrawAgain);
    // Those that the operator has begun go on after the server's end.
    house.database.Prepare("offers", {"CREATE TABLE offers (product INTEGER PRIMARY KEY, ends INTEGER)"});
    // Offers that ended in the meantime are left out, and a query that fails counts as an empty
    // list. Start takes a duration, so the stored end is turned back into the seconds that remain.
    for (const Json& row : house.database.Query("SELECT * FROM offers WHERE ends > ?", {UnixNow()}).value_or(Json::List()))
        offers.Start(row["product"].To<int>(), static_cast<int>(row["ends"].To<int64_t>() - UnixNow()));
}

void Shop::OnOffers(Player& player) { player.Tell(&GS2C::CashShopEventInfoAck, offers.Known(player.GetAccount().registered)); }

void Shop::StartOffer(int product, int seconds) {
    // The product is the primary key, so starting an offer again replaces its old end. The offer
    // has to be started in memory before the loop below, or the players would be told a list
    // without it.
    house.Query("INSERT OR REPLACE INTO offers VALUES (?, ?)", {product, UnixNow() + seconds});
    offers.Start(product, seconds);
    for (Player* player : players.In()) OnOffers(*player);
}

// Empty for a cost type that is not kept among the player's values; Pay then answers
// NotForGameMoney.
static std::optional<Value> PurseOf(CostType type) {
    switch (type) {
        case CostType::Cash: return Value::Cash;
        case CostType::Chip: return Value::Chips;
        case CostType::Ticket: return Value::Tickets;
        case CostType::Diamond: return Value::Diamonds;
        case CostType::Stamina: return Value::Hearts;
        default: return {};
    }
}

// Callers give the goods only on Done; the other two results become error codes for the client.
// All other checks come before this call, so that a refusal costs nothing.
Shop::Payment Shop::Pay(Player& player, Price price) {
    const auto purse = PurseOf(price.type);
    if (!purse) return Payment::NotForGameMoney;
    return player.Spend(*purse, price.value) ? Payment::Done : Payment::TooLittle;
}

/// His level is not asked: offers sell balls for which he is too young.
void Shop::OnBuyBall(Player& player, int32_t ball, uint8_t) {
    const auto refuse = [&](int code) { player.Tell(&GS2C::BuyInGameEquipBallAck, false, code, ball); };
    const auto row    = ShopInfoManager::Instance()->GetBallProductInfo(ball);
    if (!row || row->displayTypeB >= ByWheel) return refuse(static_cast<int>(ERROR_BUY_INGAME_EQUIP_BALL_UNKNOWN_ERROR));
    if (player.Owns(ball)) return refuse(static_cast<int>(ERROR_BUY_INGAME_EQUIP_BALL_ALREADY_MY_BALL));
    // The sale price needs both, a player for whom IsOlder holds and a percentage other than 0.
    // Otherwise the plain price applies.
    const bool isSale = IsOlder(player) && row->salePercentage;
    switch (Pay(player, isSale ? Price(row->buySaleCostType, row->buySaleValue) : Price(row->buyCostType, row->buyCostValue))) {
        case Payment::TooLittle: return refuse(static_cast<int>(eWebErrorCode::Failed_Shop_LackofCost));
        case Payment::NotForGameMoney: return refuse(static_cast<int>(ERROR_BUY_INGAME_EQUIP_BALL_COSTTYPE_CASH));
        case Payment::Done: break;
    }
    // Set quietly, as the answer below already names the ball. The deed counts towards the
    // achievement for owned balls and is added only here, after the payment.
    player.Set(Value::Ball, ball, 1, Player::Told::Quietly);
    player.Add(Value::Deed, static_cast<int>(CommonDefine::AchievementType::OwnedBall), 1);
    player.Tell(&GS2C::BuyInGameEquipBallAck, true, static_cast<int>(ERROR_SUCCESS), ball);
}

/// The codes are those of pins.
COMMON_ERROR_CODE Shop::BuyDesign(Player& player, int id, Design::Type type, bool isDirect) {
    // Shared by pins and lanes. There are three ways to a price: the plain one for a complete
    // collection, the sale or direct price if IsOlder holds, and otherwise the new price, which
    // alone asks for a level.
    const bool isPins = type == Design::Type::Pin;
    const auto row    = ShopInfoManager::Instance()->GetCollectEquipmentProductInfo(id);
    // The type is compared too, so that a lane's id sent with the request for pins is refused.
    if (!row || row->type != type || row->displayTypeB >= ByWheel) return ERROR_BUY_INGAME_EQUIP_PIN_UNKNOWN_ERROR;
    if (player.Owns(id)) return ERROR_BUY_INGAME_EQUIP_PIN_ALREADY_MY_PIN;

    Price price(row->buyCostType, row->buyCostValue);
    if (!isDirect) {
        // The collection is a text with one character per piece, and '0' is a missing one: with
        // "1101" he cannot buy yet.
        if (player.CollectionOf(isPins ? Value::PinPieces : Value::LanePieces, id).find('0') != std::string::npos)
            return ERROR_BUY_INGAME_EQUIP_PIN_NOT_HAVING;
    } else if (IsOlder(player)) {
        price = row->salePercentage ? Price(row->buySaleCostType, row->buySaleCostValue)
                                    : Price(row->directBuyCostType, row->directBuyCostValue);
    } else {
        if (player.Get(Value::Level) < row->buyLevel) return ERROR_BUY_INGAME_EQUIP_PIN_LOW_LEVEL;
        // With too few diamonds the whole price moves to cash. If it is 50 diamonds and he has 49,
        // he pays CashBuyCost and keeps the 49.
        const bool isShort = row->buyNewCostType == CostType::Diamond && player.Get(Value::Diamonds) < row->buyNewCostValue;
        price              = isShort ? Price(CostType::Cash, row->CashBuyCost) : Price(row->buyNewCostType, row->buyNewCostValue);
    }
    switch (Pay(player, price)) {
        case Payment::TooLittle: return ERROR_BUY_INGAME_EQUIP_PIN_NOT_ENOUGH_COST;
        case Payment::NotForGameMoney: return ERROR_BUY_INGAME_EQUIP_PIN_COSTTYPE_CASH;
        case Payment::Done: break;
    }
    player.Set(isPins ? Value::Pin : Value::Lane, id, 1, Player::Told::Quietly);
    return ERROR_SUCCESS;
}

void Shop::OnBuyPins(Player& player, int32_t pins, bool isDirect, uint8_t) {
    const auto code = BuyDesign(player, pins, Design::Type::Pin, isDirect);
    player.Tell(&GS2C::BuyInGameEquipPinAck, code == ERROR_SUCCESS, static_cast<int>(code), pins);
}

void Shop::OnBuyLane(Player& player, int32_t lane, bool isDirect, uint8_t) {
    // The distance between the two lists of codes. If the pin list began at 100 and the lane list
    // at 110, a pin code of 103 would be sent as 113. This holds only while both lists keep the
    // same order; success is sent unshifted.
    constexpr int ToLane = static_cast<int>(ERROR_BUY_INGAME_EQUIP_LANE_UNKNOWN_ERROR) -
                           static_cast<int>(ERROR_BUY_INGAME_EQUIP_PIN_UNKNOWN_ERROR);  // the same list follows once more
    const auto code = BuyDesign(player, lane, Design::Type::Lane, isDirect);
    player.Tell(&GS2C::BuyInGameEquipLaneAck, code == ERROR_SUCCESS,
                static_cast<int>(code) + (code == ERROR_SUCCESS ? 0 : ToLane), lane);
}

int Shop::LevelFor(const PackageItemInfo& thing) {
    const ShopInfoManager& shop   = *ShopInfoManager::Instance();
    const auto             ball   = shop.GetBallProductInfo(thing.itemId);
    const auto             design = shop.GetCollectEquipmentProductInfo(thing.itemId);
    // 0, which is no limit, for what is neither a ball nor a design, such as an alley.
    // Promotions::IsOfUse uses the same rule to choose what to advertise.
    return ball ? ball->buyLevel : design ? design->buyLevel : 0;
}

/// Of an alley's set he may have some things already, of a country's none.
void Shop::OnBuyGroup(Player& player, int32_t id) {
    struct Kind {
        PackageItemType   item;
        Value             value;
        COMMON_ERROR_CODE had;
    };
    // Ties each kind of thing to the value that stores it and to the code for having it already.
    // Both loops below skip a thing whose type is not listed here.
    constexpr Kind kinds[] = {{PackageItemType::Ball, Value::Ball, ERROR_BUY_EQUIP_GROUP_ALREAY_HAVE_BALL_ITEM},
                              {PackageItemType::Pin, Value::Pin, ERROR_BUY_EQUIP_GROUP_ALREAY_HAVE_PIN_ITEM},
                              {PackageItemType::Lane, Value::Lane, ERROR_BUY_EQUIP_GROUP_ALREAY_HAVE_LANE_ITEM},
                              {PackageItemType::Interior, Value::Alley, ERROR_BUY_EQUIP_GROUP_ALREAY_HAVE_INTERIOR_ITEM}};
    const auto     answer  = [&](COMMON_ERROR_CODE code) {
        player.Tell(&GS2C::BuyEquipGroupAck, code == ERROR_SUCCESS, static_cast<int>(code), id);
    };
    const auto group = ShopInfoManager::Instance()->GetEquipGroupInfo(id);
    if (!group || !group->IsDisplay) return answer(ERROR_BUY_EQUIP_GROUP_UNKNOWN_ERROR);
    const auto& things    = ShopInfoManager::Instance()->GetPackageItemInfos(group->PackageItemID);
    const bool  isCountry = group->EquipGroupType == CommonDefine::EquipGroupType::Country;
    auto        code      = ERROR_BUY_EQUIP_GROUP_NOT_PACKAGE_ITEM;  // unless something in it is new to him
    // Checks the whole set before anything is paid. One new thing turns the code to success, and
    // later owned ones leave it so: an owned ball and a new pin may be bought. If all are owned,
    // the code of the last one is answered. A country's set ends at the first owned thing.
    for (const auto& thing : things) {
        const Kind* kind = std::ranges::find(kinds, thing->packageItemType, &Kind::item);
        if (kind == std::end(kinds)) continue;
        const bool isNew = !player.Owns(thing->itemId);
        if (isNew && player.Get(Value::Level) < LevelFor(*thing)) return answer(ERROR_BUY_EQUIP_GROUP_UNKNOWN_ERROR);
        if (isNew)
            code = ERROR_SUCCESS;
        else if (isCountry)
            return answer(kind->had);
        else if (code != ERROR_SUCCESS)
            code = kind->had;
    }
    if (code != ERROR_SUCCESS) return answer(code);
    // The price is that of the whole set, however many of its things he has already.
    switch (Pay(player, {group->CostType, group->CostValue})) {
        case Payment::TooLittle: return answer(ERROR_BUY_EQUIP_GROUP_UNKNOWN_ERROR);
        case Payment::NotForGameMoney: return answer(ERROR_BUY_EQUIP_GROUP_COSTTYPE_CASH);
        case Payment::Done: break;
    }
    for (const auto& thing : things) {
        const Kind* kind = std::ranges::find(kinds, thing->packageItemType, &Kind::item);
        // Owned things are passed over again, so that a ball he had before does not count as a
        // second deed.
        if (kind == std::end(kinds) || player.Owns(thing->itemId)) continue;
        player.Set(kind->value, thing->itemId, 1, Player::Told::Quietly);
        if (kind->value == Value::Ball) player.Add(Value::Deed, static_cast<int>(CommonDefine::AchievementType::OwnedBall), 1);
    }
    answer(ERROR_SUCCESS);
}

// ---- pieces --------------------------------------------------------------------------------------------------------

static Value PiecesOf(const CollectEquipmentInfo& design) {
    return design.type == CollectEquipmentInfo::Type::Pin ? Value::PinPieces : Value::LanePieces;
}

static void TellPiece(const Player& player, const CollectEquipmentInfo& design, COMMON_ERROR_CODE code, int slot) {
    // Reads the collection as it is now, so a new piece must be stored before this is called.
    const std::string there = player.CollectionOf(PiecesOf(design), design.id);
    const auto        tell  = [&](auto message) {
        player.Tell(message, code == ERROR_SUCCESS, static_cast<int>(code), design.id, there, static_cast<uint8_t>(slot));
    };
    design.type == CollectEquipmentInfo::Type::Pin ? tell(&OrventoGS2C::Proxy::RewardPinPieceAck)
                                                   : tell(&OrventoGS2C::Proxy::RewardLanePieceAck);
}

/// One that he has already may come again.
static void DrawPiece(Player& player, const CollectEquipmentInfo& design) {
    const Value pieces = PiecesOf(design);
    const int   slot   = engine::Random::Range(0, static_cast<int>(player.CollectionOf(pieces, design.id).size()));
    // The pieces are bits of one number, and slot n is bit n. With 5 (bits 0 and 2), slot 1 makes
    // 7, while slot 2 leaves 5: he has drawn a piece that was there.
    player.Set(pieces, design.id, player.Get(pieces, design.id) | int64_t{1} << slot, Player::Told::Quietly);
    TellPiece(player, design, ERROR_SUCCESS, slot);
}

void Shop::OnWon(Player& player, int stage) {
    if (!IsOlder(player)) return;
    std::vector<std::shared_ptr<CollectEquipmentInfo>> won;
    for (const auto type : {CollectEquipmentInfo::Type::Pin, CollectEquipmentInfo::Type::Lane})
        for (const auto& design : EquipmentInfoManager::Instance()->CollectEquipmentInfos(type)) {
            // Designs that must be owned first. With an empty list all_of is true, so such a
            // design is open from the start.
            const auto before = design->PrerequisiteIds();
            const bool isNext = std::ranges::all_of(before, [&](const auto& id) { return player.Owns(std::atoi(id.c_str())); });
            const bool isHere = design->gainStageId == std::to_string(stage);
            // A complete collection that he has not bought yet is left out, since no piece of it
            // is missing.
            if (isHere && isNext && !player.Owns(design->id) &&
                player.CollectionOf(PiecesOf(*design), design->id).find('0') != std::string::npos)
                won.push_back(design);
        }
    if (won.empty()) return;
    const auto& design          = engine::Random::Pick(std::span(won));
    // Starts the count anew, so that the first paid draw after a win has the lowest step again.
    // The piece drawn here is free and not counted.
    visits[player.Pid()].design = design->id;
    visits[player.Pid()].draws  = 0;
    DrawPiece(player, *design);
}

/// Another piece of what he collects. Each draw costs more than the one before, whatever the client counts.
void Shop::OnDrawAgain(Player& player, int32_t, int32_t id, uint8_t) {
    const auto design = EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(id);
    if (!design) return;
    // Only a collection already begun can be continued, and only until the design is his.
    if (player.Owns(id) || !player.Get(PiecesOf(*design), id))
        return TellPiece(player, *design, ERROR_BUY_INGAME_EQUIP_PIECE_RESELECT_UNKNOWN_ERROR, 0);

    Visit& visit = visits[player.Pid()];
    // Exchange stores the new id and returns the old one, so the count restarts when he turns to
    // another design.
    if (std::exchange(visit.design, id) != id) visit.draws = 0;
    const EquipmentInfoManager& catalogue = *EquipmentInfoManager::Instance();
    // The first paid draw uses step 1, the second step 2, up to the last step of the catalogue.
    // With 5 steps and 7 draws behind him, min(8, 5) keeps him at the cost of step 5.
    const int                   count     = std::min(visit.draws + 1, catalogue.CollectEquipmentMaxReselectCount());
    const auto                  row       = catalogue.GetCollectEquipmentReselectInfo(count);
    if (!row || !player.Spend(Value::Diamonds, row->cost))
        return TellPiece(player, *design, ERROR_BUY_INGAME_EQUIP_PIECE_RESELECT_NOT_ENOUGH_COST, 0);
    // Raised only after the payment, so a refused draw does not make the next one dearer.
    ++visit.draws;
    DrawPiece(player, *design);
}

}  // namespace bowling
