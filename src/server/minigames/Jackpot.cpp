#include "server/minigames/Jackpot.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Player.h"
#include "engine/log/Log.h"
#include "modes/stages/StageInfoManager.h"
#include "net/web/WebCommon.h"
#include "server/cups/Tournaments.h"
#include "server/friends/Gifts.h"
#include "server/rooms/HousePeople.h"
#include "server/rooms/Records.h"

namespace bowling {

using enum COMMON_ERROR_CODE;

constexpr int     Pins = 100, Frames = 2;
constexpr int64_t Hour = 60 * 60, Day = 24 * Hour, Wait = 4 * Hour;  // from one game for chips to the next
constexpr int64_t FirstPool     = 200'000;
constexpr double  LongestChange = 2 * 60;  // between two seasons
constexpr int     JackpotGames  = 43;      // as the awards number it

/// What the places get of the pool, in percent.
constexpr std::array<int64_t, JackpotList::Places> Shares = {30, 18, 12, 9, 7, 6, 5, 5, 4, 4};

/// The obstacles of both frames. Of all presets these leave a way round that a good throw finds, and that costs a careless one
/// its pins; the second ones also let a ball through to the corners.
constexpr std::array<int32_t, 4> FirstFrames  = {2, 3, 5, 8};
constexpr std::array<int32_t, 3> SecondFrames = {1, 7, 11};

static int64_t ThursdayAfter(int64_t now) { return TimeUtility::MondayAfter(now - 3 * Day) + 3 * Day; }

static int16_t Small(const Json& number) {
    return static_cast<int16_t>(std::min<int64_t>(number.To<int64_t>(), std::numeric_limits<int16_t>::max()));
}

Jackpot::Jackpot(House& house, Tournaments& tournaments, Gifts& gifts)
    : Room(house),
      tournaments(tournaments),
      gifts(gifts),
      clock(house, LongestChange) {
    Serve(stub.RequestJackpotKingSeasonInfoReq, this, &Jackpot::OnSeasonInfo);
    Serve(stub.RequestJackpotKingTopRankingReq, this, &Jackpot::OnTopRanking);
    Serve(stub.JoinJackpotKingGameReqVer2, this, &Jackpot::OnJoin);
    Serve(stub.NotifyPlayJackpotKingGame, this, &Jackpot::OnThrow);
    Serve(stub.LeaveJackpotKingGameReq, this, &Jackpot::OnLeave);

    house.database.Prepare(
        "jackpot",
        {"CREATE TABLE jackpot (number INTEGER, ends INTEGER, pool INTEGER, lastPool INTEGER)",
         "CREATE TABLE jackpotRecords (pid INTEGER PRIMARY KEY, score INTEGER, games INTEGER, time INTEGER)",
         "CREATE INDEX jackpotBest ON jackpotRecords (score DESC, time)",
         "CREATE TABLE jackpotLeaders (place INTEGER PRIMARY KEY, pid INTEGER, score INTEGER, games INTEGER, time INTEGER, "
         "prize INTEGER)",
         "CREATE TABLE jackpotFees (pid INTEGER PRIMARY KEY, chips INTEGER, cash INTEGER, waitUntil INTEGER, hasSeenFilm INTEGER)",
         "CREATE TABLE jackpotLooks (pid INTEGER PRIMARY KEY, time INTEGER)", "ALTER TABLE jackpot ADD COLUMN begins INTEGER"});
    house.Do([&] {
        // What was paid for games that a killed server has left open.
        for (const Json& row : house.Query("SELECT pid FROM jackpotFees")) GiveBackFee(row["pid"].To<int>());
        const int64_t thursday = ThursdayAfter(UnixNow());
        house.Query("INSERT INTO jackpot SELECT 1, ?, ?, 0, 0 WHERE NOT EXISTS (SELECT * FROM jackpot)", {thursday, FirstPool});
        house.Query("UPDATE jackpot SET ends = ? WHERE ends > ?", {thursday, thursday});  // the machine's clock was ahead
        const Json row = house.Query("SELECT * FROM jackpot").at(0);
        Open(row["number"].To<int>(), row["begins"].To<int64_t>(), row["ends"].To<int64_t>());
        pool = row["pool"].To<int64_t>();
        ReadPlayers();
    });
}

// ---- joining -------------------------------------------------------------------------------------------------------

/// Why he may not play now. Clocks differ by a few seconds, and a film that was begun in time takes a while.
COMMON_ERROR_CODE Jackpot::Refusal(Player& player, EMINI_GAME_COST_TYPE cost) {
    constexpr int64_t      Early = 5, LongestFilm = 60;
    const ShardConfigInfo& config  = *ShardConfigInfo::Instance();
    const int64_t          left    = player.Get(Value::JackpotTime) - UnixNow();
    const bool             hasFilm = !player.Get(Value::JackpotAdvert);
    if (clock.IsClosing()) return ERROR_JACK_POT_KING_SEASON_IS_NOT_IN_PROGRESS;
    switch (cost) {
        case EMINI_GAME_COST_TYPE::Chip:
            if (left > Early) return ERROR_JACK_POT_KING_REMAIN_REFRESH_PLAY_TIME;
            return player.Get(Value::Chips) < config.JackpotKingEntryFee() ? ERROR_JACK_POT_KING_NOT_ENOUGH_ENTRY_FEE
                                                                           : ERROR_SUCCESS;
        case EMINI_GAME_COST_TYPE::ViewAD:
            if (left <= -LongestFilm) return ERROR_JACK_POT_KING_CAN_PLAY_FREE_CHANCE;
            if (!hasFilm) return ERROR_JACK_POT_KING_ALREADY_VIEW_VIDEO_AD;
            return house.HasSeenVideo(player) ? ERROR_SUCCESS : ERROR_JACK_POT_KING_UNKNOWN;
        case EMINI_GAME_COST_TYPE::Cash:
            if (left <= 0) return ERROR_JACK_POT_KING_CAN_PLAY_FREE_CHANCE;
            if (hasFilm) return ERROR_JACK_POT_KING_CAN_VIEW_AD;
            return player.Get(Value::Cash) < config.JackpotKingCash() ? ERROR_JACK_POT_KING_NOT_ENOUGH_ENTRY_FEE : ERROR_SUCCESS;
        default: return ERROR_JACK_POT_KING_UNKNOWN;
    }
}

/// Who asks again before his first throw gets the same answer, and pays once.
void Jackpot::OnJoin(Player& player, uint8_t type) {
    const auto cost = EMINI_GAME_COST_TYPE(type);
    const auto open = games.find(player.Pid());
    if (open != games.end() && !open->second.hasThrown) return TellJoined(player, ERROR_SUCCESS);
    if (const auto refusal = Refusal(player, cost); refusal != ERROR_SUCCESS) return TellJoined(player, refusal);

    tournaments.Leave(player);  // also a match, and a jackpot game that he has left without a word
    TakeFee(player, cost);
    Game& game = games[player.Pid()] = {.standing = Pins, .lastAnswer = house.Now()};
    game.board.InitGame(Frames);
    game.board.PlayFrame(Pins);
    TellJoined(player, ERROR_SUCCESS);
}

void Jackpot::TellJoined(const Player& player, COMMON_ERROR_CODE code) const {
    const auto   stages = StageInfoManager::Instance()->GetStageInfos(CommonDefine::StageType::JackpotKing);
    const size_t draw   = static_cast<size_t>(season);
    player.Tell(&GS2C::JoinJackpotKingGameAck, static_cast<int>(code), stages.empty() ? 0 : stages.front()->id,
                {{1, FirstFrames[draw % FirstFrames.size()]}, {2, SecondFrames[draw % SecondFrames.size()]}},
                TimeOf(player.Get(Value::JackpotTime)));
}

/// Only a game for chips begins another wait, and gives the film back.
void Jackpot::TakeFee(Player& player, EMINI_GAME_COST_TYPE cost) {
    const bool isForChips = cost == EMINI_GAME_COST_TYPE::Chip;
    const int  chips      = isForChips ? ShardConfigInfo::Instance()->JackpotKingEntryFee() : 0;
    const int  cash       = cost == EMINI_GAME_COST_TYPE::Cash ? ShardConfigInfo::Instance()->JackpotKingCash() : 0;
    house.Query("INSERT OR REPLACE INTO jackpotFees VALUES (?, ?, ?, ?, ?)",
                {player.Pid(), chips, cash, player.Get(Value::JackpotTime), player.Get(Value::JackpotAdvert)});
    player.Add(Value::Chips, -chips);
    player.Add(Value::Cash, -cash);
    if (isForChips) player.Set(Value::JackpotTime, UnixNow() + Wait);
    player.Set(Value::JackpotAdvert, isForChips ? 0 : 1);
}

void Jackpot::GiveBackFee(int pid) {
    const Json::List rows   = house.Query("SELECT * FROM jackpotFees WHERE pid = ?", {pid});
    Player*          player = rows.empty() ? nullptr : players.Find(pid);
    if (!player) return;
    player->Add(Value::Chips, rows[0]["chips"].To<int>());
    player->Add(Value::Cash, rows[0]["cash"].To<int>());
    player->Set(Value::JackpotTime, rows[0]["waitUntil"].To<int64_t>());
    player->Set(Value::JackpotAdvert, rows[0]["hasSeenFilm"].To<int64_t>());
    house.Query("DELETE FROM jackpotFees WHERE pid = ?", {pid});
}

void Jackpot::Leave(Player& player) {
    const auto game = games.find(player.Pid());
    if (game == games.end()) return;
    if (game->second.hasThrown)
        house.Query("DELETE FROM jackpotFees WHERE pid = ?", {player.Pid()});
    else
        GiveBackFee(player.Pid());
    games.erase(game);
}

void Jackpot::OnLeave(Player& player) {
    Leave(player);
    player.Tell(&GS2C::LeaveJackpotKingGameAck, true);
}

// ---- a game --------------------------------------------------------------------------------------------------------

/// His client tells how many pins have fallen, and nothing else. What cannot be counts as none.
void Jackpot::OnThrow(Player& player, uint8_t reported) {
    constexpr double ShortestThrow = 2.5, WithIntro = 6;  // seconds
    const auto       found = games.find(player.Pid());
    if (found == games.end())
        return player.Tell(&GS2C::NotifyNextPlayJackpotKingGame, static_cast<int>(ERROR_JACK_POT_KING_NOT_BEING_GAME), 0, 0);
    Game&              game  = found->second;
    BowlingScoreBoard& board = game.board;
    if (!std::exchange(game.hasThrown, true)) {
        pool += ShardConfigInfo::Instance()->JackpotKingEntryFee();
        house.Query("UPDATE jackpot SET pool = ?", {pool});
    }
    const double taken  = house.Now() - std::exchange(game.lastAnswer, house.Now());
    const double least  = house.Least(board.CurrentRound() ? ShortestThrow : WithIntro);
    const bool   canBe  = reported <= game.standing && taken >= least;
    const int    fallen = canBe ? reported : 0;
    board.EndRound(fallen, false);
    game.standing -= fallen;
    player.Add(Value::Deed, static_cast<int>(CommonDefine::AchievementType::FallenPin), fallen);
    if (board.IsFrameComplete() && board.IsMaxFrame()) return EndGame(player, board.TotalScore());
    if (board.IsFrameComplete()) board.PlayFrame(Pins), game.standing = Pins;
    if (!game.standing) game.standing = Pins;  // the last frame goes on with a new rack
    const auto turn = board.CurrentRound() ? eTurnType::eTurnType_Spare : eTurnType::eTurnType_first;
    player.Tell(&GS2C::NotifyNextPlayJackpotKingGame, static_cast<int>(ERROR_SUCCESS), static_cast<uint8_t>(board.CurrentFrame()),
                static_cast<uint8_t>(turn));
}

/// The older layout of the game pays a chip for each point.
void Jackpot::EndGame(Player& player, int score) {
    const int pid = player.Pid();
    house.Query("DELETE FROM jackpotFees WHERE pid = ?", {pid});
    house.Query(
        "INSERT INTO jackpotRecords VALUES (?, ?, 1, ?) ON CONFLICT (pid) DO UPDATE SET games = games + 1, "
        "time = CASE WHEN excluded.score > score THEN excluded.time ELSE time END, score = MAX(score, excluded.score)",
        {pid, score, UnixNow()});
    player.Add(Value::Deed, JackpotGames, 1);
    const int chips = player.Sees(EABTEST_TYPE::JackpotKing) ? 0 : score;
    player.Add(Value::Chips, chips);
    games.erase(pid);
    const Json record = house.Query("SELECT * FROM jackpotRecords WHERE pid = ?", {pid}).at(0);
    list.Enter({pid, record["score"].To<int>(), record["games"].To<int>(), record["time"].To<int64_t>()});
    looks[pid] = {.time = UnixNow(), .asked = house.Now()};  // he wants to know where he stands now
    TellRecord(player);
    player.Tell(&GS2C::NotifyEndJackpotKingGame, static_cast<int>(ERROR_SUCCESS), static_cast<int16_t>(score), chips,
                {ShardConfigInfo::Instance()->JackpotKingEntryFee()});
}

void Jackpot::TellRecord(const Player& player) const {
    const Json::List rows   = house.Query("SELECT * FROM jackpotRecords WHERE pid = ?", {player.Pid()});
    const Json       record = rows.empty() ? Json() : rows[0];
    player.Tell(&GS2C::NotifyJackpotKingEntityRecord, Small(record["score"]), Small(record["games"]));
}

// ---- what players see ----------------------------------------------------------------------------------------------

/// His client may have missed how the season has turned while the line was cut.
void Jackpot::OnSignIn(Player& player) {
    player.Set(Value::JackpotTime, std::min(player.Get(Value::JackpotTime), UnixNow() + Wait));  // the clock was ahead
    clock.IsClosing() ? player.Tell(&GS2C::NotifyEndJackpotKingSeason) : player.Tell(&GS2C::NotifyStartJackpotKingSeason);
    faces.erase(player.Pid());
}

void Jackpot::OnSignOut(Player& player) {
    Leave(player);
    if (const auto look = looks.find(player.Pid()); look != looks.end()) {
        house.Query("INSERT OR REPLACE INTO jackpotLooks VALUES (?, ?)", {player.Pid(), look->second.time});
        looks.erase(look);
    }
    faces.erase(player.Pid());  // his account may go with him
}

/// Of what has happened since a player's last look, at most a day. Before everybody's first game there is nothing to see.
int64_t Jackpot::StartOf(const Look& look, int64_t now) const {
    return std::min(now, std::max({look.time, now - Day, clock.Begins() + Hour}));
}

Jackpot::Look& Jackpot::LookOf(const Player& player) {
    const auto [look, isNew] = looks.try_emplace(player.Pid());
    if (isNew)
        for (const Json& row : house.Query("SELECT time FROM jackpotLooks WHERE pid = ?", {player.Pid()}))
            look->second.time = row["time"].To<int64_t>();
    return look->second;
}

/// The ten change about once an hour, which nobody would see. So what a player has missed happens before his eyes, in a minute
/// and a half. In the season's last hour everybody sees the present.
int64_t Jackpot::Watch(Look& look) const {
    constexpr double Silence = 30;  // that ends a look, in seconds
    constexpr int    Steps   = 9;
    const int64_t    now     = std::min(UnixNow(), clock.Ends());
    if (house.Now() - std::exchange(look.asked, house.Now()) > Silence) {
        look.time  = StartOf(look, now);
        look.steps = Steps;
    } else if (look.steps > 0) {
        look.time += (now - look.time) / look.steps--;
    }
    if (look.steps == 0 || clock.Ends() - now < Hour) look.time = now;
    return look.time;
}

/// Between two seasons there is neither a pool nor a list: the lobby asks on, and would show them again.
void Jackpot::OnTopRanking(Player& player) {
    const int64_t time = Watch(LookOf(player));
    if (clock.IsClosing()) return player.Tell(&GS2C::RequestJackpotKingTopRankingAckVer2, 0, {});
    player.Tell(&GS2C::RequestJackpotKingTopRankingAckVer2, PoolAt(time), RanksAt(player, time));
}

void Jackpot::OnSeasonInfo(Player& player) {
    const int64_t    time   = std::min(StartOf(LookOf(player), UnixNow()), clock.Ends());
    const Json::List rows   = house.Query("SELECT * FROM jackpotRecords WHERE pid = ?", {player.Pid()});
    const Json       record = rows.empty() ? Json() : rows[0];
    player.Tell(&GS2C::RequestJackpotKingSeasonInfoAckVer2, TimeOf(clock.Begins()), TimeOf(clock.Ends()),
                clock.IsClosing() ? 0 : PoolAt(time), clock.IsClosing() ? Ranks() : RanksAt(player, time), LastSeason(player),
                Small(record["score"]), Small(record["games"]));
}

Jackpot::Ranks Jackpot::RanksAt(const Player& receiver, int64_t time) {
    const auto isGone = [this](const JackpotList::Entry& one) { return !FaceOf(one.pid); };
    auto       best   = list.At(time);
    if (std::ranges::any_of(best, isGone)) {  // somebody has withdrawn
        ReadPlayers();
        best = list.At(time);
        std::erase_if(best, isGone);
    }
    Ranks ranks;
    for (size_t i = 0; i < best.size(); ++i)
        ranks.Add(static_cast<uint8_t>(i + 1), {.i16BestScore    = static_cast<int16_t>(best[i].score),
                                                .i16PlayCnt      = static_cast<int16_t>(best[i].games),
                                                .i64RewardPrize  = PoolAt(time) * Shares[i] / 100,
                                                .cTopRanker      = FaceFor(receiver, best[i].pid),
                                                .i32TopRankerCnt = 1});
    return ranks;
}

CJackpotKingSeasonHistoryVer2 Jackpot::LastSeason(const Player& receiver) {
    CJackpotKingSeasonHistoryVer2 last;
    last.i64TotalPrize = house.Query("SELECT lastPool FROM jackpot").at(0)["lastPool"].To<int64_t>();
    for (const Json& row : house.Query("SELECT * FROM jackpotLeaders ORDER BY place"))
        if (const int pid = row["pid"].To<int>(); FaceOf(pid))
            last.listTopRankers.push_back({.i32Rank        = row["place"].To<int>(),
                                           .i16BestScore   = Small(row["score"]),
                                           .i16PlayCnt     = Small(row["games"]),
                                           .dtClearTime    = TimeOf(row["time"].To<int64_t>()),
                                           .i64RewardPrize = row["prize"].To<int64_t>(),
                                           .cTopRanker     = FaceFor(receiver, pid)});
    return last;
}

/// None if he is gone. Names change seldom, and loading ten players for each look would take longer than all the rest.
const CJackpotKingEntityBaseInfo* Jackpot::FaceOf(int pid) {
    constexpr double KeptFor = 60;
    if (house.Now() > facesUntil) faces.clear(), facesUntil = house.Now() + KeptFor;
    if (const auto known = faces.find(pid); known != faces.end()) return &known->second;

    CJackpotKingEntityBaseInfo face{.i32PID = pid};
    if (const HousePerson* person = HousePersonAt(pid)) {
        face.strUID         = {person->Alias()};
        face.strFacebookUID = std::to_string(person->id);
        face.strName        = person->name;
        face.i16Level       = static_cast<int16_t>(5 + person->id * 7 % 30);
        face.strCountryCode = person->country;
    } else {
        const Player* player = players.Find(pid);
        if (!player || player->HasWithdrawn()) return nullptr;
        face.strUID         = {player->Alias()};
        face.strFacebookUID = player->GetAccount().social;
        face.strName        = player->Name();
        face.i16Level       = static_cast<int16_t>(player->Get(Value::Level));
        face.strCountryCode = player->Country();
    }
    return &(faces[pid] = face);
}

CJackpotKingEntityBaseInfo Jackpot::FaceFor(const Player& receiver, int pid) {
    CJackpotKingEntityBaseInfo face = *FaceOf(pid);
    if (pid == receiver.Pid()) face.strUID = players.UIDFor(receiver, receiver);
    return face;
}

// ---- from season to season -----------------------------------------------------------------------------------------

void Jackpot::Open(int number, int64_t start, int64_t end) {
    season = number;
    clock.Open(start, end);
    list = JackpotList(season, clock.Begins());
}

void Jackpot::ReadPlayers() {
    std::vector<JackpotList::Entry> best;
    for (const Json& row :
         house.Query("SELECT * FROM jackpotRecords ORDER BY score DESC, time, pid LIMIT ?", {JackpotList::Places}))
        best.push_back({row["pid"].To<int>(), row["score"].To<int>(), row["games"].To<int>(), row["time"].To<int64_t>()});
    list.SetPlayers(std::move(best));
}

void Jackpot::EndSeason() {
    clock.EndNow();
    house.Query("UPDATE jackpot SET ends = ?", {clock.Ends()});  // also if the server does not live to see the next one
}

void Jackpot::Move() {
    const auto event = clock.Move(!games.empty());
    if (event == SeasonClock::Event::Ends) return CloseSeason();
    if (event == SeasonClock::Event::Closes)
        house.Do([&] {
            for (const Player* player : players.In()) player->Tell(&GS2C::NotifyEndJackpotKingSeason);
        });
}

/// Whoever still plays when the others have waited long enough plays on for the next season.
void Jackpot::CloseSeason() {
    const int64_t start = clock.Ends(), thursday = ThursdayAfter(UnixNow()), prize = PoolAt(start);
    const bool    isDone = house.Do([&] {
        house.Query("DELETE FROM jackpotLeaders");
        ReadPlayers();
        const auto best = list.At(start);
        for (size_t i = 0; i < best.size(); ++i) {
            const auto& [pid, score, games, time] = best[i];
            const int64_t chips                   = prize * Shares[i] / 100;
            house.Query("INSERT INTO jackpotLeaders VALUES (?, ?, ?, ?, ?, ?)", {i + 1, pid, score, games, time, chips});
            if (!HousePersonAt(pid)) gifts.Give(pid, {RewardType::Chip, 0, static_cast<int32_t>(chips)}, "GiftText_JackpotKing");
        }
        house.Query("DELETE FROM jackpotRecords");
        house.Query("UPDATE jackpot SET number = ?, begins = ?, ends = ?, pool = ?, lastPool = ?",
                       {season + 1, start, thursday, FirstPool, prize});
    });
    if (!isDone) return clock.TryLater();
    pool = FirstPool;
    Open(season + 1, start, thursday);
    engine::LogInfo("season ", season, " of the jackpot begins");
    house.Do([&] {
        for (const Player* player : players.In()) player->Tell(&GS2C::NotifyStartJackpotKingSeason);
    });
}

}  // namespace bowling
