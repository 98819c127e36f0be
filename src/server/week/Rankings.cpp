#include "server/week/Rankings.h"

#include "core/CommonDefine.h"
#include "net/web/WebCommon.h"
#include "server/rooms/Records.h"
#include "server/week/Challenges.h"

namespace bowling {

constexpr double LookEvery = 5;
constexpr int    MostRows  = 100;

const Rankings::List Rankings::BestScores{RankingType::Single, static_cast<int>(ESCORE_TYPE::BestScore)},
    Rankings::Cleared{RankingType::Single, static_cast<int>(ESCORE_TYPE::ClearStage)};

Rankings::Rankings(House& house, const Challenges& challenges) : Room(house), challenges(challenges) {
    Serve(stub.RequestRankingList, this, &Rankings::OnList);
    Serve(stub.RequestRankingReward, this, &Rankings::OnLastSeason);
    house.database.Prepare(
        "rankings", {"CREATE TABLE places (type INTEGER, part INTEGER, place INTEGER, pid INTEGER, level INTEGER, "
                     "wins INTEGER, score INTEGER, PRIMARY KEY (type, part, place)) WITHOUT ROWID",
                     "UPDATE places SET pid = pid - 510009999 WHERE pid > 1500000000"});  // other numbers for the house's people
}

// ---- who stands where ----------------------------------------------------------------------------------------------

Rankings::List Rankings::LeagueOf(const Player& player) {
    return {RankingType::League, RankManager::Instance()->LeagueOfLevel(player.Get(Value::Level))};
}

/// In the table of rewards the map's lists have each other's number.
CReward Rankings::RewardFor(List list, size_t place) {
    const int   set  = list == BestScores ? 2 : list == Cleared ? 1 : list.part;
    const auto* rows = RankManager::Instance()->GetRankReward(list.type, set);
    const auto  at   = static_cast<int64_t>(place);
    for (const RankingRewardInfo& row : rows ? std::span(*rows) : std::span<const RankingRewardInfo>())
        if (row.conditionValueMin <= at && at <= row.conditionValueMax)
            return {row.rewardType, row.rewardKey, static_cast<int32_t>(row.rewardValue)};
    return {};
}

/// Also while the next week waits for the last games of this one.
Regulars::Week Rankings::Week() const {
    const int64_t ends = challenges.Ends();
    return {challenges.Week(), TimeUtility::MondayAfter(ends - 1) - 7 * CommonDefine::DaytoSec, std::min(ends, UnixNow())};
}

const Rankings::Standings& Rankings::StandingsOf(List list) {
    const auto found = known.find(list);
    return found != known.end() ? found->second : known[list] = Count(list);
}

Rankings::Standings Rankings::Count(List list) const {
    const auto levelOf = [this](int pid) { return static_cast<int>(players.Look(pid, Value::Level)); };
    Standings  all;
    if (list.type == RankingType::League) {
        if (const auto league = RankManager::Instance()->GetMyLeagueInfo(list.part)) all = regulars.InLeague(*league, Week());
        for (const auto& [pid, chips] : players.Winners())
            if (const int level = levelOf(pid); RankManager::Instance()->LeagueOfLevel(level) == list.part)
                all.push_back({pid, level, static_cast<int>(players.Look(pid, Value::SeasonWins)), chips,
                               players.Look(pid, Value::SeasonTime)});
    } else {
        all = regulars.OnMap(Week());
        for (const Climb& climb : challenges.Climbs())
            all.push_back({climb.pid, levelOf(climb.pid), climb.cleared, climb.score, climb.time});
        if (list == Cleared)
            for (Entrant& who : all) who.score = who.wins;
    }
    const auto connected = players.Townspeople();
    std::erase_if(all, [&](const Entrant& who) { return connected.contains(who.pid); });
    std::ranges::sort(all, {}, [](const Entrant& who) { return std::tuple(-who.score, who.time, who.pid); });
    return all;
}

// ---- what players hear ---------------------------------------------------------------------------------------------

void Rankings::Tell(const Player& player) {
    for (const RankingType type : {RankingType::League, RankingType::Single}) TellSeason(player, type);
    told.erase(player.Pid());
    TellPlaces(player);
}

void Rankings::TellChanges(const Player& player) {
    known.clear();
    TellPlaces(player);
}

void Rankings::TellSeason(const Player& player, RankingType type) const {
    const Regulars::Week week = Week();
    player.Tell(&GS2C::NotifyRankingSeasonInfoAck,
                {.Type          = type,
                 .SeasonNumber  = week.number,
                 .StartDate     = TimeOf(week.begins),
                 .EndDate       = TimeOf(challenges.Ends()),
                 .timeSpan      = TimeSpan::FromSeconds(static_cast<double>(challenges.SecondsLeft())),
                 .RewardFreeSet = static_cast<int16_t>(RankManager::Instance()->GetRewardFreeSet(type))});
}

void Rankings::TellPlaces(const Player& player) {
    const auto lists = ListsOf(player);
    for (size_t i = 0; i < lists.size(); ++i) {
        const Standings& standings = StandingsOf(lists[i]);
        const auto       mine      = std::ranges::find(standings, player.Pid(), &Entrant::pid);
        const bool       isIn      = mine != standings.end();
        const size_t     place     = isIn ? static_cast<size_t>(mine - standings.begin()) + 1 : 0;
        const Told       now{lists[i], place, isIn ? mine->score : 0};
        Told&            before = told[player.Pid()][i];
        if (now == before) continue;
        if (before.list.part && before.list != lists[i]) TellSeason(player, lists[i].type);  // he has come into another league
        before = now;
        CRankingInfo info{.Type            = lists[i].type,
                          .State           = isIn ? RankingState::Started : RankingState::None,
                          .Score           = now.score,
                          .Ranking         = static_cast<int32_t>(place),
                          .RankingReward   = RewardFor(lists[i], place),
                          .i32MainLeagueID = LeagueOf(player).part};
        if (isIn) info.ClearTime = TimeOf(mine->time), info.TotalGame = info.TotalWin = mine->wins;
        player.Tell(&GS2C::NotifyPlayerRankingInfoAck, info,
                    static_cast<uint8_t>(lists[i].type == RankingType::Single ? lists[i].part : 0));
    }
}

/// The house's people climb at any time.
void Rankings::Move() {
    if (house.Now() < nextLook) return;
    nextLook = house.Now() + LookEvery;
    known.clear();
    house.Do([&] {
        for (const Player* player : players.In()) TellPlaces(*player);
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
    if (const Player* player = regulars.Describe(who.pid, row) ? nullptr : players.Find(who.pid)) {
        row.UserUID     = players.UIDFor(receiver, *player);
        row.Nick        = player->Name().empty() ? player->Alias() : player->Name();
        row.CountryCode = player->Country();
        row.FacebookUID = player->GetAccount().social;
        row.Exp         = static_cast<int32_t>(player->Get(Value::Exp));
    }
    return row;
}

/// One request brings both lists of the map.
void Rankings::OnList(Player& player, RankingType type, int32_t first, int32_t last) {
    const auto answer = [&](RankingListResultType result, const std::vector<CRankingUserData>& rows, int scoreType) {
        player.Tell(&GS2C::NotifyRankingList, type, result, rows, static_cast<uint8_t>(scoreType));
    };
    for (const List list : ListsOf(player)) {
        if (list.type != type) continue;
        const Standings&              standings = StandingsOf(list);
        std::vector<CRankingUserData> rows;
        for (size_t place = static_cast<size_t>(std::max(first, 1)); place <= standings.size(); ++place) {
            if (std::cmp_greater(place, last) || rows.size() == MostRows) break;
            rows.push_back(RowOf(player, standings[place - 1], place));
        }
        answer(rows.empty() ? RankingListResultType::ZeroRows : RankingListResultType::Successed, rows,
               type == RankingType::Single ? list.part : 0);
    }
    if (type != RankingType::League && type != RankingType::Single) answer(RankingListResultType::WillNotStarted, {}, 0);
}

// ---- the week's end ------------------------------------------------------------------------------------------------

void Rankings::CloseWeek() {
    constexpr size_t RowsKept = 50;  // of others than players
    known.clear();
    std::vector<List> lists = {BestScores, Cleared};
    for (const auto& [id, league] : RankManager::Instance()->GetMyLeagueInfoz()) lists.push_back({RankingType::League, id});

    house.Query("DELETE FROM places");
    for (const List list : lists) {
        const Standings standings = StandingsOf(list);
        for (size_t place = 1; place <= standings.size(); ++place) {
            const Entrant&   who = standings[place - 1];
            CRankingUserData row;
            Player*          player = regulars.Describe(who.pid, row) ? nullptr : players.Find(who.pid);
            if (player) player->Pay(RewardFor(list, place));
            if (player && list == Cleared) player->Pay(RewardFor({RankingType::Single}, 0));  // for taking part
            if (player || place <= RowsKept)
                house.Query("INSERT INTO places VALUES (?, ?, ?, ?, ?, ?, ?)",
                            {static_cast<int>(list.type), list.part, place, who.pid, who.level, who.wins, who.score});
        }
    }
    for (const auto& [pid, chips] : players.Winners())
        if (Player* player = players.Find(pid))
            for (const Value value : {Value::SeasonChips, Value::SeasonWins, Value::SeasonTime}) player->Set(value, 0);
    known.clear();
}

void Rankings::OnLastSeason(Player& player) {
    const auto historyOf = [&](const Json& row) {
        const List    list{RankingType(row["type"].To<int>()), row["part"].To<int>()};
        const size_t  place = row["place"].To<size_t>();
        const Entrant who{row["pid"].To<int>(), row["level"].To<int>(), row["wins"].To<int>(), row["score"].To<int64_t>()};
        const auto    about = RowOf(player, who, place);
        return CRankingUserHistory{.Type          = list.type,
                                   .SeasonNumber  = challenges.Week() - 1,
                                   .UserPID       = who.pid,
                                   .UserUID       = about.UserUID,
                                   .Ranking       = about.Ranking,
                                   .Score         = who.score,
                                   .RankingReward = RewardFor(list, place),
                                   .Recved        = 1,
                                   .i32LeagueID   = list.type == RankingType::League ? list.part : 0,
                                   .i16Level      = about.Level,
                                   .i32TotalGame  = who.wins,
                                   .i32TotalWin   = who.wins,
                                   .CountryCode   = about.CountryCode,
                                   .Nick          = about.Nick,
                                   .FacebookUID   = about.FacebookUID};
    };
    for (const RankingType type : {RankingType::League, RankingType::Single}) {
        const int        number = static_cast<int>(type);
        const Json::List mine =
            house.Query("SELECT * FROM places WHERE type = ? AND pid = ? ORDER BY part", {number, player.Pid()});
        const int                        usual = type == RankingType::League ? LeagueOf(player).part : BestScores.part;
        std::vector<CRankingUserHistory> best;
        for (const Json& row : house.Query("SELECT * FROM places WHERE type = ? AND part = ? ORDER BY place LIMIT 50",
                                           {number, mine.empty() ? usual : mine[0]["part"].To<int>()}))
            best.push_back(historyOf(row));
        // Without a place of his own the record has no type, which tells his client so.
        player.Tell(&GS2C::NotifyPlayerRankingHistoryAck, mine.empty() ? CRankingUserHistory() : historyOf(mine[0]), best);
    }
}

}  // namespace bowling
