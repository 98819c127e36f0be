/*
 * Keeps gifts and requests in one table, told apart by kind, and in a second one until when
 * somebody may not give to, or ask, the same person again. What clients send or ask for goes
 * through Put, which checks the rules, notes the favour and then either fills the other one's box
 * or lets one of the house's people answer. Such an answer is a gift whose time still lies ahead;
 * Insert notes the earliest such time, and Move announces the gift once it has come. Taking a
 * request runs through the same path as sending a gift.
 */
#include "server/friends/Gifts.h"

#include "core/ShardConfigInfo.h"
#include "protocol/FriendRecords.h"
#include "server/rooms/Records.h"
#include "social/gifts/GiftRules.h"

namespace bowling {

using enum COMMON_ERROR_CODE;

constexpr int64_t Hour = 60 * 60;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }

/// `since` and `until` say when it is in the box, for somebody may still be about to send it. A favour is what one has given to,
/// or asked of, another one, and until when he cannot do so again.
Gifts::Gifts(House& house, Friends& friends) : Room(house), friends(friends) {
    Serve(stub.GiftBoxInfoReq, this, &Gifts::OnBox);
    Serve(stub.GiftBoxRecvReq, this, &Gifts::OnTake);
    Serve(stub.GiftBoxSendReq, this, &Gifts::OnSend);
    Serve(stub.GiftBoxPesterReq, this, &Gifts::OnAsk);
    house.database.Prepare(
        "gifts",
        {"CREATE TABLE gifts (id INTEGER PRIMARY KEY AUTOINCREMENT, pid INTEGER, other INTEGER, kind INTEGER, type INTEGER, "
         "item INTEGER, amount INTEGER, text TEXT, since INTEGER, until INTEGER)",
         "CREATE INDEX boxes ON gifts (pid)", "CREATE INDEX arrivals ON gifts (since)",
         "CREATE TABLE favours (pid INTEGER, other INTEGER, kind INTEGER, type INTEGER, until INTEGER, "
         "PRIMARY KEY (pid, other, kind, type)) WITHOUT ROWID",
         "CREATE INDEX givers ON gifts (other)"});
    // An aggregate yields one row even for an empty table, so [0] exists; MIN is then NULL. Gifts
    // that were still on their way when the server stopped are picked up again here.
    house.Do([this] {
        next = this->house.Query("SELECT MIN(since) AS next FROM gifts WHERE since > ?", {looked})[0]["next"].To<int64_t>();
    });
}

// ---- the box -------------------------------------------------------------------------------------------------------

CGiftBoxInfo Gifts::InfoOf(const Player& player, const Json& row) const {
    // Sender 0 marks what Give has put in, which names nobody. In the same way an until of 0 means
    // that it does not expire.
    const int  sender = row["other"].To<int>();
    const auto until  = row["until"].To<int64_t>();
    return {.i64GiftIdx   = row["id"].To<int64_t>(),
            .strSenderUID = sender ? Players::UIDFor(player, sender) : WireUID(),
            .bIsPester    = Kind(row["kind"].To<int>()) == Kind::Request,
            .rewardType   = RewardType(row["type"].To<int>()),
            .i32ItemID    = row["item"].To<int>(),
            .i32ItemCnt   = row["amount"].To<int>(),
            .strMessage   = row["text"].Text(),
            .bCanExpired  = until > 0,
            .dtExpireDate = TimeOf(until)};
}

void Gifts::OnBox(Player& player) {
    const int64_t                now = UnixNow();
    std::vector<CGiftBoxInfo>    gifts;
    std::vector<CGiftBoxHistory> sent, asked;
    const auto                   isRequest = [](const Json& row) { return Kind(row["kind"].To<int>()) == Kind::Request; };
    const auto                   rows =
        house.Query("SELECT * FROM gifts WHERE pid = ? AND since <= ? AND (until = 0 OR until > ?) ORDER BY since, id",
                    {player.Pid(), now, now});
    // The askers are gathered first, so that OpenTo is called once for all of them, and not at all
    // when the box holds no request.
    Json askers{Json::List()};
    for (const Json& row : rows)
        if (isRequest(row)) askers.Add(row["other"]);
    const std::set<int> open = askers.Items().empty() ? std::set<int>() : friends.OpenTo(player.Pid(), askers);
    for (const Json& row : rows)  // without the requests that he could not grant
        if (!isRequest(row) || open.contains(row["other"].To<int>())) gifts.push_back(InfoOf(player, row));
    // The favours still running go along, split into given and asked, each with the time at which
    // it ends.
    for (const Json& row : house.Query("SELECT * FROM favours WHERE pid = ? AND until > ?", {player.Pid(), now}))
        (Kind(row["kind"].To<int>()) == Kind::Gift ? sent : asked)
            .push_back({Players::UIDFor(player, row["other"].To<int>()), RewardType(row["type"].To<int>()),
                        TimeOf(row["until"].To<int64_t>())});
    player.Tell(&GS2C::NotifyGiftBoxAck, true, gifts, sent, asked);
}

// Puts a row into the box of pid, from other. What is due already is told at once if he is in;
// what lies ahead is left to Move, which needs next to be right for it.
void Gifts::Insert(int pid, int other, Kind kind, const CReward& reward, const std::string& text, int64_t when, int64_t until) {
    // Clears out only what has expired in this box; rows with until 0 stay.
    house.Query("DELETE FROM gifts WHERE pid = ? AND until > 0 AND until <= ?", {pid, UnixNow()});
    house.Query("INSERT INTO gifts (pid, other, kind, type, item, amount, text, since, until) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)",
                {pid, other, static_cast<int>(kind), static_cast<int>(reward.Type), reward.Key, reward.Value, text, when, until});
    if (when > UnixNow()) {
        // A next that is not after looked is used up or was never set, so it must not win the
        // minimum. With looked 1000 and next 0, a gift for 1040 makes next 1040; had next been
        // 1030, it would stay 1030.
        next = next > looked ? std::min(next, when) : when;
    } else if (const Player* player = players.InWith(pid)) {
        // Reads the row back for its new id, so no other insert may come between.
        player->Tell(&GS2C::NotifyInsertGift, true,
                     InfoOf(*player, house.Query("SELECT * FROM gifts WHERE id = last_insert_rowid()").at(0)));
    }
}

// Goes past Put: no friendship, no favour and no limit on the box is looked at, and the gift does
// not expire.
void Gifts::Give(int pid, const CReward& reward, const std::string& textKey) {
    Insert(pid, 0, Kind::Gift, reward, textKey, UnixNow(), 0);
}

void Gifts::OnTake(Player& player, int64_t id) {
    // Asked before Take, which removes the row when it succeeds.
    const bool isRequest =
        !house.Query("SELECT 1 FROM gifts WHERE id = ? AND kind = ?", {id, static_cast<int>(Kind::Request)}).empty();
    const COMMON_ERROR_CODE code = Take(player, id);
    player.Tell(&GS2C::GiftBoxRecvAck, code == ERROR_SUCCESS, static_cast<int>(code), id);
    if (isRequest && code == ERROR_SUCCESS) OnBox(player);  // or he could give the same again, as far as he knows
}

/// Who takes a request gives what it asks for. A request that he cannot grant stays.
COMMON_ERROR_CODE Gifts::Take(Player& player, int64_t id) {
    // The id comes from the client, so the owner is part of the condition: an id from somebody
    // else's box finds nothing, like one that has expired or is not due yet.
    const auto rows = house.Query("SELECT * FROM gifts WHERE id = ? AND pid = ? AND since <= ?3 AND (until = 0 OR until > ?3)",
                                  {id, player.Pid(), UnixNow()});
    if (rows.empty()) return ERROR_GIFT_BOX_NOT_EXIST_GIFT;
    const Json&   row = rows[0];
    const CReward reward{RewardType(row["type"].To<int>()), row["item"].To<int>(), row["amount"].To<int>()};
    if (Kind(row["kind"].To<int>()) == Kind::Request) {
        // The gift goes back to the one who asked. Only the type is taken from the request; Put
        // sets the amount by its rules.
        const auto refusal = Send(player.Pid(), row["other"].To<int>(), reward.Type);
        if (refusal != ERROR_SUCCESS) return refusal;
    } else if (reward.Type == RewardType::Stamina && player.Get(Value::Hearts) >= Config().MaxStamina()) {
        // With full hearts the gift stays in the box for later.
        return ERROR_GIFT_BOX_CANT_RECV_MAX_STAMINA;
    }
    // For a granted request Put has already deleted the row; for a gift it goes here, before it is
    // paid, so that it cannot be taken twice.
    house.Query("DELETE FROM gifts WHERE id = ?", {id});
    if (Kind(row["kind"].To<int>()) == Kind::Gift) player.Pay(reward);
    return ERROR_SUCCESS;
}

// ---- among friends -------------------------------------------------------------------------------------------------

int64_t Gifts::ClosedUntil(Kind kind, int pid, int other, RewardType type) {
    // 0 if there was no such favour. The time may also lie in the past, so callers compare it with
    // now.
    const auto rows = house.Query("SELECT until FROM favours WHERE pid = ? AND other = ? AND kind = ? AND type = ?",
                                  {pid, other, static_cast<int>(kind), static_cast<int>(type)});
    return rows.empty() ? 0 : rows[0]["until"].To<int64_t>();
}

// The first rule that fails decides the code, so the order of the checks is what the client gets
// to see. Nothing is changed here.
COMMON_ERROR_CODE Gifts::RefusalFor(Kind kind, int pid, int other, RewardType type) {
    // Both lists must keep the order of the names on the left, for they are matched by position
    // alone.
    const auto [notFriend, blocked, hasBlocked, tooSoon, tooMany] =
        kind == Kind::Gift
            ? std::array{ERROR_GIFT_BOX_CANT_SEND_GIFT_NOT_FRIEND, ERROR_GIFT_BOX_CANT_SEND_BLOCKED_FRIEND,
                         ERROR_GIFT_BOX_CANT_SEND_FRIEND_BLOCKED_ME, ERROR_GIFT_BOX_CANT_SEND_EXIST_SEND_GIFT_HISTORY,
                         ERROR_GIFT_BOX_EXCEED_DAILY_SEND_STAMINA_CNT}
            : std::array{ERROR_GIFT_BOX_CANT_PESTER_GIFT_NOT_FRIEND, ERROR_GIFT_BOX_CANT_PESTER_BLOCKED_FRIEND,
                         ERROR_GIFT_BOX_CANT_PESTER_FRIEND_BLOCKED_ME, ERROR_GIFT_BOX_CANT_PESTER_EXIST_PESTER_GIFT_HISTORY,
                         ERROR_GIFT_BOX_EXCEED_DAILY_PESTER_STAMINA_CNT};
    const int64_t now  = UnixNow();
    const Bond    bond = friends.BondWith(pid, other);
    // Put dereferences the rules without asking again and relies on this check.
    if (!GiftRulesOf(type)) return ERROR_GIFT_BOX_UNKNOWN;
    if (!bond.isFriend || bond.person.empty() || !friends.IsConnected(pid)) return notFriend;
    if (bond.isBlocked) return blocked;
    if (bond.hasBlocked) return hasBlocked;
    if (ClosedUntil(kind, pid, other, type) > now) return tooSoon;
    // Counts favours still running, of this kind and type, to whomever they went. It is no
    // calendar day: with a limit of 5 the sixth is refused until one of the five has run out.
    const auto open = house.Query("SELECT COUNT(*) AS count FROM favours WHERE pid = ? AND kind = ? AND type = ? AND until > ?",
                                  {pid, static_cast<int>(kind), static_cast<int>(type), now});
    if (open[0]["count"].To<int>() >= Config().DailyMaxSend()) return tooMany;
    // The start time is left out on purpose of the count: gifts still on their way take up room
    // too, as do requests.
    const auto box = house.Query("SELECT COUNT(*) AS count FROM gifts WHERE pid = ? AND (until = 0 OR until > ?)", {other, now});
    return box[0]["count"].To<int>() < Config().GftBoxMaxCount() ? ERROR_SUCCESS : ERROR_GIFT_BOX_UNKNOWN;
}

// The one way by which players and the house's people give and ask. A refusal leaves both tables
// untouched.
COMMON_ERROR_CODE Gifts::Put(Kind kind, int pid, int other, RewardType type, int64_t when) {
    const auto refusal = RefusalFor(kind, pid, other, type);
    if (refusal != ERROR_SUCCESS) return refusal;
    const GiftRules& rules = *GiftRulesOf(type);
    // The wait runs from when, not from now: an answer due at 1040 with a wait of 24 hours closes
    // until 1040 + 86400 = 87440. The key holds one row for each pair, kind and type, so a new
    // favour replaces the one that has run out.
    house.Query("INSERT OR REPLACE INTO favours VALUES (?, ?, ?, ?, ?)",
                {pid, other, static_cast<int>(kind), static_cast<int>(type), when + (Config().*rules.hours)() * Hour});
    if (kind == Kind::Gift)  // with which his own request for it is answered
        house.Query("DELETE FROM gifts WHERE pid = ? AND other = ? AND kind = ? AND type = ?",
                    {pid, other, static_cast<int>(Kind::Request), static_cast<int>(type)});
    const HousePerson* person = HousePersonAt(other);
    if (person) {  // he has no box, but he answers
        // Either way the answer is a gift of the same type, after 30 to 300 seconds for a gift and
        // 5 to 60 for a request. It comes back through Put with the player as receiver, so it ends
        // in his box and calls for no further answer.
        kind == Kind::Gift ? LetAnswer(*person, pid, type, 30, 300) : LetAnswer(*person, pid, type, 5, 60);
        return ERROR_SUCCESS;
    }
    const char* const text = (kind == Kind::Gift ? rules.given : rules.asked).inBox;
    // The owner of the box comes first, then the sender. Expiry counts from the arrival, so a
    // delayed gift keeps its full time.
    Insert(other, pid, kind, rules.gift, text, when, when + Config().GiftChipExpireHours() * Hour);
    return ERROR_SUCCESS;
}

COMMON_ERROR_CODE Gifts::Send(int pid, int other, RewardType type, int64_t when) {
    return Put(Kind::Gift, pid, other, type, when);
}
COMMON_ERROR_CODE Gifts::Ask(int pid, int other, RewardType type, int64_t when) {
    return Put(Kind::Request, pid, other, type, when);
}

/// By the rules for everybody: if he has given it today, he does not give it again.
void Gifts::LetAnswer(const HousePerson& person, int pid, RewardType type, int least, int most) {
    // Nothing is made up for later: whoever writes to a sleeper has spent his favour, which Put
    // has noted before this call.
    if (friends.days.IsAsleep(person)) return;
    const int64_t when = friends.AnswerTime(least, most);
    // A refusal, such as a full box, is dropped without a word to the player.
    if (Send(person.Pid(), pid, type, when) == ERROR_SUCCESS) friends.days.Keep(person, UnixNow(), when);
}

/// The client tells answers apart by the friend and the kind that they name.
void Gifts::OnSend(Player& player, const WireUID& uid, RewardType type) {
    const int  other = Players::PidOf(player, uid);
    // Looked up before Send, because Put deletes the request that this gift answers. If there was
    // one, the box is sent anew below.
    const auto asked = house.Query("SELECT 1 FROM gifts WHERE pid = ? AND other = ? AND kind = ? AND type = ?",
                                   {player.Pid(), other, static_cast<int>(Kind::Request), static_cast<int>(type)});
    const auto code  = Send(player.Pid(), other, type);
    // Read after Send, so a success carries the new time, and a refusal for sending too soon the
    // one still running.
    player.Tell(&GS2C::GiftBoxSendAck, code == ERROR_SUCCESS, static_cast<int>(code),
                {uid, type, TimeOf(ClosedUntil(Kind::Gift, player.Pid(), other, type))});
    if (!asked.empty() && code == ERROR_SUCCESS) OnBox(player);
}
void Gifts::OnAsk(Player& player, const WireUID& uid, RewardType type) {
    const int  other = Players::PidOf(player, uid);
    const auto code  = Ask(player.Pid(), other, type);
    player.Tell(&GS2C::GiftBoxPesterAck, code == ERROR_SUCCESS, static_cast<int>(code),
                {uid, type, TimeOf(ClosedUntil(Kind::Request, player.Pid(), other, type))});
}

/// What the house's people have sent arrives.
void Gifts::Move() {
    const int64_t now   = UnixNow();
    // Holds only in the pass in which next is reached, so the other passes cost no query.
    const bool    isDue = next > looked && next <= now;
    if (!isDue) return void(looked = now);
    house.Do([&] {
        // The span leaves out looked and includes now, so neighbouring passes do not overlap:
        // after one that ends at 1010, the next begins with 1011. Rows from players may fall into
        // it as well, but Insert has told those already, hence the test for the house's people.
        for (const Json& row : house.Query("SELECT * FROM gifts WHERE since > ? AND since <= ?", {looked, now}))
            if (const Player* player = HousePersonAt(row["other"].To<int>()) ? players.InWith(row["pid"].To<int>()) : nullptr)
                player->Tell(&GS2C::NotifyInsertGift, true, InfoOf(*player, row));
        next = house.Query("SELECT MIN(since) AS next FROM gifts WHERE since > ?", {now})[0]["next"].To<int64_t>();
    });
    // Only after the query, which still needs the old value.
    looked = now;
}

}  // namespace bowling
