/*
 * Changes what a player wears and tells his client the outcome. The handlers for single things and
 * for whole packages go through Wear, which checks ownership and records the choice under
 * Value::Worn. OnWorn, if set, hears of changed balls, pins and lanes, and of alleys only when
 * they come with a package. Two more handlers send balances and belongings again and store the
 * player's options.
 */
#include "server/rooms/Wardrobe.h"

#include "core/define/Player.h"
#include "data/shop/ShopInfoManager.h"
#include "protocol/AccountRecords.h"
#include "server/rooms/Records.h"

#include <set>

namespace bowling {

using CommonDefine::ChangeActorData;
using CommonDefine::EquipTitleType;
using CommonDefine::PackageItemType;
using enum COMMON_ERROR_CODE;

Wardrobe::Wardrobe(House& house) : Room(house) {
    Serve(stub.ChangeInGameEquipBallReq, this, &Wardrobe::OnChangeBall);
    Serve(stub.ChangeInGameEquipPinReq, this, &Wardrobe::OnChangePins);
    Serve(stub.ChangeInGameEquipLaneReq, this, &Wardrobe::OnChangeLane);
    Serve(stub.ChangeEquipInteriorReq, this, &Wardrobe::OnChangeAlley);
    Serve(stub.ChangeEquipGroupReq, this, &Wardrobe::OnChangeGroup);
    Serve(stub.RefreshActorDataReq, this, &Wardrobe::OnRefresh);
    Serve(stub.ChangeActorOption, this, &Wardrobe::OnOption);
}

/// Designs must be whole; putting on what one wears already is no fault.
COMMON_ERROR_CODE Wardrobe::Wear(Player& player, EquipTitleType type, int thing, COMMON_ERROR_CODE notHis) {
    // Indexed by the value of EquipTitleType, so the order here must follow that enum, and a type
    // beyond these four would read past the end.
    constexpr Value kinds[] = {Value::Ball, Value::Pin, Value::Lane, Value::Alley};
    // A count of zero is as good as no entry: the caller's own error code goes back and Worn stays
    // as it was.
    if (!player.Get(kinds[static_cast<size_t>(type)], thing)) return notHis;
    player.Set(Value::Worn, static_cast<int>(type), thing);
    return ERROR_SUCCESS;
}

void Wardrobe::OnChangeBall(Player& player, int32_t, int32_t ball) {
    const auto code = Wear(player, EquipTitleType::Ball, ball, ERROR_INGAME_CHANGEBALL_IS_NOT_MY_BALL);
    // The ack carries what BallOf finds after Wear, not the id that was asked for. OnWorn comes
    // after the ack and only on success.
    player.Tell(&GS2C::ChangeInGameEquipBallAck, player.Pid(), code == ERROR_SUCCESS, static_cast<int>(code), BallOf(player));
    if (code == ERROR_SUCCESS && OnWorn) OnWorn(player, EquipTitleType::Ball);
}

void Wardrobe::OnChangePins(Player& player, int32_t, int32_t pins) {
    const auto code = Wear(player, EquipTitleType::Pin, pins, ERROR_INGAME_CHANGEPIN_IS_NOT_MY_PIN);
    player.Tell(&GS2C::ChangeInGameEquipPinAck, player.Pid(), code == ERROR_SUCCESS, static_cast<int>(code),
                PinsOf(player).m_i32ID);
    if (code == ERROR_SUCCESS && OnWorn) OnWorn(player, EquipTitleType::Pin);
}

void Wardrobe::OnChangeLane(Player& player, int32_t, int32_t lane) {
    const auto code = Wear(player, EquipTitleType::Lane, lane, ERROR_INGAME_CHANGELANE_IS_NOT_MY_LANE);
    player.Tell(&GS2C::ChangeInGameEquipLaneAck, player.Pid(), code == ERROR_SUCCESS, static_cast<int>(code),
                LaneOf(player).m_i32ID);
    if (code == ERROR_SUCCESS && OnWorn) OnWorn(player, EquipTitleType::Lane);
}

void Wardrobe::OnChangeAlley(Player& player, int32_t alley, bool isRelease) {
    auto code = ERROR_SUCCESS;
    // Taking the alley off stores 0 and needs no ownership, so it cannot fail; the id sent along
    // is ignored.
    if (isRelease)
        player.Set(Value::Worn, static_cast<int>(EquipTitleType::BowlingAlley), 0);
    else
        code = Wear(player, EquipTitleType::BowlingAlley, alley, ERROR_CHANGE_INTERIOR_NOT_HAVE_ITEM);
    player.Tell(&GS2C::ChangeEquipInteriorAck, code == ERROR_SUCCESS, static_cast<int>(code), AlleyOf(player).m_i32InteriorID);
}

/// Puts on all things of a package, or none if one is missing.
void Wardrobe::OnChangeGroup(Player& player, int32_t package) {
    struct Kind {
        PackageItemType   item;
        EquipTitleType    type;
        COMMON_ERROR_CODE missing;
    };
    // Ties each kind of package item to its place and its error. Items of other kinds are passed
    // over in both loops below.
    constexpr Kind kinds[] = {{PackageItemType::Ball, EquipTitleType::Ball, ERROR_CHANGE_GROUP_NOT_HAVE_BALL},
                              {PackageItemType::Pin, EquipTitleType::Pin, ERROR_CHANGE_GROUP_NOT_HAVE_PIN},
                              {PackageItemType::Lane, EquipTitleType::Lane, ERROR_CHANGE_GROUP_NOT_HAVE_LANE},
                              {PackageItemType::Interior, EquipTitleType::BowlingAlley, ERROR_CHANGE_GROUP_NOT_HAVE_INTERIOR}};
    const auto&    things  = ShopInfoManager::Instance()->GetPackageItemInfos(package);
    // A package without items is an error, otherwise it would count as put on.
    auto           code    = things.empty() ? ERROR_CHANGE_GROUP_UNKNOWN_ERROR : ERROR_SUCCESS;
    const auto     kindOf  = [&](const auto& thing) { return std::ranges::find(kinds, thing->packageItemType, &Kind::item); };
    // Checks everything before anything is worn. With ball 5 owned and lane 7 missing, code
    // becomes the lane's error and the next loop does nothing. If several are missing, the last
    // one names the error.
    for (const auto& thing : things)
        if (const Kind* kind = kindOf(thing); kind != std::end(kinds) && !player.Owns(thing->itemId)) code = kind->missing;
    for (const auto& thing : things)
        if (const Kind* kind = kindOf(thing); kind != std::end(kinds) && code == ERROR_SUCCESS) {
            // The result can be dropped because ownership was checked above. Of two things of one
            // kind, the later one stays on.
            Wear(player, kind->type, thing->itemId, kind->missing);
            if (OnWorn) OnWorn(player, kind->type);
        }
    player.Tell(&GS2C::ChangeEquipGroupAck, code == ERROR_SUCCESS, static_cast<int>(code), package);
}

/// After a visit to the shop: what was bought there may have come by another way than the game server.
void Wardrobe::OnRefresh(Player& player, const std::vector<uint8_t>& what) {
    // The set drops repeats, so a kind that is asked for twice is sent once.
    for (const uint8_t data : std::set(what.begin(), what.end())) switch (ChangeActorData(data)) {
            case ChangeActorData::Actor:
                for (const Value value : {Value::Chips, Value::Cash, Value::Tickets, Value::Diamonds, Value::Hearts})
                    player.Show(value);
                break;
            // Each item goes out in a message of its own, those with a count of zero included, so
            // the client can clear them.
            case ChangeActorData::ConsumeItem:
                for (const auto& [item, count] : player.Of(Value::Item)) player.Show(Value::Item, item);
                break;
            // Balls go out as one list, without those whose count is zero.
            case ChangeActorData::Ball: {
                std::vector<int32_t> balls;
                for (const auto& [ball, count] : player.Of(Value::Ball))
                    if (count) balls.push_back(ball);
                player.Tell(&GS2C::BuyInGameEquipBallAckVer2, balls);
                break;
            }
            default: break;  // pins, lanes and alleys come from the game server alone
        }
    // Sent last, after all the data, and also when nothing in the request was known.
    player.Tell(&GS2C::RefreshActorDataAck, true);
}

void Wardrobe::OnOption(Player& player, uint8_t option, const std::string& text) {
    // Numbers from MaxCount on are not stored. Only the exact text "True" switches on; "true" or
    // an empty text switches off.
    if (option < static_cast<int>(eActorOptionType::MaxCount))
        player.Set(Value::Option, option, text == "True" ? OptionOn : OptionOff);
    // Comes after Set, so whoever is called reads the new setting.
    if (option == static_cast<int>(eActorOptionType::SHOW_ONLINE_STATUS)) OnShown(player);
}

}  // namespace bowling
