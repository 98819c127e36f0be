#include "server/week/Rankings.h"

#include "core/CommonDefine.h"
#include "net/web/WebCommon.h"
#include "server/friends/Gifts.h"
#include "server/rooms/HousePeople.h"
#include "server/rooms/Records.h"
#include "server/week/Challenges.h"

namespace bowling {

constexpr double LookEvery = 5;
constexpr size_t MostRows = 100, BestOfLastWeek = 50;
constexpr size_t PlayersInGroup = 20;  // thirty of the house's people come in addition

const Rankings::List Rankings::BestScores{RankingType::Single, static_cast<int>(ESCORE_TYPE::BestScore)},
    Rankings::Cleared{RankingType::Single, static_cast<int>(ESCORE_TYPE::ClearStage)}, Rankings::Cups{RankingType::Tournament},
    Rankings::Rush{RankingType::BowlingRush};

Rankings::Rankings(House& house, const Challenges& challenges, Gifts& gifts) : Room(house), challenges(challenges), gifts(gifts) {
    Serve(stub.RequestRankingList, this, &Rankings::OnList);
    Serve(stub.RequestRankingReward, this, &Rankings::OnLastSeason);
    house.database.Prepare(
        "rankings", {"CREATE TABLE places (type INTEGER, part INTEGER, place INTEGER, pid INTEGER, level INTEGER, "
                     "wins INTEGER, score INTEGER, PRIMARY KEY (type, part, place)) WITHOUT ROWID",
                     "UPDATE places SET pid = pid - 510009999 WHERE pid > 1500000000",  // other numbers for the house's people
                     "DROP TABLE places",
                     "CREATE TABLE results (type INTEGER, part INTEGER, team INTEGER, place INTEGER, pid INTEGER, level INTEGER, "
                     "wins INTEGER, score INTEGER, country TEXT, PRIMARY KEY (type, part, team, place)) WITHOUT ROWID",
                     "CREATE INDEX resultsOf ON results (pid, type, part)",
                     "CREATE TABLE entrants (type INTEGER, pid INTEGER, part INTEGER, team INTEGER, level INTEGER, wins INTEGER, "
                     "score INTEGER, time INTEGER, country TEXT, PRIMARY KEY (type, pid)) WITHOUT ROWID",
                     "CREATE INDEX entrantsOf ON entrants (pid)"});
    At(Cups);  // or the first player waits until all are read
}

static std::string TextOf(CountryCode country) { return country[0] ? std::string(country.begin(), country.end()) : ""; }

// ---- who is where --------------------------------------------------------------------------------------------------

Standing& Rankings::At(List list) {
    if (!isRead) Read();
    return standings[list];
}

void Rankings::Read() {
    isRead    = true;
    changedIn = house.Step();
    standings.clear();
    groups.clear();
    // The first place first, or each of thousands would have to be put in between.
    for (const Json& row : house.Query("SELECT * FROM entrants ORDER BY score DESC, time, pid")) {
        const List list{RankingType(row["type"].To<int>()), row["part"].To<int>(), row["team"].To<int>()};
        const int  pid = row["pid"].To<int>();
        standings[list].Put({pid, row["level"].To<int>(), row["wins"].To<int>(), row["score"].To<int64_t>(),
                             row["time"].To<int64_t>(), CountryOf(row["country"].Text())});
        if (list.type == RankingType::League) groups[pid] = list;
    }
    std::vector<Climb> climbs = challenges.Climbs();
    std::ranges::sort(climbs, std::greater(), &Climb::score);
    for (const Climb& climb : climbs) {
        const auto rows = house.Query(
            "SELECT country, (SELECT number FROM holdings WHERE pid = ?1 AND name = 'Level' AND id = 0) AS level FROM accounts "
            "WHERE pid = ?1",
            {climb.pid});
        if (!rows.empty()) PutClimb(climb, rows[0]["level"].To<int>(1), CountryOf(rows[0]["country"].Text()));
    }
}

void Rankings::PutClimb(const Climb& climb, int level, CountryCode country) {
    Entrant who{climb.pid, level, climb.cleared, climb.score, climb.time, country};
    Change(BestScores).Put(who);
    who.score = climb.cleared;
    Change(Cleared).Put(who);
}

void Rankings::OnClimb(const Player& player) {
    PutClimb(challenges.ClimbOf(player.Pid()), static_cast<int>(player.Get(Value::Level)), CountryOf(player.Country()));
    for (const View& view : ViewsOf(player))
        if (view.type == RankingType::Single) TellPlace(player, view);
}

void Rankings::OnRun(const Player& player, int64_t score) {
    const Entrant* before = At(Rush).Find(player.Pid());
    const int64_t  more   = score - (before ? before->score : 0);
    if (more <= 0) return;
    Add(player, Rush, more);
    TellPlace(player, {RankingType::BowlingRush, Rush});
}

int Rankings::ClearedBy(int pid) {
    if (const Entrant* player = At(Cleared).Find(pid)) return player->wins;
    if (!HousePersonAt(pid)) return 0;
    const auto people = PeopleIn(Cleared);
    const auto person = std::ranges::find(people, pid, &Entrant::pid);
    return person == people.end() ? 0 : person->wins;
}

/// Each list has its own, who climb by the clock.
std::vector<Entrant> Rankings::PeopleIn(List list) {
    const Regulars::Week week{challenges.Week(), TimeUtility::MondayAfter(challenges.Ends() - 1) - 7 * CommonDefine::DaytoSec};
    if (std::exchange(peopleWeek, week.number) != week.number) people.clear();
    const List source        = list == Cleared ? BestScores : list;
    const auto [ways, isNew] = people.try_emplace(source);
    if (isNew) {
        if (source == BestScores) ways->second = Regulars::OnMap(week);
        if (source == Cups) ways->second = Regulars::InCups(week);
        if (source == Rush) ways->second = Regulars::InRush(week);
        if (const auto league = RankManager::Instance()->GetMyLeagueInfo(source.part);
            league && source.type == RankingType::League)
            ways->second = Regulars::InLeague(*league, source.group, week);
    }
    // Also while the next week waits for the last games of this one.
    const int64_t now  = std::min(challenges.Ends(), UnixNow());
    auto          here = Regulars::At(ways->second, now, list == Cleared);
    std::erase_if(here, [this](const Entrant& who) { return connected.contains(who.pid); });
    return here;
}

/// His first win gives him his group; until then he sees the one that is filling.
Rankings::List Rankings::LeagueOf(const Player& player) {
    At(Cups);
    const int  league = RankManager::Instance()->LeagueOfLevel(player.Get(Value::Level));
    const auto known  = groups.find(player.Pid());
    return known != groups.end() && known->second.part == league ? known->second
                                                                 : List{RankingType::League, league, FillingGroup(league)};
}

int Rankings::FillingGroup(int league) {
    const auto next = standings.upper_bound({RankingType::League, league, std::numeric_limits<int>::max()});
    if (next == standings.begin()) return 1;
    const auto& [last, standing] = *std::prev(next);
    if (last.type != RankingType::League || last.part != league) return 1;
    return last.group + (standing.Count() >= PlayersInGroup);
}

void Rankings::Put(List list, const Entrant& who) {
    Change(list).Put(who);
    if (list.type == RankingType::League) groups[who.pid] = list;
    house.Query("INSERT OR REPLACE INTO entrants VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)",
                {static_cast<int>(list.type), who.pid, list.part, list.group, who.level, who.wins, who.score, who.time,
                 TextOf(who.country)});
}

void Rankings::OnChange(Player& player) {
    const int pid = player.Pid();
    if (player.HasWithdrawn()) {
        changedIn = house.Step();
        for (auto& [list, standing] : standings) standing.Remove(pid);
        groups.erase(pid);
        return;
    }
    if (player.Gain(Value::Level)) ChangeLeague(player);
    if (const int64_t chips = player.Gain(Value::ChipsWon); chips > 0) {
        const List league = LeagueOf(player);
        Add(player, league, chips);
        if (player.IsIn()) TellPlace(player, {RankingType::League, league});  // at once, for the match's result congratulates
    }
    if (player.Gain(Value::Won, static_cast<int>(eGameMode::Tournament)) > 0) Add(player, Cups, 1);
}

void Rankings::Add(const Player& player, List list, int64_t points) {
    const Entrant* before = At(list).Find(player.Pid());
    Entrant        who    = before ? *before : Entrant{.pid = player.Pid()};
    who.level             = static_cast<int>(player.Get(Value::Level));
    who.country           = CountryOf(player.Country());
    who.time              = UnixNow();
    who.score += points;
    ++who.wins;
    Put(list, who);
}

/// What he has won goes with him.
void Rankings::ChangeLeague(const Player& player) {
    At(Cups);
    const auto known = groups.find(player.Pid());
    const List next  = LeagueOf(player);
    if (known == groups.end() || known->second == next) return;
    Standing& old = Change(known->second);
    Entrant   who = *old.Find(player.Pid());
    who.level     = static_cast<int>(player.Get(Value::Level));
    old.Remove(player.Pid());
    Put(next, who);
}

// ---- what players hear ---------------------------------------------------------------------------------------------

constexpr RankingType Types[] = {RankingType::League, RankingType::Single,  RankingType::Tournament, RankingType::BowlingRush,
                                 RankingType::Global, RankingType::Country, RankingType::Friend};

std::vector<Rankings::View> Rankings::ViewsOf(const Player& player) {
    return {{RankingType::League, LeagueOf(player)}, {RankingType::Single, BestScores}, {RankingType::Single, Cleared},
            {RankingType::Tournament, Cups},         {RankingType::BowlingRush, Rush},  {RankingType::Global, BestScores},
            {RankingType::Country, BestScores},      {RankingType::Friend, BestScores}};
}

std::set<int> Rankings::CircleOf(const Player& player) const {
    const std::vector<int> friends = FriendsOf(player);
    std::set<int>          circle(friends.begin(), friends.end());
    circle.insert(player.Pid());
    return circle;
}

void Rankings::Walk(const Player& player, const View& view, const std::function<bool(const Entrant&, size_t)>& visit) {
    const CountryCode   country = CountryOf(player.Country());
    const std::set<int> circle  = view.type == RankingType::Friend ? CircleOf(player) : std::set<int>();
    size_t              place   = 0;
    At(view.list).Walk(PeopleIn(view.list), [&](const Entrant& who) {
        if (view.type == RankingType::Country && who.country != country) return true;
        if (view.type == RankingType::Friend && !circle.contains(who.pid)) return true;
        return visit(who, ++place);
    });
}

void Rankings::Tell(const Player& player) {
    for (const RankingType type : Types) TellSeason(player, type);
    told.erase(player.Pid());
    for (const View& view : ViewsOf(player)) TellPlace(player, view);
}

void Rankings::TellSeason(const Player& player, RankingType type) const {
    player.Tell(&GS2C::NotifyRankingSeasonInfoAck,
                {.Type          = type,
                 .SeasonNumber  = challenges.Week(),
                 .StartDate     = TimeOf(TimeUtility::MondayAfter(challenges.Ends() - 1) - 7 * CommonDefine::DaytoSec),
                 .EndDate       = TimeOf(challenges.Ends()),
                 .timeSpan      = TimeSpan::FromSeconds(static_cast<double>(challenges.SecondsLeft())),
                 .RewardFreeSet = static_cast<int16_t>(RankManager::Instance()->GetRewardFreeSet(type))});
}

/// Only if it is another one than he has heard.
void Rankings::TellPlace(const Player& player, const View& view) {
    const Entrant* mine  = At(view.list).Find(player.Pid());
    size_t         place = 0;
    if (mine && !view.IsCut()) place = At(view.list).PlaceOf(player.Pid(), PeopleIn(view.list));
    if (mine && view.IsCut())
        Walk(player, view, [&](const Entrant& who, size_t here) { return place = here, who.pid != player.Pid(); });
    const Told now{view.list, place, mine ? mine->score : 0};
    Told&      before = told[player.Pid()][{view.type, view.ScoreType()}];
    if (now == before) return;
    const bool isOtherLeague = before.list.part && before.list.part != view.list.part;
    before                   = now;
    if (isOtherLeague) TellSeason(player, view.type);
    CRankingInfo info{.Type            = view.type,
                      .State           = mine ? RankingState::Started : RankingState::None,
                      .Score           = now.score,
                      .Ranking         = static_cast<int32_t>(place),
                      .RankingReward   = RewardFor(view.type, view.list, place),
                      .i32MainLeagueID = RankManager::Instance()->LeagueOfLevel(player.Get(Value::Level))};
    if (view.type == RankingType::League) info.i32SubLeagueID = view.list.group;
    if (mine) info.ClearTime = TimeOf(mine->time), info.TotalGame = info.TotalWin = mine->wins;
    player.Tell(&GS2C::NotifyPlayerRankingInfoAck, info, view.ScoreType());
}

/// The house's people climb at any time. What takes longer to count is told to who asks. Thousands of players hear of it one part
/// after the other, or their matches would halt.
void Rankings::Move() {
    constexpr int Parts = 25;
    if (house.Now() < nextLook) return;
    connected = players.Townspeople();
    house.Do([&] {
        for (nextLook = std::max(nextLook, house.Now() - LookEvery); nextLook <= house.Now(); nextLook += LookEvery / Parts) {
            part = (part + 1) % Parts;
            for (const Player* player : players.In()) {
                if (player->Pid() % Parts != part) continue;
                for (const View& view : ViewsOf(*player))
                    if (!view.IsCut()) TellPlace(*player, view);
            }
        }
    });
}

CRankingUserData Rankings::RowOf(const Player& receiver, const Entrant& who, size_t place) const {
    CRankingUserData row{.UserPID   = who.pid,
                         .Ranking   = static_cast<int32_t>(place),
                         .Score     = who.score,
                         .TotalGame = who.wins,
                         .TotalWin  = who.wins,
                         .Level     = static_cast<int16_t>(who.level)};
    if (who.time) row.ClearTime = TimeOf(who.time);
    if (const HousePerson* person = HousePersonAt(who.pid)) {
        row.UserUID     = {person->Alias()};
        row.Nick        = person->name;
        row.CountryCode = person->country;
        row.FacebookUID = std::to_string(person->id);
    } else if (const auto account = players.AccountOf(who.pid)) {
        row.UserUID      = {who.pid == receiver.Pid() ? account->uid : account->Alias()};
        row.Nick         = account->name.empty() ? account->Alias() : account->name;
        row.CountryCode  = account->country;
        row.FacebookUID  = account->social;
        row.Exp          = static_cast<int32_t>(players.Look(who.pid, Value::Exp));
        row.TopWinStreak = static_cast<int32_t>(players.Look(who.pid, Value::BestWinStreak));
    }
    return row;
}

/// What a league shows of somebody besides: all his games against others.
void Rankings::AddGames(CRankingUserData& row) const {
    constexpr uint8_t Highest = 1;  // clients show the places of that tier alone
    row.Tier                  = Highest;
    if (const HousePerson* person = HousePersonAt(row.UserPID)) {
        row.TotalGame    = person->GamesAt(row.Level);
        row.TotalWin     = person->WonAt(row.Level);
        row.TopWinStreak = person->BestWinStreak();
        return;
    }
    const auto games = house.Query(
        "SELECT SUM(number) FILTER (WHERE name = 'Played') AS played, SUM(number) FILTER (WHERE name = 'Won') AS won "
        "FROM holdings WHERE pid = ? AND id <> ?",
        {row.UserPID, static_cast<int>(eGameMode::WeeklyChallenge)});
    row.TotalGame = games[0]["played"].To<int>();
    row.TotalWin  = games[0]["won"].To<int>();
}

/// One request brings both lists of the map. His own place comes first, as it is now.
void Rankings::OnList(Player& player, RankingType type, int32_t first, int32_t last) {
    bool isKnown = false;
    for (const View& view : ViewsOf(player)) {
        if (view.type != type) continue;
        isKnown = true;
        TellPlace(player, view);
        std::vector<CRankingUserData> rows;
        Walk(player, view, [&](const Entrant& who, size_t place) {
            if (std::cmp_greater(place, last) || rows.size() == MostRows) return false;
            if (std::cmp_less(place, first)) return true;
            rows.push_back(RowOf(player, who, place));
            if (type == RankingType::League) AddGames(rows.back());
            return true;
        });
        player.Tell(&GS2C::NotifyRankingList, type,
                    rows.empty() ? RankingListResultType::ZeroRows : RankingListResultType::Successed, rows, view.ScoreType());
    }
    if (!isKnown) player.Tell(&GS2C::NotifyRankingList, type, RankingListResultType::WillNotStarted, {}, 0);
}

// ---- the week before -----------------------------------------------------------------------------------------------

static CReward RewardIn(RankingType type, int set, size_t place) {
    const auto* rows = RankManager::Instance()->GetRankReward(type, set);
    const auto  at   = static_cast<int64_t>(place);
    for (const RankingRewardInfo& row : rows ? std::span(*rows) : std::span<const RankingRewardInfo>())
        if (row.conditionValueMin <= at && at <= row.conditionValueMax)
            return {row.rewardType, row.rewardKey, static_cast<int32_t>(row.rewardValue)};
    return {};
}

/// In the table of rewards the map's lists have each other's number.
CReward Rankings::RewardFor(RankingType type, List list, size_t place) {
    const int set = type == RankingType::League ? list.part : type != RankingType::Single ? 0 : list == BestScores ? 2 : 1;
    return place ? RewardIn(type, set, place) : CReward();
}

/// For the last season's lists, and as gifts: whoever is richer shall know why.
void Rankings::Keep(List list) {
    const char*   text       = list == BestScores ? "RankPrize_BestScores"
                               : list == Cleared  ? "RankPrize_Cleared"
                               : list == Cups     ? "RankPrize_Cups"
                               : list == Rush     ? "RankPrize_Rush"
                                                  : "RankPrize_League";
    const CReward forPlaying = list == Cleared ? RewardIn(RankingType::Single, 0, 0) : CReward();
    size_t        place      = 0;
    At(list).Walk(PeopleIn(list), [&](const Entrant& who) {
        ++place;
        if (list != Cleared)  // clients keep one list of the map
            house.Query("INSERT INTO results VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)",
                        {static_cast<int>(list.type), list.part, list.group, place, who.pid, who.level, who.wins, who.score,
                         TextOf(who.country)});
        if (HousePersonAt(who.pid)) return true;
        if (const CReward prize = RewardFor(list.type, list, place); prize.Value) gifts.Give(who.pid, prize, text);
        if (forPlaying.Value) gifts.Give(who.pid, forPlaying, "RankPrize_TakingPart");
        return true;
    });
}

void Rankings::CloseWeek() {
    std::set<List> lists = {BestScores, Cleared, Cups, Rush};
    for (const auto& [id, league] : RankManager::Instance()->GetMyLeagueInfoz()) lists.insert({RankingType::League, id, 1});
    for (const auto& [list, standing] : standings) lists.insert(list);
    house.Query("DELETE FROM results");
    for (const List list : lists) Keep(list);
    house.Query("DELETE FROM entrants");
    changedIn = house.Step();
    standings.clear();
    groups.clear();
}

CRankingUserHistory Rankings::HistoryOf(const Player& receiver, const View& view, const Json& row, size_t place) const {
    const Entrant who{row["pid"].To<int>(), row["level"].To<int>(), row["wins"].To<int>(), row["score"].To<int64_t>()};
    const auto    about = RowOf(receiver, who, place);
    return {.Type           = view.type,
            .SeasonNumber   = challenges.Week() - 1,
            .UserPID        = who.pid,
            .UserUID        = about.UserUID,
            .Ranking        = about.Ranking,
            .Score          = who.score,
            .RankingReward  = RewardFor(view.type, view.list, place),
            .Recved         = 1,
            .i32LeagueID    = view.type == RankingType::League ? view.list.part : 0,
            .i32LeagueSubID = view.list.group,
            .i16Level       = about.Level,
            .i32TotalGame   = who.wins,
            .i32TotalWin    = who.wins,
            .CountryCode    = about.CountryCode,
            .Nick           = about.Nick,
            .FacebookUID    = about.FacebookUID};
}

/// His own result, and the best of those among whom he was.
void Rankings::OnLastSeason(Player& player) {
    for (View view : ViewsOf(player)) {
        if (view.list == Cleared) continue;
        const int        type = static_cast<int>(view.list.type);
        const Json::List mine =
            house.Query("SELECT * FROM results WHERE pid = ? AND type = ? AND part >= ? ORDER BY part LIMIT 1",
                        {player.Pid(), type, view.list.type == RankingType::League ? 0 : view.list.part});
        if (!mine.empty()) view.list.part = mine[0]["part"].To<int>(), view.list.group = mine[0]["team"].To<int>();
        if (mine.empty() && view.type == RankingType::League) view.list.group = 1;

        const Json country = view.type == RankingType::Country ? Json(player.Country()) : Json();
        Json       circle;
        if (view.type == RankingType::Friend)
            for (const int pid : CircleOf(player)) circle.Add(pid);
        static const std::string among =
            "FROM results WHERE type = ?1 AND part = ?2 AND team = ?3 AND (?4 IS NULL OR country = ?4) "
            "AND (?5 IS NULL OR pid IN (SELECT value FROM json_each(?5))) ";
        const Json friendsText = circle.IsNull() ? Json() : Json(circle.Write());

        std::vector<CRankingUserHistory> best;
        for (const Json& row : house.Query("SELECT * " + among + "ORDER BY place LIMIT ?6",
                                           {type, view.list.part, view.list.group, country, friendsText, BestOfLastWeek}))
            best.push_back(HistoryOf(player, view, row, best.size() + 1));
        // Without a place of his own the record has no type, which tells his client so.
        CRankingUserHistory own;
        if (!mine.empty()) {
            const auto before = house.Query("SELECT COUNT(*) AS count " + among + "AND place <= ?6",
                                            {type, view.list.part, view.list.group, country, friendsText, mine[0]["place"]});
            own               = HistoryOf(player, view, mine[0], before.at(0)["count"].To<size_t>());
        }
        player.Tell(&GS2C::NotifyPlayerRankingHistoryAck, own, best);
    }
}

}  // namespace bowling
