/*
 * Keeps who is friends with whom, who has asked whom and who has blocked whom, and tells players
 * about it. Requests change the table bonds through Write; BondsOf, BondWith and OpenTo read it
 * back through one common SELECT, and Read and Introduce turn each row into a Bond as seen from
 * one side. The Tell methods send those bonds to players who are in. The house's people answer by
 * a time written in advance, and Move watches the clock for it, with looked as the last second
 * dealt with and nextAnswer as the next time to wait for.
 */
#include "server/friends/Friends.h"

#include "engine/math/Random.h"
#include "protocol/FriendRecords.h"
#include "protocol/TournamentRecords.h"
#include "server/rooms/Records.h"

namespace bowling {

using enum COMMON_ERROR_CODE;

// The first limit counts friends together with one's own open requests, the second the requests
// that wait at the other player, the third those among the house's people who are friends or have
// been asked.
constexpr int MostFriends = 200, MostRequests = 50, MostOfTheHouse = 10;

/// A bond has two rows, one for each side. `asked` is the time from which that side wants to be friends, 0 for not at all: two
/// who both want it are friends. What one of the house's people will answer stands there at once, and counts when its time has
/// come.
Friends::Friends(House& house, Matches& matches) : Room(house), matches(matches) {
    Serve(stub.RequestFriendsInfo, this, &Friends::OnTable);
    Serve(stub.RequestOnlineFriendStageInfo, this, &Friends::OnOnline);
    Serve(stub.InviteInGameFriendReq, this, &Friends::OnAsk);
    Serve(stub.AcceptInviteInGameFriendReq, this, &Friends::OnAccept);
    Serve(stub.RefuseInviteInGameFriendReq, this, &Friends::OnRefuse);
    Serve(stub.BlockFriendReq, this, &Friends::OnBlock);
    Serve(stub.UnBlockFriendReq, this, &Friends::OnUnBlock);
    // The index on asked serves the searches for the next answer and for those that have just come
    // due, so that they need not read the whole table.
    house.database.Prepare("friends", {"CREATE TABLE bonds (pid INTEGER, other INTEGER, asked INTEGER NOT NULL DEFAULT 0, "
                                       "isBlocked INTEGER NOT NULL DEFAULT 0, wins INTEGER NOT NULL DEFAULT 0, "
                                       "draws INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (pid, other)) WITHOUT ROWID",
                                       "CREATE INDEX answers ON bonds (asked)", "CREATE INDEX bondsWith ON bonds (other)"});
    house.Do([this] {
        // MIN without GROUP BY gives one row even if no answer is to come, so rows[0] exists.
        const auto rows = this->house.Query("SELECT MIN(asked) AS next FROM bonds WHERE asked > ?", {looked});
        nextAnswer      = rows[0]["next"].To<int64_t>();
    });
}

// ---- what is known -------------------------------------------------------------------------------------------------

static std::string SelectBonds(const std::string& others) {
    // The argument is a SELECT with a column pid, and ?1 is the one who looks. From his side, my
    // is his row and his is the row of the other one. The joins are LEFT so that people without a
    // bond or an account still give a row. Losses are stored nowhere: they are the wins in the
    // other one's row.
    return "SELECT who.pid, social, country, COALESCE(seen.number, registered) AS seen, my.asked, his.asked AS hisAsked, "
           "my.isBlocked, his.isBlocked AS hasBlocked, my.wins, his.wins AS losses, my.draws FROM (" +
           others +
           ") AS who LEFT JOIN accounts ON accounts.pid = who.pid "
           "LEFT JOIN bonds AS my ON my.pid = ?1 AND my.other = who.pid "
           "LEFT JOIN bonds AS his ON his.pid = who.pid AND his.other = ?1 "
           "LEFT JOIN holdings AS seen ON seen.pid = who.pid AND seen.name = 'Seen' AND seen.id = 0";
}

Bond Friends::Read(const Json& row, int64_t now) const {
    // A time still to come counts as not asked. With asked = 100 and hisAsked = 112, the bond is
    // an open request at 105 and a friendship from 112 on, without another write.
    const auto isDue = [&](const char* side) {
        const auto time = row[side].To<int64_t>();
        return time > 0 && time <= now;
    };
    Bond bond{.pid        = row["pid"].To<int>(),
              .country    = row["country"].Text(),
              .lastSeen   = row["seen"].To<int64_t>(),
              .isBlocked  = row["isBlocked"].To<int>() != 0,
              .hasBlocked = row["hasBlocked"].To<int>() != 0,
              .wins       = row["wins"].To<int>(),
              .losses     = row["losses"].To<int>(),
              .draws      = row["draws"].To<int>()};
    bond.isFriend = isDue("asked") && isDue("hisAsked");
    // The two kinds of open request exclude friendship, and each other too, since both sides being
    // due makes them friends.
    bond.hasAsked = isDue("asked") && !bond.isFriend;
    bond.asks     = isDue("hisAsked") && !bond.isFriend;
    // For the house's people, country and last visit come from the person and the days, and
    // replace what the row said.
    if (const HousePerson* person = HousePersonAt(bond.pid)) {
        bond.person   = std::to_string(person->id);
        bond.country  = person->country;
        bond.lastSeen = days.LastSeen(*person, now);
    } else if (PersonOfTown(row["social"].Text())) {
        bond.person = row["social"].Text();
    }
    return bond;
}

/// Is he one of them, or does the house play him for them?
static bool IsOfTown(int pid, const std::map<int, int>& townspeople) {
    // The map leads from the number of one of the house's people to the number of the player who
    // has taken his place. Whoever is replaced no longer counts himself; the player counts
    // instead.
    if (const HousePerson* person = HousePersonAt(pid)) return person->IsOfTown() && !townspeople.contains(pid);
    return std::ranges::any_of(townspeople, [&](const auto& one) { return one.second == pid; });
}

/// There everybody knows everybody.
static void Introduce(Bond& bond, int pid, const std::map<int, int>& townspeople) {
    // This friendship needs no row in the table and overrides what the row says about requests.
    // Blocks stay as they were read.
    bond.isThrough = IsOfTown(pid, townspeople) && IsOfTown(bond.pid, townspeople);
    if (bond.isThrough) bond.isFriend = true, bond.asks = bond.hasAsked = false;
}

std::vector<Bond> Friends::BondsOf(int pid, bool isWithHouse) {
    // UNION drops duplicates, so a neighbour who also has a stored bond comes once. ?3 is the
    // lowest number wanted: 0 for everybody, or the first number of the house's people when only
    // those are asked for.
    static const std::string all =
        SelectBonds("SELECT other AS pid FROM bonds WHERE pid = ?1 AND other >= ?3 UNION SELECT value FROM json_each(?2)");
    const auto townspeople = players.Townspeople();
    Json       neighbours{Json::List()};
    // Neighbours are bonds even if nothing is stored about them, so they are handed to the query
    // as a JSON list.
    if (IsOfTown(pid, townspeople)) {
        for (const auto& [person, number] : townspeople)
            if (number != pid && !isWithHouse) neighbours.Add(number);
        for (const HousePerson& person : HousePeople())
            if (person.IsOfTown()) neighbours.Add(person.Pid());
    }

    const int64_t     now = UnixNow();
    std::vector<Bond> bonds;
    for (const Json& row : house.Query(all, {pid, neighbours.Write(), isWithHouse ? HousePerson::FirstPid : 0})) {
        if (townspeople.contains(row["pid"].To<int>())) continue;  // a player is now whom the house played before
        Introduce(bonds.emplace_back(Read(row, now)), pid, townspeople);
    }
    return bonds;
}

Bond Friends::BondWith(int pid, int other) {
    static const std::string one         = SelectBonds("SELECT ?2 AS pid");
    const auto               townspeople = players.Townspeople();
    // Nobody has a bond with himself, nor with one of the house's people whose place a player has
    // taken. The answer then carries the number and nothing else.
    if (other == pid || townspeople.contains(other)) return {.pid = other};
    // The inner SELECT always yields its one pid and the joins cannot remove it, so there is a row
    // even for a number that nobody has.
    Bond bond = Read(house.Query(one, {pid, other}).at(0), UnixNow());
    Introduce(bond, pid, townspeople);
    return bond;
}

// Picks from a JSON list of numbers those who are friends of pid with no block on either side.
// Duplicates in the list do no harm: DISTINCT and the set both drop them.
std::set<int> Friends::OpenTo(int pid, const Json& others) {
    static const std::string those       = SelectBonds("SELECT DISTINCT value AS pid FROM json_each(?2)");
    const auto               townspeople = players.Townspeople();
    std::set<int>            open;
    for (const Json& row : house.Query(those, {pid, others.Write()})) {
        Bond bond = Read(row, UnixNow());
        Introduce(bond, pid, townspeople);
        if (bond.isFriend && !bond.isBlocked && !bond.hasBlocked && !townspeople.contains(bond.pid)) open.insert(bond.pid);
    }
    return open;
}

std::vector<int> Friends::KnownBy(int pid) {
    std::vector<int> others;
    for (const Bond& bond : BondsOf(pid))
        if (bond.isFriend || bond.hasAsked) others.push_back(bond.pid);
    return others;
}

bool Friends::IsConnected(int pid) const {
    if (HousePersonAt(pid)) return true;
    return std::ranges::any_of(players.Townspeople(), [&](const auto& one) { return one.second == pid; });
}

// Column and value become part of the SQL text, which is what makes "wins + 1" possible. They must
// come from the code itself, never from a message. Both rows are made first, since the UPDATE
// would change nothing without one and other queries join the two sides.
void Friends::Write(int pid, int other, const std::string& column, const std::string& value) {
    house.Query("INSERT OR IGNORE INTO bonds (pid, other) VALUES (?1, ?2), (?2, ?1)", {pid, other});
    house.Query("UPDATE bonds SET " + column + " = " + value + " WHERE pid = ? AND other = ?", {pid, other});
}

// ---- becoming friends ----------------------------------------------------------------------------------------------

COMMON_ERROR_CODE Friends::RefusalFor(int pid, int other) {
    // The order decides which reason he hears. A last visit of 0 means that there is no such
    // person, and that is settled before the costlier counting starts.
    const Bond         bond   = BondWith(pid, other);
    const HousePerson* person = HousePersonAt(other);
    // Who may still say yes counts, too; who is blocked leaves his place to others, for no friend can be sent away for good.
    const auto count = [](const std::vector<Bond>& bonds) {
        return std::ranges::count_if(
            bonds, [](const Bond& one) { return (one.isFriend || one.hasAsked) && !one.isThrough && !one.isBlocked; });
    };
    // With 199 friends and 1 open request the list is full at 200; neighbours and blocked friends
    // are not counted.
    const auto isFull = [&](const std::vector<Bond>& bonds) { return count(bonds) >= MostFriends; };
    if (bond.isFriend) return ERROR_FRIEND_ALREADY_FRIEND;
    if (bond.hasAsked) return ERROR_FRIEND_INVITE_DUPLICATE;
    if (bond.hasBlocked) return ERROR_FRIEND_BLOCK_MY_ACCOUNT;
    if (bond.lastSeen == 0) return ERROR_FRIEND_UNKNOWN_ERROR;
    if (isFull(BondsOf(pid))) return ERROR_FRIEND_UNKNOWN_ERROR;
    // One of the house's people has no limits of his own; only the asker's share of them is
    // counted.
    if (person) return count(BondsOf(pid, true)) >= MostOfTheHouse ? ERROR_FRIEND_UNKNOWN_ERROR : ERROR_SUCCESS;
    const auto his = BondsOf(other);
    return isFull(his) || std::ranges::count(his, true, &Bond::asks) >= MostRequests ? ERROR_FRIEND_UNKNOWN_ERROR : ERROR_SUCCESS;
}

void Friends::OnAsk(Player& player, int32_t other) {
    const COMMON_ERROR_CODE code = RefusalFor(player.Pid(), other);
    player.Tell(&GS2C::InviteInGameFriendAck, other, code == ERROR_SUCCESS, static_cast<int>(code));
    if (code != ERROR_SUCCESS) return;
    Write(player.Pid(), other, "asked", std::to_string(UnixNow()));
    // Read again after the write: if the other side had asked before, this request has just made
    // them friends.
    const Bond bond = BondWith(player.Pid(), other);
    if (bond.isFriend) TellTable(player);  // the other one has asked, too
    if (const HousePerson* person = HousePersonAt(other)) {
        // Without a call to Ask, no answer time is written for him, and the request stays open.
        if (!bond.isFriend && !days.IsAsleep(*person)) Ask(*person, player.Pid());
    } else {
        TellTable(other);
    }
}

void Friends::Ask(const HousePerson& person, int pid) {
    const int64_t when = AnswerTime(5, 20);
    days.Keep(person, UnixNow(), when);
    // The answer is written now with a time in the future, so Read ignores it until then and it
    // outlives a restart of the server.
    Write(person.Pid(), pid, "asked", std::to_string(when));
    // A nextAnswer that is not past looked is used up and gets replaced; otherwise the earlier one
    // wins. With looked at 100, 108 and 112 give 108, while 0 and 112 give 112.
    nextAnswer = nextAnswer > looked ? std::min(nextAnswer, when) : when;
}

int64_t Friends::AnswerTime(int least, int most) const {
    const int seconds = days.AreAlive() ? Random::Range(least, most + 1) : 1;
    // A faster house answers sooner: at a pace of 8, 20 seconds become 2, and 5 would become 0 and
    // are raised to 1. The answer has to lie after the present second, or Move, which looks only
    // past looked, could miss it.
    return UnixNow() + std::max<int64_t>(1, static_cast<int64_t>(seconds / house.pace));
}

void Friends::OnAccept(Player& player, const WireUID& uid, int32_t) {
    const int  other = Players::PidOf(player, uid);
    // Only a request that is open can be accepted. A second try finds them friends already, so
    // asks is false and he is refused.
    const bool waits = BondWith(player.Pid(), other).asks;
    player.Tell(&GS2C::AcceptInviteInGameFriendAck, uid, waits,
                static_cast<int>(waits ? ERROR_SUCCESS : ERROR_FRIEND_NOT_MY_FRIEND));
    if (!waits) return;
    Write(player.Pid(), other, "asked", std::to_string(UnixNow()));
    TellTable(player);
    TellTable(other);
}

void Friends::OnRefuse(Player& player, const WireUID& uid, int32_t) {
    const int  other = Players::PidOf(player, uid);
    const bool waits = BondWith(player.Pid(), other).asks;
    // Takes back the other one's request, not the player's own. The rows stay, and with 0 in it
    // the other one may ask again.
    if (waits) Write(other, player.Pid(), "asked", "0");
    player.Tell(&GS2C::RefuseInviteInGameFriendAck, uid, waits,
                static_cast<int>(waits ? ERROR_SUCCESS : ERROR_FRIEND_NOT_MY_FRIEND));
}

/// Where his friends are now: in which hall, and on the week's map.
void Friends::OnOnline(Player& player) {
    const auto bonds = BondsOf(player.Pid());
    TellOnline(player, bonds);
    TellPlaces(player, bonds);
}

/// Whom he has blocked sees him go, and come again later.
void Friends::OnBlock(Player& player, const WireUID& uid) {
    const int  other    = Players::PidOf(player, uid);
    const bool isFriend = AreFriends(player.Pid(), other);
    // The friendship itself stays, and only the flag on his own side is set, so OnUnBlock can
    // restore everything by clearing it.
    if (isFriend) Write(player.Pid(), other, "isBlocked", "1");
    player.Tell(&GS2C::BlockFriendAck, uid, isFriend, static_cast<int>(isFriend ? ERROR_SUCCESS : ERROR_FRIEND_NOT_MY_FRIEND));
    if (!isFriend) return;
    TellPlaces(player);  // nor does he stand on the map any more
    if (const Player* friendly = players.InWith(other)) TellState(*friendly, player, false);
}

void Friends::OnUnBlock(Player& player, const WireUID& uid) {
    const int  other     = Players::PidOf(player, uid);
    const bool isBlocked = BondWith(player.Pid(), other).isBlocked;
    if (isBlocked) Write(player.Pid(), other, "isBlocked", "0");
    player.Tell(&GS2C::UnBlockFriendAck, uid, isBlocked,
                static_cast<int>(isBlocked ? ERROR_SUCCESS : ERROR_FRIEND_NOT_MY_FRIEND));
    if (!isBlocked) return;
    TellTable(player);  // of whom he had blocked he has heard nothing, neither that he has come nor that he has gone
    if (const Player* friendly = players.InWith(other)) TellState(*friendly, player, true);
}

void Friends::OnConnected(const Player& player) {
    TellTable(player);
    // Neighbours become friends without any request, so nothing else would tell those who are
    // already in that he has come.
    for (const Bond& bond : BondsOf(player.Pid()))
        if (bond.isThrough) TellTable(bond.pid);
}

void Friends::Count(int one, int other, int winner) {
    // A winner of 0 is a draw and counts in both rows. Otherwise only the winner's row changes: if
    // 9 beats 7, the row (9, 7) gets a win, and 7 reads it as his loss.
    if (!winner || winner == one) Write(one, other, winner ? "wins" : "draws", winner ? "wins + 1" : "draws + 1");
    if (!winner || winner == other) Write(other, one, winner ? "wins" : "draws", winner ? "wins + 1" : "draws + 1");
    for (const int pid : {one, other}) TellTable(pid);
}

// ---- what players hear ---------------------------------------------------------------------------------------------

void Friends::TellTable(int pid) {
    if (const Player* player = players.InWith(pid)) TellTable(*player);
}

/// His own requests are not in it, or he could accept them himself.
void Friends::TellTable(const Player& player) {
    std::vector<CFriendInfo>                                        infos;
    std::vector<Dictionary<WireUID, CFriendInfo_BattleData>::Entry> battles;
    // Read once and used for all three messages, so that they agree with each other.
    const std::vector<Bond>                                         bonds = BondsOf(player.Pid());
    for (const Bond& bond : bonds) {
        // Leaves friends and those who wait for his answer; m_btIsAccept below tells the two
        // apart.
        if (!bond.isFriend && !bond.asks) continue;
        const WireUID uid = Players::UIDFor(player, bond.pid);
        infos.push_back(
            {.m_strUID         = uid,
             .m_i32PID         = bond.pid,
             .m_strFacebookUID = bond.person,
             .m_eFriendType    = bond.isThrough ? eFriendType::eFriendType_FacebookFriend : eFriendType::eFriendType_InGameFriend,
             .m_strCountryCode = bond.country,
             .m_btIsAccept     = bond.isFriend,
             .m_btIsBlocked    = bond.isBlocked,
             .m_LastLoginTime  = TimeOf(bond.lastSeen)});
        if (bond.wins + bond.losses + bond.draws > 0)
            battles.emplace_back(uid, CFriendInfo_BattleData{uid, bond.pid, bond.wins, bond.losses, bond.draws});
    }
    player.Tell(&GS2C::SendFriendsInfo, infos, Dictionary(std::move(battles)));
    TellOnline(player, bonds);
    TellPlaces(player, bonds);
}

static bool IsShown(const Player& player) {
    return player.Get(Value::Option, static_cast<int>(eActorOptionType::SHOW_ONLINE_STATUS)) != OptionOff;
}

void Friends::TellOnline(const Player& player, const std::vector<Bond>& bonds) const {
    std::vector<CSendOnLineFriendInfo> online;
    for (const Bond& bond : bonds) {
        // Who has blocked him is left out, so that he seems to be away.
        if (!bond.isFriend || bond.hasBlocked) continue;
        const WireUID uid = Players::UIDFor(player, bond.pid);
        if (const HousePerson* person = HousePersonAt(bond.pid)) {
            // One of the house's people is listed only while he is there. A player who hides is
            // listed below all the same, but with hall 0 and not shown.
            if (days.IsThere(*person, UnixNow())) online.push_back({uid, StandingOf(*person, player).stage, true});
        } else if (const Player* other = players.InWith(bond.pid)) {
            const Lane* lane    = matches.LaneOf(bond.pid);
            const bool  isShown = IsShown(*other);  // or his face would stand at the hall where he plays
            online.push_back({uid, lane && isShown ? lane->Game().stage->id : 0, isShown});
        }
    }
    player.Tell(&GS2C::NotifyOnlineFriendsVer2, online);
}

void Friends::TellPlaces(const Player& player, const std::vector<Bond>& bonds) const {
    std::vector<CNetWeeklyChallengeFriendState> places;
    for (const Bond& bond : bonds)
        if (const int cleared = bond.isFriend && !bond.isBlocked ? ClearedBy(bond.pid) : 0)
            places.push_back({cleared, bond.pid, Players::UIDFor(player, bond.pid)});
    player.Tell(&GS2C::NotifyWeeklyChallengeFriendState, places);
}

void Friends::TellState(const Player& to, const Player& about, bool isThere) {
    to.Tell(&GS2C::NotifyChangeFriendOnlineState, Players::UIDFor(to, about), isThere, static_cast<int>(about.Get(Value::Level)),
            about.Get(Value::Chips), IsShown(about));
}

void Friends::TellFriends(const Player& about, bool isThere) {
    // A block on either side keeps the news back, and friends who are not in have nobody to tell.
    for (const Bond& bond : BondsOf(about.Pid()))
        if (const Player* to = bond.isFriend && !bond.isBlocked && !bond.hasBlocked ? players.InWith(bond.pid) : nullptr)
            TellState(*to, about, isThere);
}

bool Friends::IsAsked(Database& database, int pid) {
    // The same rule as for asks in Read, put into SQL: my side has not asked, and the other one's
    // time is set and has come. It relies on Write making both rows. A query that fails counts as
    // no request.
    const auto rows = database.Query(
        "SELECT 1 FROM bonds AS my JOIN bonds AS his ON his.pid = my.other AND his.other = my.pid "
        "WHERE my.pid = ? AND my.asked = 0 AND his.asked BETWEEN 1 AND ? LIMIT 1",
        {pid, UnixNow()});
    return rows && !rows->empty();
}

void Friends::OnSignIn(Player& player) {
    // SelectBonds reads this value as the last visit, and falls back on the time of registration
    // where it is not set.
    player.Set(Value::Seen, UnixNow());
    TellFriends(player, true);
}
void Friends::OnSignOut(Player& player) {
    player.Set(Value::Seen, UnixNow());
    TellFriends(player, false);
}

// ---- the house's people --------------------------------------------------------------------------------------------

Friends::Standing Friends::StandingOf(const HousePerson& person, const Player& player) {
    constexpr int Games = 20;
    Standing      standing{.level = person.LevelBeside(static_cast<int>(player.Get(Value::Level)))};
    // Looks for the dearest hall that his level allows and that permits battles between friends,
    // and gives him chips for 20 games there. If he may enter halls at 100 and 500, he stands at
    // 500 with 10000 chips. Of two equal ones the later wins.
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos(CommonDefine::StageType::Matching))
        if (stage->reqLevel <= standing.level && stage->isAllowFriendBattle && stage->entryChip * Games >= standing.chips)
            standing.stage = stage->id, standing.chips = stage->entryChip * Games;
    return standing;
}

/// He may have thousands of friends, of whom most are away.
void Friends::TellVisit(const HousePerson& person) {
    const bool    isThere = days.IsThere(person, UnixNow());
    std::set<int> known;
    for (const Json& row : house.Query("SELECT other FROM bonds WHERE pid = ?", {person.Pid()}))
        known.insert(row["other"].To<int>());
    // Neighbours may have no row, so they are added by hand; the set keeps anybody from hearing it
    // twice.
    for (const auto& [id, pid] : players.Townspeople()) known.insert(pid);
    for (const int pid : known) {
        const Player* player = players.InWith(pid);
        // The bond is read only for those who are in; the empty one is no friendship, so the check
        // below also keeps a missing player from being used. It is seen from the person's side, so
        // hasBlocked means that the player has blocked him.
        const Bond    bond   = player ? BondWith(person.Pid(), pid) : Bond();
        if (!bond.isFriend || bond.hasBlocked) continue;
        const Standing standing = StandingOf(person, *player);
        player->Tell(&GS2C::NotifyChangeFriendOnlineState, Players::UIDFor(*player, person.Pid()), isThere, standing.level,
                     standing.chips, true);
    }
}

/// Once a second.
void Friends::Move() {
    const int64_t now = UnixNow();
    if (now == looked) return;
    const auto visitors = days.Changes(now);
    // Due is what lies after looked and not after now, the same span as in the query below. With
    // looked at 100 and now at 101, an answer at 101 is due once and not again at 102.
    const bool isDue    = nextAnswer > looked && nextAnswer <= now;
    if (!visitors.empty() || isDue)
        house.Do([&] {
            const auto townspeople = players.Townspeople();
            // Whoever has been replaced by a player pays no visits any more.
            for (const HousePerson* person : visitors)
                if (!townspeople.contains(person->Pid())) TellVisit(*person);
            if (!isDue) return;
            std::set<int> answered;
            for (const Json& row : house.Query("SELECT pid, other FROM bonds WHERE asked > ? AND asked <= ?", {looked, now}))
                if (HousePersonAt(row["pid"].To<int>())) answered.insert(row["other"].To<int>());
            for (const int pid : answered) TellTable(pid);
            nextAnswer = house.Query("SELECT MIN(asked) AS next FROM bonds WHERE asked > ?", {now})[0]["next"].To<int64_t>();
        });
    // Set last, because the step above still needs the old value as the start of its span.
    looked = now;
}

}  // namespace bowling
