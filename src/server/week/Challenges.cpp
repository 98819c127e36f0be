/*
 * Keeps one week of challenges running: its map, what each player has cleared, the gifts for it
 * and the change to the next week. The week's number is turned into a map, and the matches ask
 * here before a game and report after it. A game that is won becomes a row in climbs, and those
 * rows decide which challenge comes next and which gifts wait. Turns of Move drive the clock. When
 * a week ends, one step changes the database, then the map and clock in memory follow, and players
 * hear of it in small groups.
 */
#include "server/week/Challenges.h"

#include "core/ShardConfigInfo.h"
#include "engine/log/Log.h"
#include "modes/challenge/WeeklyChallengeReward.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "net/web/WebCommon.h"

#include <random>

namespace bowling {

using CommonDefine::StageType;
using enum COMMON_ERROR_CODE;

constexpr int    FirstSteps    = -1;      // the challenge for learning, which is on no map
constexpr int    FreeFrames    = 2;       // of each game, before the obstacles
constexpr double LongestChange = 5 * 60;  // between two weeks

Challenges::Challenges(House& house, Matches& matches) : Room(house), matches(matches), clock(house, LongestChange) {
    Serve(stub.WeeklyChallengeRewardReq, this, &Challenges::OnGift);
    matches.OnJoinSingle = [this](Player& player, LaneGame& game) { return OnJoin(player, game); };
    matches.OnSingleEnd  = [this](Player& player, const LaneGame& game, const Bowler& bowler, bool isPlayedToTheEnd) {
        OnGameEnd(player, game, bowler, isPlayedToTheEnd);
    };

    house.database.Prepare("week", {"CREATE TABLE week (number INTEGER, ends INTEGER)",
                                    "CREATE TABLE climbs (pid INTEGER, challenge INTEGER, score INTEGER, time INTEGER, "
                                    "isTaken INTEGER, PRIMARY KEY (pid, challenge)) WITHOUT ROWID",
                                    "CREATE TABLE leftGifts (pid INTEGER, challenge INTEGER, PRIMARY KEY (pid, challenge)) "
                                    "WITHOUT ROWID",
                                    "ALTER TABLE week ADD COLUMN begins INTEGER"});
    house.Do([&] {
        const int64_t monday = TimeUtility::MondayAfter(UnixNow());
        // The columns stand in the order number, ends, begins, because begins was added last. A
        // new table gets week 1 with begins at 0; a stored week survives a restart.
        house.Query("INSERT INTO week SELECT 1, ?, 0 WHERE NOT EXISTS (SELECT * FROM week)", {monday});
        house.Query("UPDATE week SET ends = ? WHERE ends > ?", {monday, monday});  // it began when the machine's clock was ahead
        const Json::List rows = house.Query("SELECT * FROM week");
        Open(rows.at(0)["number"].To<int>(), rows.at(0)["begins"].To<int64_t>(), rows.at(0)["ends"].To<int64_t>());
    });
}

/// The week's number alone decides what its map is like. Challenge n brings the obstacles up to n, and its own at the end.
void Challenges::Open(int number, int64_t start, int64_t end) {
    week = number;
    clock.Open(start, end);
    map.clear();
    // The standard fixes what mt19937 yields for a seed, so a restart draws the same map again.
    // One draw more or less, or in another order, would change the map in the middle of a week.
    std::mt19937 chance(static_cast<unsigned>(week));
    // A count of 0 gives 0 and uses up no number; otherwise the remainder would divide by zero.
    const auto   draw   = [&chance](size_t count) { return count ? chance() % count : 0; };
    const auto   stages = StageInfoManager::Instance()->GetStageInfos(StageType::WeeklyChallenge);
    // The map stays empty then, and OnJoin refuses every challenge but the first steps.
    if (stages.empty()) return;
    size_t stage = draw(stages.size());
    for (int id = 1; id <= ShardConfigInfo::Instance()->ChallengeTotalCount(); ++id) {
        // With 5 stages and stage 3 before, the step is 1 to 4 and leads to 4, 0, 1 or 2, but not
        // to 3. A single stage has to repeat.
        stage = (stage + 1 + draw(stages.size() - 1)) % stages.size();  // another one than before
        CNetWeeklyChallenge& challenge =
            map.emplace_back(CNetWeeklyChallenge{.i32ChallengeID = id, .i32StageID = stages[stage]->id});
        const int frames = stages[stage]->maxFrame;
        for (int frame = 1; frame <= frames; ++frame) {
            // Challenge 4 on 10 frames: frames 1 and 2 get 0, frames 3 to 9 each get one of 1 to
            // 4, and frame 10 gets 4.
            const int preset = frame <= FreeFrames ? 0
                               : frame == frames   ? id
                                                   : 1 + static_cast<int>(draw(static_cast<size_t>(id)));
            challenge.DicStageTSPresetID.Add(static_cast<uint8_t>(frame), preset);
        }
    }
}

// ---- what players hear ---------------------------------------------------------------------------------------------

void Challenges::OnSignIn(Player& player) {
    TellMap(player);
    if (clock.IsClosing()) player.Tell(&GS2C::NotifyWeeklyChallengeJoinWait);
}

/// The client adds to what it knows: without the empty progress it would keep that of another account, or of another week.
void Challenges::TellMap(const Player& player) {
    player.Tell(&GS2C::NotifyWeeklyChallengeInfo, SecondsLeft(), map);
    player.Tell(&GS2C::NotifyWeeklyChallengeState, {});
    TellProgress(player);
    player.Tell(&GS2C::NotifyWeeklyChallengeFriendState, {});
}

void Challenges::TellProgress(const Player& player) {
    std::vector<CNetWeeklyChallengeState> cleared;
    for (const Json& row : house.Query("SELECT * FROM climbs WHERE pid = ? ORDER BY challenge", {player.Pid()}))
        cleared.push_back({row["challenge"].To<int>(), true, row["score"].To<int>(), row["isTaken"].To<int>() != 0});
    // Having cleared nothing needs no message here, as TellMap has already sent the empty list.
    if (!cleared.empty()) player.Tell(&GS2C::NotifyWeeklyChallengeState, cleared);
}

// Without GROUP BY the query yields one row even for somebody who has cleared nothing, so there is
// a first row to read.
Climb Challenges::ClimbOf(int pid) const {
    const Json row =
        house.Query("SELECT COUNT(*) AS cleared, SUM(score) AS score, MAX(time) AS time FROM climbs WHERE pid = ?", {pid})[0];
    return {row["cleared"].To<int>(), row["score"].To<int64_t>(), row["time"].To<int64_t>()};
}

// ---- games and gifts -----------------------------------------------------------------------------------------------

COMMON_ERROR_CODE Challenges::OnJoin(Player& player, LaneGame& game) {
    // This comes before the look at the clock and the map, so learning is possible while a week
    // closes.
    if (game.challengeID == FirstSteps) {
        game.hearts = 0;
        return game.stage->stageType == StageType::Single ? ERROR_SUCCESS : ERROR_JOIN_LANE_UNKNOWN_ERROR;
    }
    const auto   rows    = house.Query("SELECT COUNT(*) AS cleared FROM climbs WHERE pid = ?", {player.Pid()});
    // Challenges are cleared in order, so the count is also the index of the next one: after 3
    // cleared ones it is map[3], whose ID is 4. Whoever has cleared all has none left to join.
    const size_t current = rows.at(0)["cleared"].To<size_t>();
    if (clock.IsClosing() || current >= map.size()) return ERROR_JOIN_LANE_LOCKED_STAGE;
    const CNetWeeklyChallenge& challenge = map[current];
    // The same ID can lie on another stage in another week, so a client that still shows an old
    // map is refused by the stage.
    if (challenge.i32ChallengeID != game.challengeID || challenge.i32StageID != game.stage->id)
        return ERROR_JOIN_LANE_LOCKED_STAGE;
    game.layouts = challenge.DicStageTSPresetID;
    return ERROR_SUCCESS;
}

void Challenges::OnGameEnd(Player& player, const LaneGame& game, const Bowler& bowler, bool isPlayedToTheEnd) {
    if (!isPlayedToTheEnd) return;
    if (game.challengeID == FirstSteps) {
        if (player.Get(Value::FirstChallenge)) return;
        player.Set(Value::FirstChallenge, 1);
        return player.Add(Value::Chips, ShardConfigInfo::Instance()->TutorialChallengeRewardCnt());
    }
    if (bowler.Score() < WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(game.challengeID)) return;
    // The key allows one row for each player and challenge, which fits OnJoin letting nobody back
    // to a cleared one. The last 0 means that the gift still waits.
    house.Query("INSERT INTO climbs VALUES (?, ?, ?, ?, 0)", {player.Pid(), game.challengeID, bowler.Score(), UnixNow()});
    TellProgress(player);
    OnClimb(player);
}

/// What the map shows beside it: to him, or to most players.
static std::optional<CReward> GiftOf(int challenge, const Player* player) {
    const bool  isByScore = !player || player->Sees(EABTEST_TYPE::NewWeeklyChallengeTwo);
    const auto* gifts     = WeeklyChallengeReward::Instance()->GetWeeklyRewardInfo(challenge, isByScore);
    if (!gifts) return {};
    const WeeklyRewardInfo& gift = gifts->front();
    return CReward{gift.eRewardType, gift.nRewardItemID, gift.nRewardValue};
}

/// Once for each challenge.
void Challenges::OnGift(Player& player, int32_t challenge) {
    const auto gift = GiftOf(challenge, &player);
    const auto waiting =
        house.Query("SELECT 1 FROM climbs WHERE pid = ? AND challenge = ? AND isTaken = 0", {player.Pid(), challenge});
    // A challenge not cleared, a gift already taken and one missing from the table all get the
    // same empty answer.
    if (waiting.empty() || !gift) return player.Tell(&GS2C::NotifyWeeklyChallengeReward, {});
    house.Query("UPDATE climbs SET isTaken = 1 WHERE pid = ? AND challenge = ?", {player.Pid(), challenge});
    player.Tell(&GS2C::NotifyWeeklyChallengeReward, {player.Pay(*gift)});
}

std::vector<CReward> Challenges::TakeLeftGifts(int pid) const {
    std::vector<CReward> gifts;
    const Player* const  player = players.InWith(pid);  // nobody is loaded for it
    for (const Json& row : house.Query("SELECT challenge FROM leftGifts WHERE pid = ? ORDER BY challenge", {pid}))
        if (const auto gift = GiftOf(row["challenge"].To<int>(), player); gift && gift->Type != RewardType::None)
            gifts.push_back(*gift);
    // Rows that yielded no gift go too. The caller has to hand over what is returned in the same
    // step, as a second call finds nothing.
    house.Query("DELETE FROM leftGifts WHERE pid = ?", {pid});
    return gifts;
}

// ---- from week to week ---------------------------------------------------------------------------------------------

void Challenges::EndWeek() {
    // The clock goes first, because its new end is what gets stored. The change itself is left to
    // Move.
    clock.EndNow();
    house.Query("UPDATE week SET ends = ?", {clock.Ends()});  // also if the server does not live to see the next one
}

void Challenges::Move() {
    if (!untold.empty()) TellSome();
    const auto event = clock.Move(IsPlayed());
    if (event == SeasonClock::Event::Ends) return CloseWeek();
    if (event == SeasonClock::Event::Closes)
        house.Do([&] {
            for (const Player* player : players.In()) player->Tell(&GS2C::NotifyWeeklyChallengeJoinWait);
        });
}

void Challenges::CloseWeek() {
    const int     next  = week + 1;
    // The new week starts where the old one ended, but ends on the Monday after now. If several
    // Mondays were missed, the number still rises by one only.
    const int64_t start = clock.Ends(), monday = TimeUtility::MondayAfter(UnixNow());
    const bool    isDone = house.Do([&] {
        // Games of the old week have to be gone before climbs is emptied, or a late result would
        // count for the new one.
        for (const int pid : matches.PlayersOf(eGameMode::WeeklyChallenge)) SendHome(pid);
        // Climbs, number and clock still belong to the old week here, so listeners can read
        // ClimbOf, Begins and Ends.
        OnWeekEnd();
        // Copied before climbs is emptied. A gift left for the same challenge in an earlier week
        // shares its row with this one.
        house.Query("INSERT OR REPLACE INTO leftGifts SELECT pid, challenge FROM climbs WHERE isTaken = 0");
        house.Query("DELETE FROM climbs");
        house.Query("UPDATE week SET number = ?, begins = ?, ends = ?", {next, start, monday});
    });
    // Nothing in memory has moved yet, so after a failure the old week simply stays until the next
    // try.
    if (!isDone) return clock.TryLater();
    Open(next, start, monday);
    engine::LogInfo("week ", week, " of the challenges begins");
    // Pids and not pointers: somebody may leave before his turn, and TellSome then passes over
    // him.
    for (const Player* player : players.In()) untold.push_back(player->Pid());
    TellSome();
}

/// A few at a turn: with thousands of them everybody who plays would have to wait.
void Challenges::TellSome() {
    constexpr size_t ATurn = 10;
    house.Do([&] {
        // 25 players take three turns, of 10, 10 and 5. Those who have left use up a place as
        // well.
        for (size_t i = 0; i < ATurn && !untold.empty(); ++i, untold.pop_back())
            if (Player* player = players.InWith(untold.back())) TellMap(*player), OnNextWeek(*player);
    });
}

/// Who still plays when the others have waited long enough gets his heart back. The first steps belong to no week.
void Challenges::SendHome(int pid) {
    Player*         player = players.Find(pid);
    const LaneGame& game   = matches.LaneOf(pid)->Game();
    if (!player || game.challengeID == FirstSteps) return;
    // Copied before Leave, since the game it is read from may not outlast that call.
    const int hearts = game.hearts;
    matches.Leave(*player);
    player->Add(Value::Hearts, hearts);
}

}  // namespace bowling
