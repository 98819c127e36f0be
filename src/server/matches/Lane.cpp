/*
 * Runs one game from the meeting to the result, driven by the messages of the players and by the
 * clock in Move. Once all seats are ready, Start takes the stakes; then OpenTurn, OnScore and
 * EndThrow follow each other until both have thrown all their frames. Quick fire has no turns:
 * both throw at will until one common deadline. What a watcher may see only later waits in a map
 * ordered by due time, which Move works off, and NextDue tells when Move has something to do
 * again. Close drops whatever still waits and settles the stakes.
 */
#include "server/matches/Lane.h"

#include "core/Utility.h"
#include "engine/math/Random.h"
#include "engine/time/WallClock.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/stages/TrickShotInfo.h"
#include "protocol/PathRecords.h"
#include "server/matches/LaneSeat.h"
#include "server/matches/Missions.h"
#include "simulation/BowlingDefine.h"

namespace bowling {

using CommonDefine::QuestionBoxType;
using CommonDefine::StageType;
using GS2C = OrventoGS2C::Proxy;

constexpr double WireTime       = 1;  // for a report that is still on its way
constexpr double QuickFireDelay = 4, QuickestThrow = 3;
constexpr double LongestAbsence = 20;  // real seconds in one game; who plays alone lets nobody wait
constexpr double Flicker        = 5;   // a shorter absence costs nobody the game because the other one leaves
constexpr int    BeginnerGames  = 2;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }

// A single stage and a cup come before the stage's type, which decides only for the other games.
// Quick fire has no mode of its own for friends.
eGameMode LaneGame::Mode() const {
    if (isSingle) return eGameMode::WeeklyChallenge;
    if (cup) return eGameMode::Tournament;
    switch (stage->stageType) {
        case StageType::TrickShot: return isAmongFriends ? eGameMode::TrickShotBattle_Friend : eGameMode::TrickShotBattle;
        case StageType::Matching100: return isAmongFriends ? eGameMode::PinExpansionBattle_Friend : eGameMode::PinExpansionBattle;
        case StageType::Quickfire: return eGameMode::QuickFire;
        default: return isAmongFriends ? eGameMode::FriendBattle : eGameMode::NormalBattle;
    }
}

Lane::Lane(House& house, LaneGame newGame, const std::vector<int>& pids, std::unique_ptr<Rival> rival)
    : house(house),
      game(std::move(newGame)) {
    for (const int pid : pids) seats.push_back(std::make_unique<Seat>(Seat{.pid = pid}));
    if (rival) {
        // Read before the rival is moved into his seat. He sits behind the people, so against one
        // player he has the second seat.
        const int pid = rival->GetProfile().info.m_i32PID;
        seats.push_back(std::make_unique<Seat>(Seat{.pid = pid, .rival = std::move(rival)}));
    }
    // Three rules, of which the later ones win: chance, then a beginner, then what the cup says.
    // If both are beginners, the second seat begins.
    first = static_cast<size_t>(Random::Range(0, static_cast<int>(seats.size())));
    for (size_t i = 0; i < seats.size(); ++i)
        if (IsBeginner(*seats[i])) first = i;
    if (game.cup) first = game.cup->first;
    Meet();
}

Lane::~Lane() = default;

// ---- who is here ---------------------------------------------------------------------------------------------------

Lane::Seat* Lane::SeatOf(const Player& player) {
    for (const auto& seat : seats)
        if (seat->pid == player.Pid()) return seat.get();
    return nullptr;
}

bool Lane::Has(int pid) const {
    return std::ranges::any_of(seats, [&](const auto& seat) { return seat->pid == pid; });
}

std::vector<int> Lane::Pids() const {
    std::vector<int> pids;
    for (const auto& seat : seats)
        if (!seat->rival) pids.push_back(seat->pid);
    return pids;
}

/// In a single stage he is alone with himself.
Lane::Seat& Lane::OtherOf(const Seat& seat) { return *(&seat == seats.front().get() ? seats.back() : seats.front()); }

Player* Lane::PlayerAt(const Seat& seat) { return seat.rival ? nullptr : house.players.Find(seat.pid); }

// Without a delay the action runs within this call, so the state of the lane may have changed when
// it returns.
void Lane::After(double seconds, std::function<void()> what) {
    if (seconds <= 0) return what();
    later.emplace(house.Now() + seconds, std::move(what));
}

// ---- before the game -----------------------------------------------------------------------------------------------

void Lane::Meet() {
    state        = State::Meeting;
    deadline     = house.Now() + house.patience * Config().StartReqWaittingPeriod();
    // The two codes can never be equal, because the distance between them is 1 to 255 and wraps at
    // 256: with a = 250 and a distance of 10, the fallen code is 260 - 256 = 4.
    const int a  = Random::Range(0, 256);
    standingCode = static_cast<uint8_t>(a);
    fallenCode   = static_cast<uint8_t>(a + Random::Range(1, 256));
    // Has to come before the loop, whose messages carry the layouts and boxes.
    DrawLayouts();
    mission = game.isSingle || game.cup || game.IsQuickFire() || game.PinCount() > 10
                  ? 0
                  : Missions::Instance().Draw(game.stage->maxFrame);
    for (const auto& seat : seats) {
        // A rival of the house sends no message, so he is ready from the start, and the game waits
        // for people only.
        seat->isReady      = seat->rival != nullptr;
        seat->wantsRematch = seat->isRolling = false;
        seat->stake = seat->rewinds = seat->throws = 0;
        // The sum of absences starts again with each game, but awaySince is left alone: whoever is
        // away right now is still away.
        seat->lastThrow = seat->seenAt = seat->awayFor = 0;
        seat->pickedBoxes.clear();
        seat->goal       = 0;
        seat->hasCleared = false;
        seat->bowler.Begin(game.stage->maxFrame, game.PinCount(), game.IsQuickFire());
        const Player* player = PlayerAt(*seat);
        if (!player || game.cup) continue;
        const Seat&   other  = OtherOf(*seat);
        const Player* person = PlayerAt(other);
        const Profile shown  = person ? ProfileOf(house.players, *player, *person) : other.rival->GetProfile();
        if (HasBonus()) {
            TellBonus(*player, shown);
            continue;
        }
        player->Tell(&GS2C::ReadyToStartVer2Req, shown.info, shown.ball, shown.pins, shown.lane,
                     static_cast<int>(shown.achievements.size()), shown.achievements, layouts, boxes, mission, shown.records,
                     shown.alley, standingCode, fallenCode, shown.isVip);
    }
    if (game.cup) StartCupMatch();
}

/// By the message that has room for the rate, and knows less of the rival's records.
void Lane::TellBonus(const Player& player, const Profile& shown) {
    const auto cups =
        std::ranges::find(shown.records, static_cast<uint8_t>(eGameMode::Tournament), &CGameRecordForProfile::btGameMode);
    const bool hasCups = cups != shown.records.end();
    player.Tell(&GS2C::ReadyToStartReq, shown.info, shown.ball, shown.pins, shown.lane,
                static_cast<int>(shown.achievements.size()), shown.achievements, layouts, boxes, mission, game.bonusRate,
                hasCups ? cups->i32TotalPlayCnt : 0, hasCups ? cups->i32TotalWinCnt : 0);
}

/// What stands on the lane in each frame, the same for both.
void Lane::DrawLayouts() {
    layouts = boxes = {};
    if (game.cup) return DrawCupBoxes();
    if (game.IsQuickFire()) return;
    // Zero alone is drawn from unless this is a trick shot stage, so the frames of other games get
    // a free lane.
    std::vector<int32_t> drawn = {0};  // a free lane
    if (game.IsTrickShot()) {
        // The first stage has the easy ones, the next also the harder ones, and so on.
        const auto stages = StageInfoManager::Instance()->GetStageInfos(StageType::TrickShot);
        // Counted by place in the list, not by id: the third trick shot stage draws from
        // LanesUpTo(3).
        const auto place  = std::ranges::find(stages, game.stage->id, [](const auto& stage) { return stage->id; });
        drawn             = TrickShotInfoManager::Instance()->LanesUpTo(static_cast<int>(place - stages.begin()) + 1);
    }
    for (int frame = 1; frame <= game.stage->maxFrame; ++frame) {
        // A layout that came with the game goes before a drawn one.
        const int32_t* given = game.layouts.Find(static_cast<uint8_t>(frame));
        layouts.Add(static_cast<uint8_t>(frame), given ? *given : drawn.empty() ? 0 : Random::Pick(std::span(drawn)));
    }
    if (!game.stage->isQuestionBox) return;
    std::vector<int32_t> fitting;
    // A box with chips may hold a tenth of the entry fee at most: where 500 are paid, one with 50
    // fits and one with 60 does not.
    for (const auto& [id, box] : QuestionBoxInfoManager::Instance()->Boxes())
        if (box->type != QuestionBoxType::Chip || box->amount <= game.stage->entryChip / 10) fitting.push_back(id);
    for (const uint8_t frame : {2, 4})
        if (frame <= game.stage->maxFrame && !fitting.empty()) boxes.Add(frame, Random::Pick(std::span(fitting)));
}

void Lane::OnReady(Player& player) {
    Seat* seat = SeatOf(player);
    if (!seat || state != State::Meeting) return;
    seat->isReady = true;
    if (std::ranges::all_of(seats, [](const auto& one) { return one->isReady; })) Start();
}

// The bonus rate counts for the first game only; rematches grow from the plain entry fee up to a
// limit. With an entry of 100, a growth rate of 2 and a limit of 3, the fifth rematch costs 100 *
// 2 * 2 * 2 = 800, like the third.
int64_t Lane::FeeAfter(int count) const {
    const int rate = game.isAmongFriends ? Config().FriendsRebattleGrowthRate() : Config().RebattleGrowthRate();
    const int most = game.isAmongFriends ? Config().FriendsRebattleLimitGrowthCount() : Config().RebattleLimitGrowthCount();
    int64_t   next = game.stage->entryChip * (count == 0 ? std::max(1, game.bonusRate) : 1);
    for (int i = 0; i < std::min(count, most); ++i) next *= rate;
    return next;
}

/// Both put in the same: what the poorer one can. False if somebody has nothing to play for any more.
bool Lane::TakeStakes() {
    static int64_t last = 0;
    // Shared by all lanes. Two games that start while UnixNow gives 1700 get 1700000 and 1700001,
    // and the clock carries the numbers on after a restart.
    number = last = std::max(last + 1, UnixNow() * 1000);  // never again, whoever was killed before
    if (game.isSingle) {
        if (!PlayerAt(*seats[0])->Spend(Value::Hearts, game.hearts)) return false;
        house.Query("INSERT INTO stakes VALUES (?, ?, 0, ?)", {number, seats[0]->pid, game.hearts});
        return true;
    }
    fee = FeeAfter(rematches);
    // The fee has to be final before anybody pays, hence two loops: if it is 800 and the players
    // own 500 and 2000, both put in 500.
    for (const auto& seat : seats)
        if (const Player* player = PlayerAt(*seat)) fee = std::min(fee, player->Get(Value::Chips));
    for (const auto& seat : seats) {
        seat->stake = fee;
        // A rival's seat notes the stake as well, but nothing is taken from him and no row is
        // written, so there is nothing to give back to him.
        if (Player* player = PlayerAt(*seat)) {
            player->Spend(Value::Chips, fee);
            house.Query("INSERT INTO stakes VALUES (?, ?, ?, 0)", {number, seat->pid, fee});
        }
    }
    return true;
}

void Lane::Start() {
    if (!TakeStakes()) {
        TellAll(&GS2C::NotifyExpiredStartAckTime);
        return Close();
    }
    state             = State::Playing;
    playedSince       = house.Now();
    // Zero means that no clock runs; OpenTurn or the quick fire branch below sets the next
    // deadline.
    deadline          = 0;
    const int64_t pot = fee * static_cast<int64_t>(seats.size());
    LetRivalsTalk([](const Seat&) { return Rival::Moment::Hello; });
    if (!game.IsQuickFire()) {
        for (size_t i = 0; i < seats.size(); ++i)
            Tell(*seats[i], &GS2C::NotifyStartGame, static_cast<uint64_t>(number), static_cast<uint8_t>(i == first ? 1 : 2), fee,
                 pot);
        return OpenTurn(*seats[first]);
    }
    const DateTime now = WallClock::UtcNow();
    TellAll(&GS2C::NotifyStartQuickFireGame, static_cast<uint64_t>(number), fee, pot, now + TimeSpan::FromSeconds(QuickFireDelay),
            now);
    // The time limit is in milliseconds and begins after the delay: with 60000 the game ends 64
    // seconds from now. A rival waits for the same delay before he throws.
    deadline = house.Now() + QuickFireDelay + game.stage->timeLimit / 1000.0;
    for (const auto& seat : seats)
        if (seat->rival) After(QuickFireDelay, [this, &seat = *seat] { PlayRival(seat); });
}

bool Lane::IsBeginner(const Seat& seat) {
    const Player* player = PlayerAt(seat);
    return player && player->Get(Value::BeginnerGames) < BeginnerGames;
}

/// Until his client takes him for somebody who knows the game: its gauge shows how long his turn lasts.
bool Lane::HasMoreTime(const Seat& seat) {
    const Player* player = PlayerAt(seat);
    return player && !player->Get(Value::BeginnerWins) &&
           player->Get(Value::BeginnerGames) < (player->Sees(EABTEST_TYPE::TutorialChallenge) ? 1 : BeginnerGames);
}

// ---- the game ------------------------------------------------------------------------------------------------------

bool Lane::HasTurn(const Seat& seat) const {
    // In quick fire both have the turn as long as the game is on. Otherwise nobody has it between
    // EndThrow and the next OpenTurn, so messages that come in between are dropped.
    if (state != State::Playing) return false;
    return game.IsQuickFire() || (isTurnOpen && seats[turn].get() == &seat);
}

void Lane::OpenTurn(Seat& seat) {
    turn           = &seat == seats.front().get() ? 0 : 1;
    isTurnOpen     = true;
    seat.isRolling = false;
    seat.usedItems.clear();
    if (extraRound) seat.extra.Begin(1, game.PinCount());
    if (game.isSingle) return;  // he may pause
    double limit = Config().RoundLimitPeriod();
    if (HasMoreTime(seat)) limit *= std::max(1, Config().TutorialTurnTimeBonusRate());
    if (game.IsTrickShot() && seat.bowler.BeginsFrame()) limit += Config().TrickShotBonusPeriod();
    // Patience stretches the limit, but not the time for the wire: a limit of 20 doubled for a
    // newcomer, with 5 more for a trick shot, gives 45 + 1 = 46 seconds at patience 1.
    deadline = house.Now() + house.patience * limit + WireTime;
    if (seat.rival) PlayRival(seat);
}

void Lane::OnStartRound(Player& player) {
    Seat* seat = SeatOf(player);
    // A second start while the ball rolls is ignored, or repeating it would push the deadline
    // further and further.
    if (!seat || !HasTurn(*seat) || seat->isRolling) return;
    if (game.IsQuickFire()) {
        // A ball counts as rolling only if it has started in time. TimeIsUp and OnScore then let
        // it finish after the deadline.
        seat->isRolling = house.Now() < deadline;
        return;
    }
    seat->isRolling = true;
    // From here the clock measures how long the score may take, with a full period of its own,
    // however late in his turn he has thrown.
    deadline        = game.isSingle ? 0 : house.Now() + house.patience * Config().RoundLimitPeriod() + WireTime;
}

void Lane::OnBallPath(Player& player, int16_t time, const CNewBowlingVector& place) {
    const Seat* seat = SeatOf(player);
    if (!seat || !HasTurn(*seat) || game.isSingle) return;
    if (game.cup) return Tell(OtherOf(*seat), &GS2C::NotifyThrowBallPathForTournament, player.ActorID(), time, place);
    ShowLive(*seat, time, [=, this](int16_t then) { Tell(OtherOf(*seat), &GS2C::NotifyNewBallPath, seat->pid, then, place); });
}
void Lane::OnTrickShotBallPath(Player& player, int16_t time, const CNewBowlingVector& place, float hurdleTime,
                               const CCollisionObstacle& hit) {
    if (const Seat* seat = SeatOf(player); seat && HasTurn(*seat) && !game.isSingle)
        Tell(OtherOf(*seat), &GS2C::NotifyNewBallPathForTrickShot, seat->pid, time, place, hurdleTime, hit);
}
void Lane::OnPinPath(Player& player, int16_t time, const std::vector<CBowlingVector>& pins) {
    const Seat* seat = SeatOf(player);
    if (!seat || !HasTurn(*seat) || game.isSingle || pins.size() > static_cast<size_t>(game.PinCount())) return;
    if (game.cup) return Tell(OtherOf(*seat), &GS2C::NotifyFallPinPathForTournament, player.ActorID(), time, pins);
    ShowLive(*seat, time, [=, this](int16_t then) { Tell(OtherOf(*seat), &GS2C::NotifyNewPinPath, seat->pid, then, pins); });
}

/// In quick fire the next throw begins before the other one has seen the last. His client then forgets all that has come, so
/// what is early waits.
void Lane::WhenSeen(const Seat& seat, std::function<void()> show) {
    if (seat.seenAt <= house.Now()) return show();
    later.emplace(seat.seenAt, [this, show = std::move(show)] {
        // The game may have ended while this waited.
        if (state == State::Playing) show();
    });
}
void Lane::ShowLive(const Seat& seat, int16_t time, std::function<void(int16_t)> show) {
    // The time within the path is moved on by as much as the message is held back: if the last
    // throw is seen in 1.5 seconds, both shift by 1.5, and the parts of a path keep their
    // distances.
    const double wait = std::max(seat.seenAt - house.Now(), 0.0);
    const auto   then = static_cast<int16_t>(time + Utility::FloatToShort(static_cast<float>(wait)));
    WhenSeen(seat, [show = std::move(show), then] { show(then); });
}

void Lane::OnScore(Player& player, const std::vector<uint8_t>& codes, bool isGutter) {
    std::vector<bool> standing;
    // Every code but the standing one counts as fallen, the agreed fallen code as well as an
    // unknown one.
    for (const uint8_t code : codes) standing.push_back(code == standingCode);
    OnScore(player, standing, isGutter);
}

void Lane::OnScore(Player& player, const std::vector<bool>& standing, bool isGutter) {
    Seat* seat = SeatOf(player);
    if (!seat || !HasTurn(*seat)) return;
    const double quickest = house.Least(QuickestThrow);
    if (game.IsQuickFire()) {
        // The first throw is measured from the end of the delay, later ones from the throw before.
        // With a least time of 3 and a start at 100, the first score counts from 107 on, and if it
        // comes then, the next from 110.
        const bool isTooSoon = house.Now() - std::max(seat->lastThrow, playedSince + QuickFireDelay) < quickest;
        if (isTooSoon || (house.Now() >= deadline && !seat->isRolling)) return;
        return EndQuickFireThrow(*seat, seat->bowler.Throw(standing, isGutter), isGutter);
    }
    if (!seat->isRolling && !game.isSingle) return;                         // that was a throw whose time is over
    // This bounds the number of throws since the start, not the gap between two: with a least time
    // of 3, the fourth counts from second 12 on, even if it arrives together with the third.
    if (house.Now() - playedSince < quickest * (seat->throws + 1)) return;  // several at once come after a lost connection
    ++seat->throws;
    const int fallen = BowlerOf(*seat).Throw(standing, isGutter);
    // A rival of the house has nothing to watch, so the next turn opens without a lag.
    if (!game.isSingle) return EndThrow(*seat, fallen, isGutter, OtherOf(*seat).rival ? 0 : ViewLag);
    // A single game does not pass through EndThrow and OpenTurn: the turn stays open, and what
    // OpenTurn would reset for the next throw is reset here.
    seat->usedItems.clear();  // he goes on by himself
    if (seat->bowler.HasEndedGame()) FinishByScore();
}

void Lane::TellThrow(const Seat& to, const Seat& thrower, int fallen, const std::vector<bool>& standing, bool isGutter) {
    const auto count = static_cast<uint8_t>(fallen);
    if (game.PinCount() == 10) return Tell(to, &GS2C::NotifyPlayResult, thrower.pid, 0, count, count, standing, isGutter);
    std::vector<uint8_t> codes;
    // The reverse of what OnScore does with the codes, so the watcher's client needs the same
    // pair.
    for (const bool stands : standing) codes.push_back(stands ? standingCode : fallenCode);
    Tell(to, &GS2C::NotifyPlayPinExpansionResult, thrower.pid, 0, count, count, codes, isGutter);
}

/// Who watches hears of it only when he has seen it. The thrower hears it at once, but does not throw again before that.
void Lane::EndThrow(Seat& seat, int fallen, bool isGutter, double lag) {
    // Closed before anything else, so neither a further score nor the clock can touch this throw
    // while the watcher still sees it.
    isTurnOpen = seat.isRolling = false;
    deadline                    = 0;
    if (fallen == game.PinCount())
        LetRivalsTalk([&](const Seat& one) { return &one == &seat ? Rival::Moment::OwnStrike : Rival::Moment::TheirStrike; });
    if (game.cup) return After(lag, [=, this, &seat] { EndCupThrow(seat, fallen, isGutter); });
    Seat&      other    = OtherOf(seat);
    const bool isTheEnd = seat.bowler.HasEndedGame() && other.bowler.HasEndedGame();
    // A frame that is not over keeps the same player on the lane. He is then told only after the
    // lag that it is his turn, whereas a change of player is announced to the thrower at once.
    Seat&      next     = seat.bowler.HasEndedFrame() ? other : seat;
    TellThrow(seat, seat, fallen, seat.bowler.Standing(), isGutter);
    LookAtMission(seat, false, false);
    if (!isTheEnd && &next == &other) Tell(seat, &GS2C::NotifyNextPlayer, next.pid);
    // The pins are copied now, so that the watcher hears of this throw whatever becomes of the
    // bowler meanwhile. The seats can be held by reference, since each is an object of its own
    // that the lane keeps.
    After(lag, [this, &seat, &other, &next, fallen, standing = seat.bowler.Standing(), isGutter, isTheEnd] {
        TellThrow(other, seat, fallen, standing, isGutter);
        if (isTheEnd) return FinishByScore();
        Tell(other, &GS2C::NotifyNextPlayer, next.pid);
        if (&next == &seat) Tell(seat, &GS2C::NotifyNextPlayer, next.pid);
        OpenTurn(next);
    });
}

/// The thrower goes on at once; who watches sees the pins fall first.
void Lane::EndQuickFireThrow(Seat& seat, int fallen, bool isGutter) {
    seat.isRolling = false;
    seat.usedItems.clear();
    seat.lastThrow = house.Now();
    // Until then WhenSeen holds back the paths of his next throw.
    seat.seenAt    = seat.lastThrow + ViewLag;
    Tell(seat, &GS2C::NotifyPlayQuickFireResult, seat.pid, static_cast<uint8_t>(fallen), isGutter, seat.bowler.Score());
    // The score is taken along as it is now, because the thrower may have added to it before the
    // other one hears of this throw.
    later.emplace(seat.seenAt, [this, &seat, score = seat.bowler.Score()] {
        const Seat& other = OtherOf(seat);
        if (state == State::Playing) Tell(other, &GS2C::NotifyOpponentPlayQuickFireResult, other.pid, seat.pid, score);
    });
}

void Lane::EndTurnByClock() {
    Seat& seat = *seats[turn];
    TellAll(&GS2C::NotifyExpiredRemainTime, seat.pid);
    // Counts as a throw that fells nothing. With no lag, the next turn opens within this call.
    BowlerOf(seat).MissThrow();
    EndThrow(seat, 0, false, 0);
}

// ---- coming and going ----------------------------------------------------------------------------------------------

void Lane::OnLeave(Player& player) {
    Seat*        seat  = SeatOf(player);
    // Whoever leaves a rival who has been away long enough wins; otherwise leaving costs him the
    // game. A negative value means that the other one is here.
    const double since = seat ? OtherOf(*seat).awaySince : -1;
    if (seat) Leave(*seat, since >= 0 && house.Now() - since >= Flicker * house.pace);
}

/// Both get the result, since the leaver waits for it too.
void Lane::Leave(Seat& seat, bool hasWon) {
    Seat& other = OtherOf(seat);
    if (game.cup) return FinishCupMatch(End::Leave, hasWon ? &seat : &other);
    if (&other != &seat) Tell(other, &GS2C::NotifyPlayerLeave);
    // Only the clock ends quick fire, however much both have thrown.
    const bool isPlayedOut = !game.IsQuickFire() && seat.bowler.HasEndedGame() && other.bowler.HasEndedGame();
    // The other one may still watch the last throw, whose end is due later: he hears of it first, and that ends the game.
    while (isPlayedOut && state == State::Playing && !later.empty()) later.extract(later.begin()).mapped()();
    // An action above may have ended the game already; then its result stands. A single game that
    // is left has no winner.
    if (state == State::Playing) Finish(End::Leave, &other == &seat ? nullptr : hasWon ? &seat : &other);
    Close();
}

void Lane::OnAway(Player& player, bool isAway) {
    Seat* seat = SeatOf(player);
    // A negative awaySince means that he is here. A notice that changes nothing is dropped, or a
    // repeated one would start his absence anew.
    if (!seat || isAway == (seat->awaySince >= 0)) return;
    const double now = house.Now();
    if (isAway) {
        seat->awaySince = now;
    } else {
        const double gone = now - std::exchange(seat->awaySince, -1);
        seat->awayFor += gone;
        // He gets back the time that he has missed: with a deadline of 130 and an absence from 110
        // to 118, it moves to 138. Quick fire goes on without him.
        if (deadline > 0 && !game.IsQuickFire() && HasTurn(*seat)) deadline += gone;
    }
    OnBackground(player, isAway);
}

// Postponed actions come first, so a last throw that is due can still end the game before an
// absence or the clock does. Absences are summed over the game: at pace 1, after 12 seconds away
// earlier, another 8 reach the limit of 20.
void Lane::Move() {
    const double now = house.Now();
    while (!later.empty() && later.begin()->first <= now) later.extract(later.begin()).mapped()();

    for (const auto& seat : seats)
        if (state != State::Over && !game.isSingle && seat->awaySince >= 0 &&
            seat->awayFor + now - seat->awaySince >= LongestAbsence * house.pace) {
            Leave(*seat, false);
            if (!game.cup) Tell(*seat, &GS2C::NotifyPlayerLeave);  // when he is back he need not wait for a rematch
            return;
        }

    if (now < TimeIsUp()) return;
    switch (state) {
        case State::Meeting: TellAll(&GS2C::NotifyExpiredStartAckTime); return Close();
        case State::Result: TellAll(&GS2C::NotifyExpiredReBattleWaittingTime); return Close();
        case State::Playing: return game.IsQuickFire() ? FinishByScore() : EndTurnByClock();
        case State::Over: return;
    }
}

// The clock of a turn stands still while the thrower is away; only the limit on absences runs
// then. In quick fire a ball that still rolls puts off the end by one round period at most, after
// which the score decides.
double Lane::TimeIsUp() const {
    constexpr double Never = std::numeric_limits<double>::infinity();
    if (deadline <= 0) return Never;
    if (state != State::Playing) return deadline;
    if (!game.IsQuickFire()) return seats[turn]->awaySince < 0 ? deadline : Never;
    const bool isRolling = std::ranges::any_of(seats, [](const auto& seat) { return seat->isRolling; });
    return isRolling ? deadline + house.patience * Config().RoundLimitPeriod() : deadline;
}

double Lane::NextDue() const {
    // An hour is just the upper bound for a lane where nothing is pending.
    double due = std::min(TimeIsUp(), later.empty() ? house.Now() + 3600 : later.begin()->first);
    for (const auto& seat : seats)
        if (seat->awaySince >= 0 && !game.isSingle)
            due = std::min(due, seat->awaySince + LongestAbsence * house.pace - seat->awayFor);
    return due;
}

void Lane::Abandon() {
    if (game.cup && state != State::Over) {
        house.Do([&] { FinishCupMatch(End::Leave, nullptr); });  // the cup goes on without both
    } else {
        house.Do([&] { TellAll(&GS2C::NotifyPlayerLeave); });
    }
    Close();
}

/// A result that could not be stored has left the stakes where they were.
void Lane::Close() {
    state = State::Over;
    // What waits here refers to this lane and its seats and must not run once the game is over.
    later.clear();
    house.Do([&] { GiveBackStakes(house, number); });
}

}  // namespace bowling
