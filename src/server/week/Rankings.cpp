/*
 * Keeps the players' places of the week sorted in memory and in the table standings, and tells
 * clients about them. A won match, a climb or a run ends in Put, which writes both; after a start
 * or an undone step the memory is filled from the table in portions. The house's people are in
 * neither: their scores are worked out for the present moment and merged in when places are
 * counted. Questions that come too early wait until Work gets to them. Whatever moves somebody has
 * to note the step in changedIn, or OnUndone could not tell that the memory is wrong.
 */
#include "server/week/Rankings.h"

#include "core/CommonDefine.h"
#include "server/rooms/HousePeople.h"
#include "server/rooms/Records.h"
#include "server/week/Challenges.h"

namespace bowling {

constexpr double LookEvery      = 5;
constexpr size_t MostRows       = 100;
constexpr size_t PlayersInGroup = 20;  // thirty of the house's people come in addition

// Reading starts at None, so its type has to sort below that of every real list, or ListAfter
// would pass some over.
const Rankings::List Rankings::None{RankingType::None},
    Rankings::BestScores{RankingType::Single, static_cast<int>(ESCORE_TYPE::BestScore)},
    Rankings::Cleared{RankingType::Single, static_cast<int>(ESCORE_TYPE::ClearStage)}, Rankings::Cups{RankingType::Tournament},
    Rankings::Rush{RankingType::BowlingRush};

/// `standings` has everybody who has a place in a week. `prizegiving` tells how far its prizes have come, up to `who`: no pid,
/// for were he to withdraw, those behind him would get nothing.
Rankings::Rankings(House& house, const Challenges& challenges, Gifts& gifts) : Room(house), challenges(challenges), gifts(gifts) {
    Serve(stub.RequestRankingList, this, &Rankings::OnList);
    Serve(stub.RequestRankingReward, this, &Rankings::OnLastSeason);
    // The statements build on each other in this order, and a CREATE TABLE without IF NOT EXISTS
    // fails if it runs twice. So a change goes in as a further statement at the end, as the ALTER
    // TABLE of prizegiving does, not as an edit of an older one.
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
    // Copies from entrants, so it has to come after the statements above; the tables week, climbs,
    // holdings and accounts must be there, too. The join with parts 1 and 2 makes two rows of each
    // climber: climbs of 100, 200 and 150 points give a score of 450 in part 1 and of 3 in part 2,
    // with 3 wins in both.
    house.database.Prepare(
        "standings",
        {"CREATE TABLE standings (week INTEGER, type INTEGER, part INTEGER, team INTEGER, pid INTEGER, level INTEGER, "
         "wins INTEGER, score INTEGER, time INTEGER, country TEXT, PRIMARY KEY (pid, week, type, part)) WITHOUT ROWID",
         "INSERT INTO standings SELECT (SELECT number FROM week), type, part, team, pid, level, wins, score, time, country "
         "FROM entrants",
         "INSERT INTO standings SELECT (SELECT number FROM week), 0, part, 0, climbs.pid, "
         "(SELECT COALESCE(MAX(number), 1) FROM holdings WHERE pid = climbs.pid AND name = 'Level'), COUNT(*), "
         "IIF(part = 1, SUM(score), COUNT(*)), MAX(time), COALESCE(country, '') "
         "FROM climbs JOIN accounts ON accounts.pid = climbs.pid JOIN (SELECT 1 AS part UNION SELECT 2) GROUP BY climbs.pid, part",
         "DROP TABLE entrants", "CREATE INDEX placesIn ON standings (week, type, part, team, score DESC, time, pid)",
         "CREATE TABLE prizegiving (week INTEGER, ends INTEGER, type INTEGER, part INTEGER, team INTEGER, place INTEGER, "
         "score INTEGER, time INTEGER, who INTEGER)",
         "ALTER TABLE prizegiving ADD COLUMN begins INTEGER"});
    connected = players.Townspeople();
    // Forget sets where the reading starts, so it goes before ReadSome. What is left after that
    // first portion comes in later turns through Work.
    Forget(challenges.Week());
    ReadSome();
}

// ---- who is where --------------------------------------------------------------------------------------------------

/// Who moves somebody before all are read has to wait for them; who only asks gets his answer later.
void Rankings::ReadAll() {
    while (!isRead) ReadSome();
}
// A list that nobody is in yet gets an empty standing here.
Standing& Rankings::At(List list) {
    ReadAll();
    return standings[list];
}

// Drops the memory only; the table keeps its rows. With isRead false HasWork is true again, so the
// next turns read the week anew.
void Rankings::Forget(int nextWeek) {
    week     = nextWeek;
    isRead   = false;
    readList = None;
    readLast = BeforeAll;
    standings.clear();
    groups.clear();
}

/// The first place first, or each of thousands would have to be put in between.
void Rankings::ReadSome() {
    constexpr size_t Some = 500;
    // The rows may include some written in this very step, so reading counts as a change, too: if
    // the step is undone, OnUndone throws them away.
    changedIn             = house.Step();
    const auto players    = PlayersAfter(week, readList, readLast, Some);
    for (const Entrant& who : players) {
        standings[readList].Put(who);
        if (readList.type == RankingType::League) groups[who.pid] = readList;
    }
    // A full portion means that this list may have more. Of 1200 players come 500, 500 and 200,
    // and then the next list is chosen; of exactly 1000, the third call finds nobody and moves on.
    if (players.size() == Some) return void(readLast = players.back());
    const auto next = ListAfter(week, readList);
    isRead          = !next;
    readList        = next.value_or(None);
    readLast        = BeforeAll;
}

std::vector<Entrant> Rankings::PlayersAfter(int ofWeek, List list, const Entrant& last, size_t most) const {
    std::vector<Entrant> players;
    // Goes on right behind `last`: after score 300, time 50 and pid 7 come pid 8 with the same
    // score and time, then later times with 300, then lower scores. The test score <= ?5 does not
    // change the result, but lets the index placesIn be entered at that score, which the
    // expression -score cannot do.
    for (const Json& row :
         house.Query("SELECT * FROM standings WHERE week = ? AND type = ? AND part = ? AND team = ? "
                     "AND score <= ?5 AND (-score, time, pid) > (-?5, ?6, ?7) "
                     "ORDER BY score DESC, time, pid LIMIT ?8",
                     {ofWeek, static_cast<int>(list.type), list.part, list.group, last.score, last.time, last.pid, most}))
        players.push_back({row["pid"].To<int>(), row["level"].To<int>(), row["wins"].To<int>(), row["score"].To<int64_t>(),
                           row["time"].To<int64_t>(), CountryOf(row["country"].Text())});
    return players;
}

// Compares type, then part, then team, the same order in which List sorts. No row means that the
// week has been read to its end.
std::optional<Rankings::List> Rankings::ListAfter(int ofWeek, List list) const {
    const auto rows = house.Query(
        "SELECT type, part, team FROM standings WHERE week = ? AND (type, part, team) > (?, ?, ?) "
        "ORDER BY type, part, team LIMIT 1",
        {ofWeek, static_cast<int>(list.type), list.part, list.group});
    if (rows.empty()) return {};
    return List{RankingType(rows[0]["type"].To<int>()), rows[0]["part"].To<int>(), rows[0]["team"].To<int>()};
}

void Rankings::OnUndone() {
    isGiving = true;  // perhaps: the table knows
    // What this step has moved or read is still in memory but may no longer be in the table, so
    // everything is read again. A step that moved nobody costs nothing.
    if (changedIn == house.Step()) Forget(challenges.Week());
}

void Rankings::OnClimb(const Player& player) {
    // This is the whole climb of the week and not one more success, so Put replaces his entries
    // instead of adding to them. Both lists share wins and time; only the score differs.
    const Climb climb = challenges.ClimbOf(player.Pid());
    Entrant     who{player.Pid(),  static_cast<int>(player.Get(Value::Level)),
                climb.cleared, climb.score,
                climb.time,    CountryOf(player.Country())};
    Put(BestScores, who);
    who.score = climb.cleared;
    Put(Cleared, who);
    for (const View& view : ViewsOf(player))
        if (view.type == RankingType::Single) TellPlace(player, view);
}

void Rankings::OnRun(const Player& player, int64_t score) {
    const Entrant* before = At(Rush).Find(player.Pid());
    // Add sums up points, so only the improvement is added and the sum stays the best run. Runs of
    // 5000, 8000 and 7000 add 5000, 3000 and nothing: a score of 8000 with 2 wins. A run that is
    // no better leaves his time alone as well, which decides between equals.
    const int64_t  more   = score - (before ? before->score : 0);
    if (more <= 0) return;
    Add(player, Rush, more);
    TellPlace(player, {RankingType::BowlingRush, Rush});
}

int Rankings::ClearedBy(int pid) {
    if (!HousePersonAt(pid)) {
        // At would read all the rest at once, so until then the number comes from the climb
        // itself.
        if (!isRead) return challenges.ClimbOf(pid).cleared;
        const Entrant* who = At(Cleared).Find(pid);
        return who ? who->wins : 0;
    }
    const auto people = PeopleIn(Cleared);
    const auto person = std::ranges::find(people, pid, &Entrant::pid);
    return person == people.end() ? 0 : person->wins;
}

/// Each list has its own, who climb by the clock.
std::vector<Entrant> Rankings::PeopleIn(List list) {
    // Also while the next week waits for the last games of this one.
    return PeopleAt(list, {challenges.Week(), challenges.Begins()}, std::min(challenges.Ends(), UnixNow()));
}

std::vector<Entrant> Rankings::PeopleAt(List list, const Regulars::Week& ofWeek, int64_t time) {
    // Both lists of the map come from the same ways, so that somebody's points and cleared
    // challenges fit together. Regulars::At then puts the wins in place of the score for Cleared.
    const List source        = list == Cleared ? BestScores : list;
    // Ways are worked out once for a week and a list, then kept. The week's number in the key
    // keeps a new week from getting the old ones.
    const auto [ways, isNew] = people.try_emplace({ofWeek.number, source});
    if (isNew) {
        if (source == BestScores) ways->second = Regulars::OnMap(ofWeek);
        if (source == Cups) ways->second = Regulars::InCups(ofWeek);
        if (source == Rush) ways->second = Regulars::InRush(ofWeek);
        if (const auto league = RankManager::Instance()->GetMyLeagueInfo(source.part);
            league && source.type == RankingType::League)
            ways->second = Regulars::InLeague(*league, source.group, ofWeek);
    }
    auto here = Regulars::At(ways->second, time, list == Cleared);
    std::erase_if(here, [this](const Entrant& who) { return connected.contains(who.pid); });
    return here;
}

/// His first win gives him his group; until then he sees the one that is filling.
Rankings::List Rankings::LeagueOf(const Player& player) {
    // The reading fills groups. Before its end a player who has a group could look like one
    // without, and would be put into a second one.
    ReadAll();
    const int  league = RankManager::Instance()->LeagueOfLevel(player.Get(Value::Level));
    const auto known  = groups.find(player.Pid());
    // A known group counts only while his level still belongs to its league. After a rise from
    // league 2 to 3 he gets the filling group of league 3, which is how ChangeLeague learns where
    // he goes.
    return known != groups.end() && known->second.part == league ? known->second
                                                                 : List{RankingType::League, league, FillingGroup(league)};
}

int Rankings::FillingGroup(int league) {
    // Lists sort by type, league and group, so the one before this bound is the last group of the
    // league, if it has one. With 19 players in group 3 the answer is 3, with 20 it is 4. Earlier
    // groups are not looked at: a place that gets free in group 2 is not filled again.
    const auto next = standings.upper_bound({RankingType::League, league, std::numeric_limits<int>::max()});
    if (next == standings.begin()) return 1;
    const auto& [last, standing] = *std::prev(next);
    if (last.type != RankingType::League || last.part != league) return 1;
    return last.group + (standing.Count() >= PlayersInGroup);
}

void Rankings::Put(List list, const Entrant& who) {
    // Change notes the step before anything moves, so if the query fails and the step is undone,
    // the memory is read again. The table's key has the league but not the group, so a player has
    // one row in a league at most.
    Change(list).Put(who);
    if (list.type == RankingType::League) groups[who.pid] = list;
    house.Query("INSERT OR REPLACE INTO standings VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
                {week, static_cast<int>(list.type), list.part, list.group, who.pid, who.level, who.wins, who.score, who.time,
                 TextOf(who.country)});
}

void Rankings::OnChange(Player& player) {
    const int pid = player.Pid();
    if (player.HasWithdrawn()) {
        // The loop reaches only what is in memory, so everybody has to be read first. It goes
        // round Change, hence the step is noted by hand.
        ReadAll();
        changedIn = house.Step();
        for (auto& [list, standing] : standings) standing.Remove(pid);
        groups.erase(pid);
        return;
    }
    // The level goes before the chips: if both come at once, the chips count in the group of the
    // new league.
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
    // A copy, as Put changes the standing that `before` points into.
    Entrant        who    = before ? *before : Entrant{.pid = player.Pid()};
    who.level             = static_cast<int>(player.Get(Value::Level));
    who.country           = CountryOf(player.Country());
    // Among equal scores the earlier time is ahead, so who draws level later stands behind.
    who.time              = UnixNow();
    who.score += points;
    ++who.wins;
    Put(list, who);
}

/// What he has won goes with him.
void Rankings::ChangeLeague(const Player& player) {
    ReadAll();
    const auto known = groups.find(player.Pid());
    const List next  = LeagueOf(player);
    // Before his first win he has no group to leave; that win will find the right league by
    // itself.
    if (known == groups.end() || known->second == next) return;
    Standing& old = Change(known->second);
    // Copied before Remove takes away what Find points to. Score, wins and time stay as they are.
    Entrant   who = *old.Find(player.Pid());
    who.level     = static_cast<int>(player.Get(Value::Level));
    old.Remove(player.Pid());
    // The league is part of the table's key, so Put would not replace the old row but add a second
    // one, and the next reading would put him into both leagues.
    house.Query("DELETE FROM standings WHERE pid = ? AND week = ? AND type = ?", {who.pid, week, static_cast<int>(next.type)});
    Put(next, who);
}

// ---- what players hear ---------------------------------------------------------------------------------------------

constexpr RankingType Types[] = {RankingType::League, RankingType::Single,  RankingType::Tournament, RankingType::BowlingRush,
                                 RankingType::Global, RankingType::Country, RankingType::Friend};

std::vector<Rankings::View> Rankings::ViewsOf(const Player& player) {
    // The last three share the list BestScores under types of their own, which is what makes them
    // cut. Single stands twice, told apart by its score type.
    return {{RankingType::League, LeagueOf(player)}, {RankingType::Single, BestScores}, {RankingType::Single, Cleared},
            {RankingType::Tournament, Cups},         {RankingType::BowlingRush, Rush},  {RankingType::Global, BestScores},
            {RankingType::Country, BestScores},      {RankingType::Friend, BestScores}};
}

std::set<int> Rankings::CircleOf(const Player& player) const {
    const std::vector<int> friends = FriendsOf(player);
    std::set<int>          circle(friends.begin(), friends.end());
    // With himself in it the circle is never empty, so Walk can take an empty one as not worked
    // out yet. It is then kept in the view for further walks.
    circle.insert(player.Pid());
    return circle;
}

void Rankings::Walk(const Player& player, const View& view, const std::function<bool(const Entrant&, size_t)>& visit) {
    const CountryCode country = CountryOf(player.Country());
    size_t            place   = 0;
    if (view.type == RankingType::Friend && view.circle.empty()) view.circle = CircleOf(player);
    At(view.list).Walk(PeopleIn(view.list), [&](const Entrant& who) {
        // Returning true goes on without counting, so places run 1, 2, 3 among those let through.
        // If the first three come from countries A, B and A, the third has place 2 in the ranking
        // of A.
        if (view.type == RankingType::Country && who.country != country) return true;
        if (view.type == RankingType::Friend && !view.circle.contains(who.pid)) return true;
        return visit(who, ++place);
    });
}

void Rankings::Tell(const Player& player) {
    for (const RankingType type : Types) TellSeason(player, type);
    // With nothing noted as heard, TellPlace sends all his places again, which a client that has
    // just signed in needs.
    told.erase(player.Pid());
    TellPlaces(player);
}

void Rankings::TellPlaces(const Player& player) {
    // ViewsOf would otherwise finish the whole reading within this turn.
    if (!isRead) return AnswerLater(player, Places, [this](const Player& asker) { TellPlaces(asker); });
    for (const View& view : ViewsOf(player)) TellPlace(player, view);
}

void Rankings::TellSeason(const Player& player, RankingType type) const {
    player.Tell(&GS2C::NotifyRankingSeasonInfoAck,
                {.Type          = type,
                 .SeasonNumber  = challenges.Week(),
                 .StartDate     = TimeOf(challenges.Begins()),
                 .EndDate       = TimeOf(challenges.Ends()),
                 .timeSpan      = TimeSpan::FromSeconds(static_cast<double>(challenges.SecondsLeft())),
                 .RewardFreeSet = static_cast<int16_t>(RankManager::Instance()->GetRewardFreeSet(type))});
}

/// Only if it is another one than he has heard.
void Rankings::TellPlace(const Player& player, const View& view) {
    const Entrant* mine  = At(view.list).Find(player.Pid());
    size_t         place = 0;
    if (mine && !view.IsCut()) place = At(view.list).PlaceOf(player.Pid(), PeopleIn(view.list));
    // A place in a cut ranking has to be counted from the top. The walk ends at himself and leaves
    // his place in `place`; without an entry it stays 0.
    if (mine && view.IsCut())
        Walk(player, view, [&](const Entrant& who, size_t here) { return place = here, who.pid != player.Pid(); });
    const Told now{view.list, place, mine ? mine->score : 0};
    // A new Told has league 0 and group 0, which no view has, so the first time even a place of 0
    // is sent.
    Told&      before = told[player.Pid()][{view.type, view.ScoreType()}];
    if (now == before) return;
    // Has to be taken before `before` is overwritten. A part of 0 means that no league was told
    // yet; another group of the same league does not bring the season again.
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
    if (HasWork()) Work();
    // Looking calls ViewsOf, which would force the rest of the reading into one turn, so it waits
    // until Work is through with that.
    if (house.Now() < nextLook || !isRead) return;
    connected = players.Townspeople();
    house.Do([&] {
        // Each pass moves on by 5 / 25 = 0.2 and takes the players whose pid leaves `part` when
        // divided by 25. After a halt of 60 it starts only 5 back, so about one round is caught up
        // and not 300 passes.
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

/// What takes long with thousands of players, a little at a turn.
void Rankings::Work() {
    constexpr double AfterFailure = 5;
    if (house.Now() < nextWork) return;
    const bool isDone = house.Do([this] {
        // Reading comes first, then prizes, then answers. In the last branch `waiting` cannot be
        // empty, for HasWork has no other reason left to be true; AnswerOne relies on that.
        for (const ShareOfTurn share; HasWork() && !share.IsOver();) !isRead ? ReadSome() : isGiving ? GivePrizes() : AnswerOne();
    });
    // Work that has failed would probably fail again at once, so it rests for a while; 0 lets it
    // go on in the next turn.
    nextWork          = isDone ? 0 : house.Now() + AfterFailure;
}

void Rankings::AnswerLater(const Player& player, int what, std::function<void(Player&)> answer) {
    // The same question replaces the earlier one: who asks for places 1 to 10 and then 11 to 20 of
    // a ranking is answered only the second.
    waiting[{player.Pid(), what}] = std::move(answer);
}

void Rankings::AnswerOne() {
    // Taken out before it is answered, so that an answer that fails is not tried forever. If the
    // player is no longer in, it is dropped.
    const auto next = waiting.extract(waiting.begin());
    if (Player* player = players.InWith(next.key().first)) next.mapped()(*player);
}

/// The storage is asked once for the whole list, or everybody else would have to wait. A league shows of somebody all his games
/// against others.
std::vector<CRankingUserData> Rankings::RowsOf(const Player& receiver, const std::vector<Placed>& whom, bool isLeague) const {
    static const std::string select = [] {
        const auto held = [](Value value, const std::string& which) {
            return ", (SELECT SUM(number) FROM holdings WHERE pid = who.value AND name = '" + NameOf(value) + "' AND " + which +
                   ") AS " + NameOf(value);
        };
        // ?2 is isLeague: outside leagues it is false, so no game is summed up. In a league every
        // mode counts except the weekly challenge.
        const std::string games = "?2 AND id <> " + std::to_string(static_cast<int>(eGameMode::WeeklyChallenge));
        // The LEFT JOIN keeps a row for each pid without an account, too, and who.key keeps the
        // order asked for. The loop below matches rows to players by index alone, so both are
        // needed.
        return "SELECT pid, name, country, social" + held(Value::Exp, "id = 0") + held(Value::BestWinStreak, "id = 0") +
               held(Value::Played, games) + held(Value::Won, games) +
               " FROM json_each(?1) AS who LEFT JOIN accounts ON pid = who.value ORDER BY who.key";
    }();
    Json pids{Json::List()};
    for (const auto& [who, place] : whom) pids.Add(who.pid);
    const Json::List              accounts = house.Query(select, {pids.Write(), isLeague});
    std::vector<CRankingUserData> rows;
    for (const auto& [who, place] : whom) {
        // Read before emplace_back, while rows.size() is still the index of this one.
        const Json&       found = accounts.at(rows.size());
        CRankingUserData& row   = rows.emplace_back(CRankingUserData{.UserPID   = who.pid,
                                                                     .Ranking   = static_cast<int32_t>(place),
                                                                     .Score     = who.score,
                                                                     .TotalGame = who.wins,
                                                                     .TotalWin  = who.wins,
                                                                     .Level     = static_cast<int16_t>(who.level)});
        if (who.time) row.ClearTime = TimeOf(who.time);
        if (isLeague) row.Tier = 1;  // the highest: clients show the places of that one alone
        if (const HousePerson* person = HousePersonAt(who.pid)) {
            row.UserUID     = {person->Alias()};
            row.Nick        = person->name;
            row.CountryCode = person->country;
            row.FacebookUID = std::to_string(person->id);
            row.Exp         = person->ExpAt(who.level);
            if (!isLeague) continue;
            row.TotalGame    = person->GamesAt(who.level);
            row.TotalWin     = person->WonAt(who.level);
            row.TopWinStreak = person->BestWinStreak();
            continue;
        }
        if (isLeague) row.TotalGame = found["Played"].To<int>(), row.TotalWin = found["Won"].To<int>();
        if (found["pid"].IsNull()) continue;  // he has withdrawn
        row.UserUID      = Players::UIDFor(receiver, who.pid);
        row.Nick         = Account{.pid = who.pid, .name = found["name"].Text()}.ShownName();
        row.CountryCode  = found["country"].Text();
        row.FacebookUID  = found["social"].Text();
        row.Exp          = found["Exp"].To<int32_t>();
        row.TopWinStreak = found["BestWinStreak"].To<int32_t>();
    }
    return rows;
}

/// One request brings both lists of the map. His own place comes first, as it is now.
void Rankings::OnList(Player& player, RankingType type, int32_t first, int32_t last) {
    if (!isRead)
        return AnswerLater(player, static_cast<int>(type), [=, this](Player& asker) { OnList(asker, type, first, last); });
    bool isKnown = false;
    for (const View& view : ViewsOf(player)) {
        if (view.type != type) continue;
        isKnown = true;
        TellPlace(player, view);
        std::vector<Placed> whom;
        Walk(player, view, [&](const Entrant& who, size_t place) {
            // A place is unsigned and the bounds are signed, so a plain comparison would turn -1
            // into a huge number; here a `last` of -1 ends the walk at once with no rows. Asking
            // for 11 to 20 passes over ten, keeps ten and stops at the 21st.
            if (std::cmp_greater(place, last) || whom.size() == MostRows) return false;
            if (std::cmp_greater_equal(place, first)) whom.emplace_back(who, place);
            return true;
        });
        const auto rows = RowsOf(player, whom, type == RankingType::League);
        player.Tell(&GS2C::NotifyRankingList, type,
                    rows.empty() ? RankingListResultType::ZeroRows : RankingListResultType::Successed, rows, view.ScoreType());
    }
    // A type that no view has still gets an answer, so the client does not wait for one.
    if (!isKnown) player.Tell(&GS2C::NotifyRankingList, type, RankingListResultType::WillNotStarted, {}, 0);
}

}  // namespace bowling
