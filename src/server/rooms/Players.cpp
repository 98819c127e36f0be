/*
 * Loads players from the database, changes what they have, and forgets those who are not signed in
 * once a step is over. A change of a value goes through Player::Set, which limits it, stores it,
 * notes the earlier number and lets Show pick the message for his client. Players lists who has
 * changed and who was loaded as a guest. EndStep must close each step: it clears the notes, reads
 * values again if the step was not stored, and removes the guests, so a Player pointer may not
 * outlive it.
 */
#include "server/rooms/Players.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/AccountInfoManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/log/Log.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "protocol/AccountRecords.h"
#include "server/rooms/HousePeople.h"
#include "services/ABTestManager.h"

namespace bowling {

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }
// This can come out as 0, so GrowHearts checks it before dividing.
static int64_t                SecondsToAHeart() { return static_cast<int64_t>(Config().StaminaRecoveryTime() * 60); }

int64_t UnixNow() { return TimeUtility::ToUtcTime(WallClock::UtcNow()); }

// The cost type serves as the index, so the order of the list matters: 1 gives Chip, 4 gives Ball.
// A type of 7 or more gives an empty reward, and so does a negative one, which the cast turns into
// a huge index.
CReward RewardIn(CommonDefine::RewardCostType type, int item, int amount) {
    constexpr RewardType types[] = {RewardType::Cash, RewardType::Chip,    RewardType::Ticket, RewardType::Item,
                                    RewardType::Ball, RewardType::Diamond, RewardType::Stamina};
    const auto           index   = static_cast<size_t>(type);
    return index < std::size(types) ? CReward{types[index], item, amount} : CReward();
}

/// What the wire can carry of it.
static int64_t MostOf(Value value) {
    // Add forms its sum before Set limits it. With a quarter of the range as the most, two such
    // amounts still add up without overflow. Items stop at 16 bits because Show sends them as
    // int16_t.
    switch (value) {
        case Value::Chips:
        case Value::Cash:
        case Value::ChipsWon: return std::numeric_limits<int64_t>::max() / 4;
        case Value::Item: return std::numeric_limits<int16_t>::max();
        default: return std::numeric_limits<int32_t>::max();
    }
}

Player::Player(Players& players, const GS2C& proxy, Account account, Values values)
    : players(players),
      proxy(proxy),
      account(std::move(account)),
      values(std::move(values)) {}

// Load calls this for whoever has level 0, which is how a new player is recognised. He has no host
// yet when he is loaded, so none of this is sent.
void Player::Begin() {
    Set(Value::Level, 1);
    Set(Value::Chips, Values::FirstChips);
    Set(Value::Cash, 20);
    Set(Value::Tickets, 3);
    Set(Value::Hearts, Config().MaxStamina());
    for (const auto item :
         {CommonDefine::InGameItem::SizeUp, CommonDefine::InGameItem::NoGutter, CommonDefine::InGameItem::SplitBall})
        Set(Value::Item, static_cast<int>(item), 2);
    Set(Value::Ball, Config().DefalutBallID(), 1);
    Set(Value::Pin, Config().DefalutPinID(), 1);
    Set(Value::Lane, Config().DefalutLaneID(), 1);
    Set(Value::Worn, static_cast<int>(CommonDefine::EquipTitleType::Ball), Config().DefalutBallID());
    Set(Value::Worn, static_cast<int>(CommonDefine::EquipTitleType::Pin), Config().DefalutPinID());
    Set(Value::Worn, static_cast<int>(CommonDefine::EquipTitleType::Lane), Config().DefalutLaneID());
    Set(Value::FirstPurchase, static_cast<int>(FIRST_PURCHASE_STATE::BeforeFirstPurchase));
}

// A number that stays the same after the limits is neither stored nor told. The first change in a
// step fixes the earlier number, and later ones leave it: chips that go from 500 to 400 and then
// to 700 have gained 200. Hearts that were full until now start the clock for the next one.
void Player::Set(Value value, int id, int64_t number, Told told) {
    if (hasWithdrawn) return;
    const int64_t earlier = Get(value, id);
    number                = std::clamp<int64_t>(number, 0, MostOf(value));
    if (number == earlier) return;
    NoteChange();
    before.try_emplace({value, id}, earlier);
    if (!values.Set(players.database, Pid(), value, id, number)) throw std::runtime_error("the storage fails");

    // Some things bring others with them.
    if (value == Value::Hearts && earlier >= Config().MaxStamina()) Set(Value::HeartTime, UnixNow());
    // A whole set has all its pieces: with a count of 4 this stores 15, which CollectionOf writes
    // as "1111". It is quiet, so no message about a single piece goes out.
    if (value == Value::Pin && number) Set(Value::PinPieces, id, (1 << Config().PinCollectPieceCount()) - 1, Told::Quietly);
    if (value == Value::Lane && number) Set(Value::LanePieces, id, (1 << Config().LaneCollectPieceCount()) - 1, Told::Quietly);
    constexpr int BallWorn = static_cast<int>(CommonDefine::EquipTitleType::Ball);
    // Whoever loses the ball he wears gets the default one in its place. This comes before Show,
    // whose message about a lost ball carries a Worn value too.
    if (value == Value::Ball && !number && Get(Value::Worn, BallWorn) == id) Set(Value::Worn, BallWorn, Config().DefalutBallID());

    if (told == Told::Yes) Show(value, id, earlier);
}

// Below 0 if he has less than before the step. After EndStep it is 0 again, so ask before that.
int64_t Player::Gain(Value value, int id) const {
    const auto changed = before.find({value, id});
    return changed == before.end() ? 0 : Get(value, id) - changed->second;
}

void Player::NoteChange() {
    // He goes on the list once in a step, however often he changes.
    if (!std::exchange(isChanged, true)) players.changed.push_back(this);
}

// Nothing is stored here, but he counts as changed, so ForChanged visits him as well.
void Player::SetVariants(const Dictionary<EABTEST_TYPE, bool>& his) {
    NoteChange();
    variants = his;
}

void Player::Show(Value value, int id, int64_t before) const {
    const int64_t number = Get(value, id);
    const auto    small  = static_cast<int32_t>(number);
    // The lowest bit that differs is the piece that is new: from 5 to 7 the difference is 2, so
    // the slot is 1. Bit 63 is set in addition, so that equal numbers give 63 and not 64.
    const auto    slot   = static_cast<uint8_t>(std::countr_zero(static_cast<uint64_t>(number ^ before) | 1ull << 63));
    switch (value) {
        case Value::Level: return Tell(&GS2C::NotifyLevelUp, small);
        case Value::Exp:
            // The client gets the experience together with what his present level takes, so a new
            // level has to be set before the experience.
            return Tell(&GS2C::NotifyChangeExp, small,
                        AccountInfoManager::Instance()->GetLevelMaxExp(static_cast<int>(Get(Value::Level))));
        case Value::Chips: return Tell(&GS2C::NotifyChangeChip, number);
        case Value::Cash: return Tell(&GS2C::NotifyChangeGold, number);
        case Value::Tickets: return Tell(&GS2C::NotifyChangeTicket, small);
        case Value::Diamonds: return Tell(&GS2C::NotifyChangeDiamond, small);
        case Value::Hearts: return Tell(&GS2C::NotifyChangeStaminaAck, small, SecondsToNextHeart());
        case Value::Item: return Tell(&GS2C::NotifyChangeConsumeItem, id, static_cast<int16_t>(number));
        case Value::FirstPurchase: return Tell(&GS2C::NotifyFirstPurchaseState, static_cast<uint8_t>(number));
        case Value::TournamentTicket: return Tell(&GS2C::NotifyChangeTournament2RoundTicket, id, small);
        case Value::Ball:
            if (number) return Tell(&GS2C::BuyInGameEquipBallAckVer2, std::vector{id});
            return Tell(&GS2C::NotifyDeleteBallInventory, std::vector{id}, static_cast<int32_t>(Get(Value::Worn)));
        case Value::Pin:
            // A pin set that is taken away is not told, and neither is a lane; a ball is.
            if (number) Tell(&GS2C::BuyInGameEquipPinAck, true, 0, id);
            return;
        case Value::Lane:
            if (number) Tell(&GS2C::BuyInGameEquipLaneAck, true, 0, id);
            return;
        case Value::PinPieces: return Tell(&GS2C::RewardPinPieceAck, true, 0, id, CollectionOf(Value::PinPieces, id), slot);
        case Value::LanePieces: return Tell(&GS2C::RewardLanePieceAck, true, 0, id, CollectionOf(Value::LanePieces, id), slot);
        case Value::Alley:
            // The client adds all that belongs to it, so he must have it all.
            for (const auto& group : ShopInfoManager::Instance()->GetBowlingAlleyInfos()) {
                // Only a change of the alley itself leads here. The other things of its package
                // must be his by then, or this sends nothing.
                const auto& things = ShopInfoManager::Instance()->GetPackageItemInfos(group->PackageItemID);
                const auto  isHis  = [&](const auto& thing) { return Owns(thing->itemId); };
                const bool  hasIt  = std::ranges::any_of(things, [&](const auto& thing) { return thing->itemId == id; });
                if (number && hasIt && std::ranges::all_of(things, isHis))
                    return Tell(&GS2C::BuyEquipGroupAck, true, 1, group->ID);
            }
            return;
        default: return;  // his client hears of it at the next sign-in, or by a room's own message
    }
}

std::string Player::CollectionOf(Value pieces, int id) const {
    const int   count = pieces == Value::PinPieces ? Config().PinCollectPieceCount() : Config().LaneCollectPieceCount();
    std::string text;
    // Piece 0 comes first, so the text runs against the usual way of writing bits: 5 with a count
    // of 4 becomes "1010".
    for (int i = 0; i < count; ++i) text += Get(pieces, id) >> i & 1 ? '1' : '0';
    return text;
}

bool Player::Spend(Value value, int64_t amount) {
    // A negative amount would add instead of take, so it is refused. An amount of 0 succeeds and
    // changes nothing.
    if (amount < 0 || Get(value) < amount) return false;
    Add(value, -amount);
    return true;
}

// The kind is not asked for, so balls, pin sets, lanes and alleys have to share one range of
// numbers.
bool Player::Owns(int thing) const {
    return Get(Value::Ball, thing) || Get(Value::Pin, thing) || Get(Value::Lane, thing) || Get(Value::Alley, thing);
}

// If he owns ball 1003 already and its substitute is 500 chips, he gets the chips, and that reward
// is returned. Without a substitute he gets nothing, and the result is empty. `told` counts for
// items and things; chips, tickets, cash, diamonds and hearts are told in any case.
CReward Player::Pay(const CReward& reward, Told told) {
    const auto thing = [&](Value value) {
        if (!Owns(reward.Key)) return Set(value, reward.Key, 1, told), reward;
        const auto instead = EquipmentInfoManager::Instance()->GetItemSubstituteInfo(reward.Key);
        if (!instead) return CReward();
        const CReward substitute = RewardIn(instead->CostType, 0, instead->CostCount);
        // RewardIn was given no item number, so a ball as substitute would name no real ball. With
        // it ruled out, the inner Pay cannot come back to this lambda.
        return substitute.Type == RewardType::Ball ? CReward() : Pay(substitute, told);
    };
    switch (reward.Type) {
        case RewardType::Chip: Add(Value::Chips, reward.Value); break;
        case RewardType::Ticket: Add(Value::Tickets, reward.Value); break;
        case RewardType::Cash: Add(Value::Cash, reward.Value); break;
        case RewardType::Diamond: Add(Value::Diamonds, reward.Value); break;
        case RewardType::Stamina: Add(Value::Hearts, reward.Value); break;
        case RewardType::Item: Add(Value::Item, reward.Key, reward.Value, told); break;
        case RewardType::Ball: return thing(Value::Ball);
        case RewardType::Pin: return thing(Value::Pin);
        case RewardType::Lane: return thing(Value::Lane);
        case RewardType::Interior: return thing(Value::Alley);
        case RewardType::None: break;
    }
    return reward;
}

void Player::AddExp(int amount) {
    const AccountInfoManager& levels = *AccountInfoManager::Instance();
    int64_t                   exp    = Get(Value::Exp) + amount;
    int                       level  = static_cast<int>(Get(Value::Level));
    // One amount can bring several levels. If level 1 takes 100 and level 2 takes 300, then 80 and
    // another 150 make 230: he reaches level 2 and keeps 130.
    for (int most = levels.GetLevelMaxExp(level); exp >= most; most = levels.GetLevelMaxExp(level)) {
        // At the highest level he stops one short of full, so the experience never reaches a limit
        // that leads nowhere.
        if (levels.IsHighest(level)) {
            exp = most - 1;
            break;
        }
        exp -= most;
        int chips, cash, tickets;
        // The level is raised first, so the reward is that of the level he reaches.
        levels.GetLevelUpReward(++level, chips, cash, tickets);
        Add(Value::Chips, chips);
        Add(Value::Cash, cash);
        Add(Value::Tickets, tickets);
    }
    // Level before experience, because the message about experience looks up the limit of the
    // level that is stored.
    Set(Value::Level, level);
    Set(Value::Exp, exp);
}

int64_t Player::SecondsToNextHeart() const {
    if (Get(Value::Hearts) >= Config().MaxStamina()) return 0;
    return std::max<int64_t>(0, Get(Value::HeartTime) + SecondsToAHeart() - UnixNow());
}

// Only whole hearts are paid for, and the rest of the time still counts: at 600 seconds a heart,
// 1500 seconds give 2 hearts, and the clock moves on by 1200. Whoever has more than the maximum
// keeps it.
void Player::GrowHearts() {
    if (Get(Value::HeartTime) > UnixNow()) Set(Value::HeartTime, UnixNow());  // the clock was ahead: he would wait till then
    const int64_t hearts = Get(Value::Hearts), most = Config().MaxStamina(), every = SecondsToAHeart();
    const int64_t due = every > 0 && hearts < most ? (UnixNow() - Get(Value::HeartTime)) / every : 0;
    if (due <= 0) return;
    // The time goes first, since the message about hearts also says how long the next one takes.
    // With the old time it would say 0.
    Add(Value::HeartTime, due * every);
    Set(Value::Hearts, std::min(most, hearts + due));
}

/// Nobody has to wait longer than this for such a time. What lies further ahead was stored while the clock was.
static std::vector<std::pair<Value, int64_t>> LongestWaits() {
    using CommonDefine::DaytoSec;
    return {{Value::CollectTime, static_cast<int64_t>(Config().CollectingCoolTime())},
            {Value::PeriodicTime, DaytoSec},
            {Value::MissionTime, DaytoSec},
            {Value::BonusUntil, DaytoSec}};
}

void Player::MendTimes() {
    // Of returns a map of its own, so Set may change the stored values while the loop runs. A
    // mission time three days ahead comes down to one day from now; a time already past stays.
    for (const auto& [time, longest] : LongestWaits())
        for (const auto& [id, end] : Of(time))
            if (end > UnixNow() + longest) Set(time, id, UnixNow() + longest);
    // What he has had on a day that still lies ahead he has had today. Tomorrow there is more.
    const int64_t today = UnixNow() / CommonDefine::DaytoSec;
    // These values are day numbers and not seconds: with today at 20000, a stored 20005 becomes
    // 20000.
    for (const Value day : {Value::AttendanceDate, Value::RewardDay})
        for (const auto& [id, had] : Of(day))
            if (had > today) Set(day, id, today);
}

Players::Players(Accounts& accounts, const OrventoGS2C::Proxy& proxy)
    : database(accounts.database),
      accounts(accounts),
      proxy(proxy) {}

Player* Players::At(HostId host) const {
    const auto found = hosts.find(host);
    return found == hosts.end() ? nullptr : found->second;
}

// Three outcomes: the player, null if no account has that number, and an exception if the storage
// cannot tell. Whoever is loaded here without being signed in is gone after EndStep.
Player* Players::Find(int pid) {
    if (const auto known = players.find(pid); known != players.end()) return known->second.get();
    const auto found = accounts.ByPid(pid);
    if (!found) throw std::runtime_error("the accounts cannot be read");
    return *found ? &Load(**found) : nullptr;
}

// Reads the table directly and loads nobody. It sees only what is kept under id 0, and a missing
// row counts as 0.
int64_t Players::Look(int pid, Value value) const {
    const auto rows = database.Query("SELECT number FROM holdings WHERE pid = ? AND name = ? AND id = 0", {pid, NameOf(value)});
    if (!rows) throw std::runtime_error("what a player has cannot be read");
    return rows->empty() ? 0 : rows->front()["number"].To<int64_t>();
}

// A list of its own, so the caller may go through it even while somebody signs in or out.
std::vector<Player*> Players::In() const {
    std::vector<Player*> in;
    for (const auto& [host, player] : hosts) in.push_back(player);
    return in;
}

// Call this only for a number that is not in the map: a second Player would destroy the first, to
// which `hosts` and `changed` may still point. Everybody starts as a guest, and only a sign-in
// keeps him beyond the step.
Player& Players::Load(const Account& account) {
    auto values = Values::Read(database, account.pid);
    if (!values) throw std::runtime_error("what a player has cannot be read");
    Player& player = *(players[account.pid] = std::unique_ptr<Player>(new Player(*this, proxy, account, std::move(*values))));
    guests.push_back(account.pid);
    if (!player.Get(Value::Level)) player.Begin();
    player.GrowHearts();
    player.MendTimes();
    return player;
}

Player* Players::InWith(int pid) const {
    const auto known = players.find(pid);
    return known != players.end() && known->second->IsIn() ? known->second.get() : nullptr;
}

std::map<int, int> Players::Townspeople() const {
    // Built at the first call and used again after that, since it depends on nothing but the list
    // of townspeople.
    static const std::string select = [] {
        std::string ids;
        for (const HousePerson& person : Town()) ids += (ids.empty() ? "'" : ", '") + std::to_string(person.id) + "'";
        return "SELECT pid, social FROM accounts WHERE social IN (" + ids + ")";
    }();
    const auto rows = database.Query(select);
    if (!rows) throw std::runtime_error("the accounts cannot be read");
    std::map<int, int> connected;
    // If two accounts name the same person, the first row counts, because emplace leaves an
    // existing entry alone.
    for (const Json& row : *rows)
        if (const HousePerson* person = PersonOfTown(row["social"].Text()))
            connected.emplace(person->Pid(), row["pid"].To<int>());
    return connected;
}

WireUID Players::UIDFor(const Player& receiver, int pid) {
    return {receiver.Pid() == pid ? receiver.account.uid : Account::AliasOf(pid)};
}

// His own id is compared first, as UIDFor gives it to nobody but him. Any other text has to be a
// game id.
int Players::PidOf(const Player& asker, const WireUID& uid) {
    return uid.text == asker.account.uid ? asker.Pid() : Accounts::PidOfAlias(uid.text).value_or(0);
}

// A host keeps him from being removed with the guests. An earlier connection of his has to be
// signed out before this, or its entry in `hosts` would still lead to him.
Player& Players::SignIn(HostId host, const Account& account) {
    Player* known  = Find(account.pid);
    Player& player = known ? *known : Load(account);
    player.account = account;
    player.host    = host;
    // Clients of this source never name their variants: without any, nobody would get an award.
    if (CommonDefine::ABTestType(Config().SelectABTest()) == CommonDefine::ABTestType::eOmniata)
        player.SetVariants(ABTestManager::Instance()->Variants());
    return *(hosts[host] = &player);
}

void Players::Renew(Player& player, const Account& account) {
    if (account.pid == player.Pid()) player.account = account;
}

// He is not deleted at once, as others may hold his pointer until the step ends. If he signs in
// again before that, EndStep finds him in and keeps him.
void Players::SignOut(HostId host) {
    if (Player* player = At(host)) {
        player->host = NoHost;
        guests.push_back(player->Pid());
    }
    hosts.erase(host);
}

bool Players::Withdraw(Player& player) {
    // Noted first, so that EndStep comes by him and takes the withdrawal back if the step was not
    // stored.
    player.NoteChange();
    return player.hasWithdrawn = accounts.Withdraw(player.account);
}

void Players::ForChanged(const std::function<void(Player&)>& what) {
    // Counted by index, because `what` may change further players: the list then grows, and an
    // iterator could become invalid. Those who are added get their turn too.
    for (size_t i = 0; i < changed.size(); ++i) what(*changed[i]);  // there may come more
}

// The changed players come before the guests, because `changed` holds plain pointers to objects
// that the second loop may delete.
void Players::EndStep(bool isStored) {
    for (Player* player : changed) {
        player->isChanged = false;
        player->before.clear();
        if (isStored) continue;
        player->hasWithdrawn = false;
        if (auto values = Values::Read(database, player->Pid())) player->values = std::move(*values);
    }
    changed.clear();
    // A number can stand here twice, as when somebody is loaded and signs out in one step; the
    // second time it is simply not found. Whoever has withdrawn stays in the map, so Find still
    // returns him without asking the accounts.
    for (const int pid : guests)
        if (const auto guest = players.find(pid);
            guest != players.end() && !guest->second->IsIn() && !guest->second->hasWithdrawn)
            players.erase(guest);
    guests.clear();
}

void Players::Move() {
    // Only those who are signed in need this. The others catch up in Load, which does the same.
    for (const auto& [host, player] : hosts) player->GrowHearts(), player->MendTimes();
}

}  // namespace bowling
