// What a week's places earn, and how the week before was.
#include "core/CommonDefine.h"
#include "server/friends/Gifts.h"
#include "server/rooms/HousePeople.h"
#include "server/week/Challenges.h"
#include "server/week/Rankings.h"

namespace bowling {

constexpr size_t BestOfLastWeek = 50;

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

/// From now on players stand in the next week. This one's table is as it was at its end, and only shrinks.
void Rankings::CloseWeek() {
    while (isGiving) GivePrizes();  // those of the week before, if somebody ends one right after the other
    house.Query("DELETE FROM results");
    house.Query("INSERT INTO prizegiving VALUES (?, ?, ?, 0, 0, 0, ?, 0, 0, ?)",
                {week, challenges.Ends(), static_cast<int>(None.type), BeforeAll.score, challenges.Begins()});
    isGiving = true;
    Forget(week + 1);
    ReadSome();  // that there is nobody yet
}

/// Also the lists in which only the house's people stand have a last season.
std::optional<Rankings::List> Rankings::ListToCloseAfter(int closed, List list) const {
    std::set<List> lists = {BestScores, Cleared, Cups, Rush};
    for (const auto& [id, league] : RankManager::Instance()->GetMyLeagueInfoz()) lists.insert({RankingType::League, id, 1});
    if (const auto next = ListAfter(closed, list)) lists.insert(*next);
    const auto next = lists.upper_bound(list);
    return next == lists.end() ? std::optional<List>() : *next;
}

/// The next ones of a list get what is theirs, the first place first. That is stored together with how far it has come, so each
/// prize comes once, whoever dies.
void Rankings::GivePrizes() {
    constexpr size_t Some = 200;
    const auto       rows = house.Query("SELECT * FROM prizegiving");
    isGiving              = !rows.empty();
    if (!isGiving) return;
    const Json&   now    = rows[0];
    const int     closed = now["week"].To<int>();
    const auto    ends   = now["ends"].To<int64_t>();
    const List    list{RankingType(now["type"].To<int>()), now["part"].To<int>(), now["team"].To<int>()};
    const Entrant last{.pid = now["who"].To<int>(), .score = now["score"].To<int64_t>(), .time = now["time"].To<int64_t>()};
    auto          place = now["place"].To<size_t>();

    std::vector<Entrant> next   = PlayersAfter(closed, list, last, Some);
    const bool           isRest = next.size() < Some;
    const Entrant        end    = isRest ? Entrant() : next.back();
    for (const Entrant& person : PeopleAt(list, {closed, now["begins"].To<int64_t>(ends - 7 * CommonDefine::DaytoSec)}, ends))
        if (last.IsBefore(person) && (isRest || person.IsBefore(end))) next.push_back(person);
    std::ranges::sort(next, [](const Entrant& a, const Entrant& b) { return a.IsBefore(b); });
    for (const Entrant& who : next) Give(closed, list, who, ++place);

    const auto goOn = [&](List to, size_t after, const Entrant& who) {
        house.Query("UPDATE prizegiving SET type = ?, part = ?, team = ?, place = ?, score = ?, time = ?, who = ?",
                    {static_cast<int>(to.type), to.part, to.group, after, who.score, who.time, who.pid});
    };
    if (!isRest) return goOn(list, place, end);
    std::erase_if(people, [&](const auto& one) { return one.first.first == closed; });
    if (const auto following = ListToCloseAfter(closed, list)) return goOn(*following, 0, BeforeAll);
    house.Query("DELETE FROM prizegiving");
    isGiving = false;
}

/// For the last season's lists, and as a gift: whoever is richer shall know why.
void Rankings::Give(int closed, List list, const Entrant& who, size_t place) {
    const char*   text       = list == BestScores ? "RankPrize_BestScores"
                               : list == Cleared  ? "RankPrize_Cleared"
                               : list == Cups     ? "RankPrize_Cups"
                               : list == Rush     ? "RankPrize_Rush"
                                                  : "RankPrize_League";
    const CReward forPlaying = list == Cleared ? RewardIn(RankingType::Single, 0, 0) : CReward();
    if (list != Cleared)  // clients keep one list of the map
        house.Query("INSERT INTO results VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)",
                    {static_cast<int>(list.type), list.part, list.group, place, who.pid, who.level, who.wins, who.score,
                     TextOf(who.country)});
    if (HousePersonAt(who.pid)) return;
    if (const CReward prize = RewardFor(list.type, list, place); prize.Value) gifts.Give(who.pid, prize, text);
    if (forPlaying.Value) gifts.Give(who.pid, forPlaying, "RankPrize_TakingPart");
    if (list == Cleared)  // he may have won it in the week's last minute
        for (const CReward& gift : challenges.TakeLeftGifts(who.pid)) gifts.Give(who.pid, gift, "RankPrize_LeftOnMap");
    house.Query("DELETE FROM standings WHERE pid = ? AND week = ? AND type = ? AND part = ?",
                {who.pid, closed, static_cast<int>(list.type), list.part});
}

CRankingUserHistory Rankings::HistoryOf(const View& view, const CRankingUserData& about) const {
    return {.Type           = view.type,
            .SeasonNumber   = challenges.Week() - 1,
            .UserPID        = about.UserPID,
            .UserUID        = about.UserUID,
            .Ranking        = about.Ranking,
            .Score          = about.Score,
            .RankingReward  = RewardFor(view.type, view.list, static_cast<size_t>(about.Ranking)),
            .Recved         = 1,
            .i32LeagueID    = view.type == RankingType::League ? view.list.part : 0,
            .i32LeagueSubID = view.list.group,
            .i16Level       = about.Level,
            .i32TotalGame   = about.TotalGame,
            .i32TotalWin    = about.TotalWin,
            .CountryCode    = about.CountryCode,
            .Nick           = about.Nick,
            .FacebookUID    = about.FacebookUID};
}

static Entrant EntrantOf(const Json& row) {
    return {row["pid"].To<int>(), row["level"].To<int>(), row["wins"].To<int>(), row["score"].To<int64_t>()};
}

/// His own result, and the best of those among whom he was.
void Rankings::OnLastSeason(Player& player) {
    if (!isRead || isGiving) return AnswerLater(player, LastSeason, [this](Player& asker) { OnLastSeason(asker); });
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

        std::vector<Placed> whom;
        for (const Json& row : house.Query("SELECT * " + among + "ORDER BY place LIMIT ?6",
                                           {type, view.list.part, view.list.group, country, friendsText, BestOfLastWeek}))
            whom.emplace_back(EntrantOf(row), whom.size() + 1);
        std::vector<CRankingUserHistory> best;
        for (const auto& about : RowsOf(player, whom, false)) best.push_back(HistoryOf(view, about));
        // Without a place of his own the record has no type, which tells his client so.
        CRankingUserHistory own;
        if (!mine.empty()) {
            const auto before = house.Query("SELECT COUNT(*) AS count " + among + "AND place <= ?6",
                                            {type, view.list.part, view.list.group, country, friendsText, mine[0]["place"]});
            own = HistoryOf(view, RowsOf(player, {{EntrantOf(mine[0]), before.at(0)["count"].To<size_t>()}}, false)[0]);
        }
        player.Tell(&GS2C::NotifyPlayerRankingHistoryAck, own, best);
    }
}

}  // namespace bowling
