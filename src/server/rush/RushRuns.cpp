#include "server/rush/RushRuns.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "minigames/rush/RushCourse.h"
#include "net/web/WebCommon.h"
#include "server/rooms/Records.h"

namespace bowling {

using enum COMMON_ERROR_CODE;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }
static int                    IdOf(EMINI_GAME_COST_TYPE cost) { return static_cast<int>(cost); }

/// What a run has cost is kept until it has ended: a killed server gives it back.
RushRuns::RushRuns(House& house) : Room(house) {
    Serve(stub.RequestBowlingRushGameInfoReq, this, &RushRuns::OnInfo);
    Serve(stub.JoinBowlingRushGameReq, this, &RushRuns::OnJoin);
    Serve(stub.ContinueBowlingRushGameReq, this, &RushRuns::OnContinue);
    Serve(stub.EndBowlingRushGameReq, this, &RushRuns::OnEnd);
    house.database.Prepare(
        "rush", {"CREATE TABLE rushRuns (pid INTEGER PRIMARY KEY, chance INTEGER, chips INTEGER, cash INTEGER)",
                 "CREATE TABLE rushBests (pid INTEGER PRIMARY KEY, score INTEGER, time INTEGER)", "DROP TABLE rushBests"});
    house.Do([&] { GiveBack(); });
}

// ---- chances -------------------------------------------------------------------------------------------------------

/// New ones come a period after the last ones were due, whenever somebody looks: so the player's own game, which counts from the
/// moment in which it gave them, is never ahead of this.
void RushRuns::Refill(Player& player) const {
    constexpr int64_t Early  = 5;  // clocks differ
    const int64_t     period = std::max(Config().BowlingRush_freechance_period(), 1) * int64_t{60}, now = UnixNow();
    int64_t           due = player.Get(Value::RushRefill);
    if (due > now + Early) {
        if (due > now + period) player.Set(Value::RushRefill, now + period);
        return;
    }
    due = due ? due + ((now + Early - due) / period + 1) * period : now + period;
    player.Set(Value::RushRefill, std::min(due, now + period));
    player.Set(Value::RushChance, IdOf(Cost::Chip), Config().BowlingRush_freechance_amount());
    player.Set(Value::RushChance, IdOf(Cost::ViewAD), Config().BowlingRush_adentry_amount());
}

void RushRuns::OnInfo(Player& player) {
    Refill(player);
    player.Tell(&GS2C::RequestBowlingRushGameInfoAck, true, TimeOf(player.Get(Value::RushRefill)),
                static_cast<int16_t>(player.Get(Value::RushChance, IdOf(Cost::Chip))),
                static_cast<int16_t>(player.Get(Value::RushChance, IdOf(Cost::ViewAD))));
}

// ---- a run ---------------------------------------------------------------------------------------------------------

/// The player's game takes fee and chance off itself, so it is not told of them.
COMMON_ERROR_CODE RushRuns::Pay(Player& player, Cost cost) {
    const int  chips = cost == Cost::Chip ? Config().BwolingRush_entryfee_amount() : 0;
    const int  cash  = cost == Cost::Cash ? Config().BowlingRush_ntryfee_amount() : 0;
    const auto left  = [&](Cost kind) { return player.Get(Value::RushChance, IdOf(kind)); };
    if (player.Get(Value::Level) < Config().BowlingRushOpenLevel()) return ERROR_BOWLING_RUSH_UNKNOWN;
    switch (cost) {
        case Cost::Chip:
            if (left(cost) <= 0) return ERROR_BOWLING_RUSH_NOT_ENOUGH_REMAIN_PLAY_CNT;
            break;
        case Cost::ViewAD:
            if (left(cost) <= 0) return ERROR_BOWLING_RUSH_NOT_ENOUGH_REMAIN_VIEW_AD_CNT;
            if (!house.HasSeenVideo(player)) return ERROR_BOWLING_RUSH_UNKNOWN;
            break;
        case Cost::Cash:
            if (left(Cost::Chip) > 0) return ERROR_BOWLING_RUSH_CAN_PLAY_FREE_CHANCE;
            break;
        default: return ERROR_BOWLING_RUSH_UNKNOWN;
    }
    if (player.Get(Value::Chips) < chips || player.Get(Value::Cash) < cash) return ERROR_BOWLING_RUSH_NOT_ENOUGH_ENTRY_FEE;
    player.Add(Value::Chips, 0, -chips, Player::Told::Quietly);
    player.Add(Value::Cash, 0, -cash, Player::Told::Quietly);
    if (cost != Cost::Cash) player.Add(Value::RushChance, IdOf(cost), -1);
    house.Query("INSERT INTO rushRuns VALUES (?, ?, ?, ?)", {player.Pid(), cost == Cost::Cash ? 0 : IdOf(cost), chips, cash});
    return ERROR_SUCCESS;
}

/// Whoever soon asks again has not got the first answer: that run is taken back. Later he may have run it, and not liked how it
/// went.
void RushRuns::OnJoin(Player& player, uint8_t costType) {
    constexpr double LatestAnswer = 30;  // real seconds: then his game has given up the line
    if (const auto run = runs.find(player.Pid()); run != runs.end()) {
        const bool isSoon = house.Now() - run->second.began <= LatestAnswer * house.pace;
        if (isSoon && !run->second.isContinued) GiveBack(player.Pid());
        Close(player.Pid());
    }
    Refill(player);
    const COMMON_ERROR_CODE answer = Pay(player, Cost(costType));
    if (answer == ERROR_SUCCESS) runs[player.Pid()] = {house.Now()};
    player.Tell(&GS2C::JoinBowlingRushGameAck, static_cast<int32_t>(answer));
}

void RushRuns::OnContinue(Player& player) {
    const int  price  = Config().BowlingRush_continue_currency_amount();
    const auto answer = [&] {
        const auto run = runs.find(player.Pid());
        if (run == runs.end() || run->second.isContinued) return ERROR_BOWLING_RUSH_NOT_PLAYING_GAME;
        if (!player.Spend(Value::Cash, price)) return ERROR_BOWLING_RUSH_NOT_ENOUGH_ENTRY_FEE;
        run->second.isContinued = true;
        house.Query("UPDATE rushRuns SET cash = cash + ? WHERE pid = ?", {price, player.Pid()});
        return ERROR_SUCCESS;
    }();
    player.Tell(&GS2C::ContinueBowlingRushGameAck, static_cast<int32_t>(answer));
}

void RushRuns::OnEnd(Player& player, int32_t, int32_t chips, int32_t distance, int32_t pins, int32_t) {
    const auto run = runs.find(player.Pid());
    if (run == runs.end())
        return player.Tell(&GS2C::EndBowlingRushGameAck, static_cast<int32_t>(ERROR_BOWLING_RUSH_NOT_PLAYING_GAME), 0, 0);
    const auto most = RushScore::Most(house.Now() - run->second.began, std::max(distance, 0));
    pins            = std::clamp(pins, 0, most.pins);
    chips           = std::clamp(chips, 0, most.chips * Config().BowlingRush_object_chip());
    const int score = RushScore::OfDistance(most.distance) + pins * Config().BowlingRush_object_score();
    Close(player.Pid());

    if (chips) player.Add(Value::Chips, chips);
    if (score) OnRun(player, score);
    player.Tell(&GS2C::EndBowlingRushGameAck, static_cast<int32_t>(ERROR_SUCCESS), score, chips);
}

/// He has no run yet: what stands there was left by one whose end could not be stored.
void RushRuns::OnSignIn(Player& player) {
    GiveBack(player.Pid());
    for (const Value value : {Value::Chips, Value::Cash})
        if (player.Gain(value)) player.Show(value);
}

/// Nothing goes back, or one would begin again until it suits.
void RushRuns::OnSignOut(Player& player) { Close(player.Pid()); }

void RushRuns::Close(int pid) {
    runs.erase(pid);
    house.Query("DELETE FROM rushRuns WHERE pid = ?", {pid});
}

/// Of that player, or of all.
void RushRuns::GiveBack(const Json& pid) {
    for (const Json& row : house.Query("SELECT * FROM rushRuns WHERE pid = ?1 OR ?1 IS NULL", {pid})) {
        Player* player = players.Find(row["pid"].To<int>());
        if (!player) continue;
        player->Add(Value::Chips, 0, row["chips"].To<int64_t>(), Player::Told::Quietly);
        player->Add(Value::Cash, 0, row["cash"].To<int64_t>(), Player::Told::Quietly);
        if (const int chance = row["chance"].To<int>()) player->Add(Value::RushChance, chance, 1);
    }
    house.Query("DELETE FROM rushRuns WHERE pid = ?1 OR ?1 IS NULL", {pid});
}

}  // namespace bowling
