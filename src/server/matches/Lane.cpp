#include "server/matches/Lane.h"

#include "core/ShardConfigInfo.h"
#include "engine/log/Log.h"
#include "engine/math/Random.h"
#include "engine/time/WallClock.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/stages/TrickShotInfo.h"
#include "protocol/ErrorCodes.h"
#include "protocol/PathRecords.h"
#include "protocol/RankingRecords.h"
#include "server/matches/Missions.h"
#include "server/matches/Prices.h"
#include "simulation/BowlingDefine.h"

#include <set>

namespace bowling {

using CommonDefine::EquipTitleType;
using CommonDefine::QuestionBoxType;
using CommonDefine::StageType;
using GS2C = OrventoGS2C::Proxy;
using enum COMMON_ERROR_CODE;

constexpr double ViewLag        = BowlingDefine::networkViewStartRate;  // who watches sees a throw so much later
constexpr double WireTime       = 1;                                    // for a report that is still on its way
constexpr double QuickFireDelay = 4, QuickestThrow = 1.5;
constexpr double LongestAbsence = 20;  // real seconds in one game
constexpr int    BeginnerGames  = 2;
constexpr int    ExpOfFrame = 20, ExpOfWin = 20, FramesOfQuickFire = 5;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }

eGameMode LaneGame::Mode() const {
    if (isSingle) return eGameMode::WeeklyChallenge;
    switch (stage->stageType) {
        case StageType::TrickShot: return isAmongFriends ? eGameMode::TrickShotBattle_Friend : eGameMode::TrickShotBattle;
        case StageType::Matching100: return isAmongFriends ? eGameMode::PinExpansionBattle_Friend : eGameMode::PinExpansionBattle;
        case StageType::Quickfire: return eGameMode::QuickFire;
        default: return isAmongFriends ? eGameMode::FriendBattle : eGameMode::NormalBattle;
    }
}

struct Lane::Seat {
    int                    pid = 0;
    std::unique_ptr<Rival> rival;  // none: a person
    Bowler                 bowler;
    int64_t                stake   = 0;
    bool                   isReady = false, wantsRematch = false;
    bool                   isRolling = false, hasUsedItem = false;
    int                    rewinds = 0;
    std::set<int>          pickedBoxes;     // by frame
    int                    goal       = 0;  // how far his mission has come
    bool                   hasCleared = false;
    double                 lastThrow  = 0;
    double                 awaySince  = -1;  // below 0: he is here
    double                 awayFor    = 0;
};

Lane::Lane(House& house, LaneGame newGame, const std::vector<int>& pids, std::unique_ptr<Rival> rival)
    : house(house),
      game(std::move(newGame)) {
    for (const int pid : pids) seats.push_back(std::make_unique<Seat>(Seat{.pid = pid}));
    if (rival) {
        const int pid = rival->GetProfile().info.m_i32PID;
        seats.push_back(std::make_unique<Seat>(Seat{.pid = pid, .rival = std::move(rival)}));
    }
    first = static_cast<size_t>(Random::Range(0, static_cast<int>(seats.size())));
    for (size_t i = 0; i < seats.size(); ++i)
        if (IsBeginner(*seats[i])) first = i;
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

template <class Message, class... Args>
void Lane::Tell(const Seat& seat, Message message, const Args&... args) {
    if (const Player* player = PlayerAt(seat)) player->Tell(message, args...);
}
template <class Message, class... Args>
void Lane::TellAll(Message message, const Args&... args) {
    for (const auto& seat : seats) Tell(*seat, message, args...);
}

void Lane::After(double seconds, std::function<void()> what) {
    if (seconds <= 0) return what();
    later.emplace(house.Now() + seconds, std::move(what));
}

// ---- before the game -----------------------------------------------------------------------------------------------

void Lane::Meet() {
    state        = State::Meeting;
    deadline     = house.Now() + Config().StartReqWaittingPeriod();
    const int a  = Random::Range(0, 256);
    standingCode = static_cast<uint8_t>(a);
    fallenCode   = static_cast<uint8_t>(a + Random::Range(1, 256));
    DrawLayouts();
    mission = game.isSingle || game.IsQuickFire() || game.PinCount() > 10 ? 0 : Missions::Instance().Draw();
    for (const auto& seat : seats) {
        seat->isReady      = seat->rival != nullptr;
        seat->wantsRematch = seat->isRolling = false;
        seat->stake = seat->rewinds = 0;
        seat->lastThrow = seat->awayFor = 0;
        seat->pickedBoxes.clear();
        seat->goal       = 0;
        seat->hasCleared = false;
        seat->bowler.Begin(game.stage->maxFrame, game.PinCount(), game.IsQuickFire());
        const Player* player = PlayerAt(*seat);
        if (!player) continue;
        const Seat&   other  = OtherOf(*seat);
        const Player* person = PlayerAt(other);
        const Profile shown  = person ? ProfileOf(house.players, *player, *person) : other.rival->GetProfile();
        player->Tell(&GS2C::ReadyToStartVer2Req, shown.info, shown.ball, shown.pins, shown.lane,
                     static_cast<int>(shown.achievements.size()), shown.achievements, layouts, boxes, mission, shown.records,
                     shown.alley, standingCode, fallenCode, shown.isVip);
    }
}

/// What stands on the lane in each frame, the same for both.
void Lane::DrawLayouts() {
    layouts = boxes = {};
    if (game.IsQuickFire()) return;
    std::vector<int32_t> drawn = {0};  // a free lane
    if (game.IsTrickShot()) {
        // The first stage has the easy ones, the next also the harder ones, and so on.
        const auto stages = StageInfoManager::Instance()->GetStageInfos(StageType::TrickShot);
        const auto place  = std::ranges::find(stages, game.stage->id, [](const auto& stage) { return stage->id; });
        drawn             = TrickShotInfoManager::Instance()->LanesUpTo(static_cast<int>(place - stages.begin()) + 1);
    }
    for (int frame = 1; frame <= game.stage->maxFrame; ++frame) {
        int32_t layout = drawn.empty() ? 0 : Random::Pick(std::span(drawn));
        if (game.isSingle && frame > 2) layout = Random::Range(0, game.challengeID + 1);
        layouts.Add(static_cast<uint8_t>(frame), layout);
    }
    if (!game.stage->isQuestionBox) return;
    std::vector<int32_t> fitting;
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

int64_t Lane::FeeAfter(int count) const {
    const int rate = game.isAmongFriends ? Config().FriendsRebattleGrowthRate() : Config().RebattleGrowthRate();
    const int most = game.isAmongFriends ? Config().FriendsRebattleLimitGrowthCount() : Config().RebattleLimitGrowthCount();
    int64_t   next = game.stage->entryChip;
    for (int i = 0; i < std::min(count, most); ++i) next *= rate;
    return next;
}

/// Both put in the same: what the poorer one can. False if somebody has nothing to play for any more.
bool Lane::TakeStakes() {
    static int64_t last = 0;
    number = last = std::max(last + 1, UnixNow() * 1000);  // never again, whoever was killed before
    if (game.isSingle) return PlayerAt(*seats[0])->Spend(Value::Hearts, 1);
    fee = FeeAfter(rematches);
    for (const auto& seat : seats)
        if (const Player* player = PlayerAt(*seat)) fee = std::min(fee, player->Get(Value::Chips));
    for (const auto& seat : seats) {
        seat->stake = fee;
        if (Player* player = PlayerAt(*seat)) {
            player->Spend(Value::Chips, fee);
            house.Query("INSERT INTO stakes VALUES (?, ?, ?)", {number, seat->pid, fee});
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
    deadline          = 0;
    const int64_t pot = fee * static_cast<int64_t>(seats.size());
    if (!game.IsQuickFire()) {
        for (size_t i = 0; i < seats.size(); ++i)
            Tell(*seats[i], &GS2C::NotifyStartGame, static_cast<uint64_t>(number), static_cast<uint8_t>(i == first ? 1 : 2), fee,
                 pot);
        return OpenTurn(*seats[first]);
    }
    const DateTime now = WallClock::UtcNow();
    TellAll(&GS2C::NotifyStartQuickFireGame, static_cast<uint64_t>(number), fee, pot, now + TimeSpan::FromSeconds(QuickFireDelay),
            now);
    deadline = house.Now() + QuickFireDelay + game.stage->timeLimit / 1000.0;
    for (const auto& seat : seats)
        if (seat->rival) After(QuickFireDelay, [this, &seat = *seat] { PlayRival(seat); });
}

bool Lane::IsBeginner(const Seat& seat) {
    const Player* player = PlayerAt(seat);
    return player && player->Get(Value::BeginnerGames) < BeginnerGames;
}

// ---- the game ------------------------------------------------------------------------------------------------------

bool Lane::HasTurn(const Seat& seat) const {
    if (state != State::Playing) return false;
    return game.IsQuickFire() || (isTurnOpen && seats[turn].get() == &seat);
}

void Lane::OpenTurn(Seat& seat) {
    turn             = &seat == seats.front().get() ? 0 : 1;
    isTurnOpen       = true;
    seat.isRolling   = false;
    seat.hasUsedItem = false;
    if (game.isSingle) return;  // he may pause
    double limit = Config().RoundLimitPeriod();
    if (IsBeginner(seat)) limit *= std::max(1, Config().TutorialTurnTimeBonusRate());
    const bool isNewFrame = std::ranges::count(seat.bowler.Standing(), false) == 0;
    if (game.IsTrickShot() && isNewFrame) limit += Config().TrickShotBonusPeriod();
    deadline = house.Now() + limit + WireTime;
    if (seat.rival) PlayRival(seat);
}

void Lane::OnStartRound(Player& player) {
    Seat* seat = SeatOf(player);
    if (!seat || !HasTurn(*seat) || seat->isRolling) return;
    if (game.IsQuickFire()) {
        seat->isRolling = house.Now() < deadline;
        return;
    }
    seat->isRolling = true;
    deadline        = game.isSingle ? 0 : house.Now() + Config().RoundLimitPeriod() + WireTime;
}

void Lane::OnBallPath(Player& player, int16_t time, const CNewBowlingVector& place) {
    if (const Seat* seat = SeatOf(player); seat && HasTurn(*seat) && !game.isSingle)
        Tell(OtherOf(*seat), &GS2C::NotifyNewBallPath, seat->pid, time, place);
}
void Lane::OnTrickShotBallPath(Player& player, int16_t time, const CNewBowlingVector& place, float hurdleTime,
                               const CCollisionObstacle& hit) {
    if (const Seat* seat = SeatOf(player); seat && HasTurn(*seat) && !game.isSingle)
        Tell(OtherOf(*seat), &GS2C::NotifyNewBallPathForTrickShot, seat->pid, time, place, hurdleTime, hit);
}
void Lane::OnPinPath(Player& player, int16_t time, const std::vector<CBowlingVector>& pins) {
    const Seat* seat = SeatOf(player);
    if (seat && HasTurn(*seat) && !game.isSingle && pins.size() <= static_cast<size_t>(game.PinCount()))
        Tell(OtherOf(*seat), &GS2C::NotifyNewPinPath, seat->pid, time, pins);
}

void Lane::OnScore(Player& player, const std::vector<uint8_t>& codes, bool isGutter) {
    std::vector<bool> standing;
    for (const uint8_t code : codes) standing.push_back(code == standingCode);
    OnScore(player, standing, isGutter);
}

void Lane::OnScore(Player& player, const std::vector<bool>& standing, bool isGutter) {
    Seat* seat = SeatOf(player);
    if (!seat || !HasTurn(*seat)) return;
    if (game.IsQuickFire()) {
        const bool isTooSoon = house.Now() - std::max(seat->lastThrow, playedSince + QuickFireDelay) < QuickestThrow;
        if (isTooSoon || (house.Now() >= deadline && !seat->isRolling)) return;
        return EndQuickFireThrow(*seat, seat->bowler.Throw(standing, isGutter), isGutter);
    }
    if (!seat->isRolling && !game.isSingle) return;  // that was a throw whose time is over
    const int fallen = seat->bowler.Throw(standing, isGutter);
    if (!game.isSingle) return EndThrow(*seat, fallen, isGutter, OtherOf(*seat).rival ? 0 : ViewLag);
    seat->hasUsedItem = false;  // he goes on by himself
    if (seat->bowler.HasEndedGame()) FinishByScore();
}

void Lane::TellThrow(const Seat& to, const Seat& thrower, int fallen, const std::vector<bool>& standing, bool isGutter) {
    const auto count = static_cast<uint8_t>(fallen);
    if (game.PinCount() == 10) return Tell(to, &GS2C::NotifyPlayResult, thrower.pid, 0, count, count, standing, isGutter);
    std::vector<uint8_t> codes;
    for (const bool stands : standing) codes.push_back(stands ? standingCode : fallenCode);
    Tell(to, &GS2C::NotifyPlayPinExpansionResult, thrower.pid, 0, count, count, codes, isGutter);
}

/// Who watches hears of it only when he has seen it. The thrower hears it at once, but does not throw again before that.
void Lane::EndThrow(Seat& seat, int fallen, bool isGutter, double lag) {
    isTurnOpen = seat.isRolling = false;
    deadline                    = 0;
    Seat&      other            = OtherOf(seat);
    const bool isTheEnd         = seat.bowler.HasEndedGame() && other.bowler.HasEndedGame();
    Seat&      next             = seat.bowler.HasEndedFrame() ? other : seat;
    TellThrow(seat, seat, fallen, seat.bowler.Standing(), isGutter);
    LookAtMission(seat, false, false);
    if (!isTheEnd && &next == &other) Tell(seat, &GS2C::NotifyNextPlayer, next.pid);
    After(lag, [this, &seat, &other, &next, fallen, standing = seat.bowler.Standing(), isGutter, isTheEnd] {
        TellThrow(other, seat, fallen, standing, isGutter);
        if (isTheEnd) return FinishByScore();
        Tell(other, &GS2C::NotifyNextPlayer, next.pid);
        if (&next == &seat) Tell(seat, &GS2C::NotifyNextPlayer, next.pid);
        OpenTurn(next);
    });
}

void Lane::EndQuickFireThrow(Seat& seat, int fallen, bool isGutter) {
    seat.isRolling = seat.hasUsedItem = false;
    seat.lastThrow                    = house.Now();
    const Seat& other                 = OtherOf(seat);
    Tell(seat, &GS2C::NotifyPlayQuickFireResult, seat.pid, static_cast<uint8_t>(fallen), isGutter, seat.bowler.Score());
    Tell(other, &GS2C::NotifyOpponentPlayQuickFireResult, other.pid, seat.pid, seat.bowler.Score());
}

void Lane::PlayRival(Seat& seat) {
    const Seat&        other  = OtherOf(seat);
    const int32_t*     layout = layouts.Find(static_cast<uint8_t>(seat.bowler.Frame() + seat.bowler.HasEndedFrame()));
    const Rival::Throw thrown = seat.rival->NextThrow(seat.bowler, other.bowler, layout ? *layout : 0);
    if (!thrown.ballPath.empty())
        Tell(other, &GS2C::NotifyBinaryRoundPath, seat.pid, thrown.isClassic, thrown.ballPath, thrown.pinPath);
    After(thrown.seconds + (game.IsQuickFire() ? 0 : ViewLag), [this, &seat, thrown] {
        const int fallen = seat.bowler.Throw(thrown.standing, thrown.isGutter);
        if (!game.IsQuickFire()) return EndThrow(seat, fallen, thrown.isGutter, 0);
        EndQuickFireThrow(seat, fallen, thrown.isGutter);
        if (house.Now() < deadline) PlayRival(seat);
    });
}

void Lane::EndTurnByClock() {
    Seat& seat = *seats[turn];
    TellAll(&GS2C::NotifyExpiredRemainTime, seat.pid);
    seat.bowler.MissThrow();
    EndThrow(seat, 0, false, 0);
}

// ---- things on the way ---------------------------------------------------------------------------------------------

void Lane::OnUseItem(Player& player, int item) {
    Seat*      seat   = SeatOf(player);
    const auto answer = [&](COMMON_ERROR_CODE code) {
        player.Tell(&GS2C::UseItemAck, player.Pid(), code == ERROR_SUCCESS, static_cast<int>(code), item,
                    static_cast<int>(player.Get(Value::Item, item)));
    };
    if (!seat || state != State::Playing) return answer(ERROR_PROGRESS_BATTLE_USEITEM_ISNOT_BATTLE);
    if (!HasTurn(*seat)) return answer(ERROR_PROGRESS_BATTLE_USEITEM_ISNOT_MY_TURN);
    const auto price = PriceOfItem(item);
    if (!price) return answer(ERROR_PROGRESS_BATTLE_USEITEM_INVALID_ITEMID);
    if (seat->hasUsedItem) return answer(ERROR_PROGRESS_BATTLE_USEITEM_DUPLICATED_REQUEST);
    if (player.Get(Value::Item, item) > 0)
        player.Add(Value::Item, item, -1, Player::Told::Quietly);  // the answer tells how many are left
    else if (price->second <= 0 || !player.Spend(price->first, price->second))
        return answer(ERROR_PROGRESS_BATTLE_USEITEM_LACKOF_ITEMCOST);
    seat->hasUsedItem = true;
    answer(ERROR_SUCCESS);
    if (&OtherOf(*seat) != seat)
        Tell(OtherOf(*seat), &GS2C::UseItemAck, player.Pid(), true, static_cast<int>(ERROR_SUCCESS), item,
             static_cast<int>(player.Get(Value::Item, item)));
}

void Lane::OnPickBox(Player& player, int id) {
    Seat* seat = SeatOf(player);
    if (!seat || !HasTurn(*seat)) return;
    const int      frame = seat->bowler.Frame() + seat->bowler.HasEndedFrame();
    const int32_t* here  = boxes.Find(static_cast<uint8_t>(frame));
    const auto     box   = QuestionBoxInfoManager::Instance()->GetQuestionBoxItemInfo(id);
    if (!here || *here != id || !box || !seat->pickedBoxes.insert(frame).second) return;
    const auto amount = static_cast<int32_t>(box->amount);
    switch (box->type) {
        case QuestionBoxType::Cash: player.Pay({RewardType::Cash, 0, amount}); break;
        case QuestionBoxType::Chip: player.Pay({RewardType::Chip, 0, amount}); break;
        case QuestionBoxType::Ticket: player.Pay({RewardType::Ticket, 0, amount}); break;
        case QuestionBoxType::InGameItem: player.Pay({RewardType::Item, box->itemId, amount}); break;
        default: break;
    }
}

/// Takes back the frame before the open one, for its price.
void Lane::OnRewind(Player& player) {
    Seat*      seat  = SeatOf(player);
    const int  frame = seat ? seat->bowler.Frame() + seat->bowler.HasEndedFrame() - 1 : 0;
    const bool isPossible =
        seat && game.isSingle && state == State::Playing && frame >= 1 && seat->rewinds < Config().RewindMaxCount();
    if (!isPossible || !player.Spend(ValueOf(Config().RewindCostType()), Config().RewindCostValue()))
        return player.Tell(&GS2C::RollBackFrameAck, false, 0);
    ++seat->rewinds;
    seat->bowler.Rewind(frame);
    player.Tell(&GS2C::RollBackFrameAck, true, frame);
}

/// Players say what stands ready for them, and nothing else.
void Lane::OnChat(Player& player, const std::string& key) {
    static const std::set<std::string> phrases = [] {
        std::set<std::string> all = {"Game_Chat_NoMoney"};
        for (int i = 0; i < BowlingDefine::networkChatCount; ++i) all.insert("Game_Chat_" + std::to_string(i));
        return all;
    }();
    if (SeatOf(player) && phrases.contains(key)) TellAll(&GS2C::NotifySendChat, player.Pid(), key);
}

void Lane::OnBackground(Player& player, uint8_t stage) {
    if (const Seat* seat = SeatOf(player); seat && !game.isSingle) Tell(OtherOf(*seat), &GS2C::NotifyChangeStage, stage);
}

void Lane::OnWorn(Player& player, EquipTitleType type) {
    const Seat* seat = SeatOf(player);
    if (!seat || game.isSingle) return;
    const Seat&   other   = OtherOf(*seat);
    constexpr int Success = static_cast<int>(ERROR_SUCCESS);
    if (type == EquipTitleType::Ball) Tell(other, &GS2C::ChangeInGameEquipBallAck, seat->pid, true, Success, BallOf(player));
    if (type == EquipTitleType::Pin)
        Tell(other, &GS2C::ChangeInGameEquipPinAck, seat->pid, true, Success, PinsOf(player).m_i32ID);
    if (type == EquipTitleType::Lane)
        Tell(other, &GS2C::ChangeInGameEquipLaneAck, seat->pid, true, Success, LaneOf(player).m_i32ID);
}

// ---- coming and going ----------------------------------------------------------------------------------------------

void Lane::OnLeave(Player& player) {
    if (Seat* seat = SeatOf(player)) Leave(*seat, OtherOf(*seat).awaySince >= 0);
}

/// Both get the result, since the leaver waits for it too. Whoever is away when the other one has had enough has lost.
void Lane::Leave(Seat& seat, bool hasWon) {
    Seat& other = OtherOf(seat);
    if (&other != &seat) Tell(other, &GS2C::NotifyPlayerLeave);
    if (state == State::Playing && seat.bowler.HasEndedGame() && other.bowler.HasEndedGame())
        FinishByScore();
    else if (state == State::Playing)
        Finish(End::Leave, &other == &seat ? nullptr : hasWon ? &seat : &other);
    Close();
}

void Lane::OnAway(Player& player, bool isAway) {
    Seat* seat = SeatOf(player);
    if (!seat || isAway == (seat->awaySince >= 0)) return;
    const double now = house.Now();
    if (isAway) {
        seat->awaySince = now;
    } else {
        const double gone = now - std::exchange(seat->awaySince, -1);
        seat->awayFor += gone;
        if (deadline > 0 && !game.IsQuickFire() && HasTurn(*seat)) deadline += gone;
    }
    OnBackground(player, isAway);
}

void Lane::Move() {
    const double now = house.Now();
    while (!later.empty() && later.begin()->first <= now) later.extract(later.begin()).mapped()();

    for (const auto& seat : seats)
        if (state != State::Over && seat->awaySince >= 0 && seat->awayFor + now - seat->awaySince > LongestAbsence * house.pace)
            return Leave(*seat, false);

    if (deadline <= 0 || now < deadline) return;
    switch (state) {
        case State::Meeting: TellAll(&GS2C::NotifyExpiredStartAckTime); return Close();
        case State::Result: TellAll(&GS2C::NotifyExpiredReBattleWaittingTime); return Close();
        case State::Over: return;
        case State::Playing: break;
    }
    if (game.IsQuickFire()) {  // a ball that rolls still counts, but not for ever
        const bool isRolling = std::ranges::any_of(seats, [](const auto& seat) { return seat->isRolling; });
        if (!isRolling || now > deadline + Config().RoundLimitPeriod()) FinishByScore();
    } else if (seats[turn]->awaySince < 0) {
        EndTurnByClock();
    }
}

double Lane::NextDue() const {
    double due = later.empty() ? house.Now() + 3600 : later.begin()->first;
    if (deadline > 0) due = std::min(due, deadline);
    for (const auto& seat : seats)
        if (seat->awaySince >= 0) due = std::min(due, seat->awaySince + LongestAbsence * house.pace - seat->awayFor);
    return due;
}

void Lane::Abandon() {
    house.Do([&] { TellAll(&GS2C::NotifyPlayerLeave); });
    Close();
}

void Lane::Close() {
    state = State::Over;
    later.clear();
}

// ---- the end -------------------------------------------------------------------------------------------------------

/// The first mission of a day brings the first reward, the next one the next.
static void PayMission(Player& player) {
    if (player.Get(Value::MissionTime) <= UnixNow()) {
        player.Set(Value::MissionsDone, 0);
        player.Set(Value::MissionTime, (UnixNow() / CommonDefine::DaytoSec + 1) * CommonDefine::DaytoSec);
    }
    player.Add(Value::MissionsDone, 1);
    player.Pay(Missions::Instance().RewardOf(static_cast<int>(player.Get(Value::MissionsDone))));
}

void Lane::FinishByScore() {
    const int a = seats.front()->bowler.Score(), b = seats.back()->bowler.Score();
    Finish(End::ShowDown, a == b ? nullptr : a > b ? seats.front().get() : seats.back().get());
}

void Lane::Finish(End end, Seat* winner) {
    state = State::Result;
    later.clear();
    isTurnOpen = false;
    deadline   = house.Now() + Config().RebattleWaittingPeriod();
    for (const auto& seat : seats)
        if (Player* player = PlayerAt(*seat)) {
            LookAtMission(*seat, end == End::ShowDown, winner == seat.get());
            if (seat->hasCleared) PayMission(*player);
            if (!game.isSingle) Pay(*seat, *player, end, winner);
            Note(*seat, *player, end, winner);
        }
    house.Query("DELETE FROM stakes WHERE lane = ?", {number});
    TellResult(end, winner);
    if (!game.isSingle) return;
    if (Player* player = PlayerAt(*seats[0]); player && OnSingleEnd)
        OnSingleEnd(*player, game, seats[0]->bowler, end == End::ShowDown);
    Close();
}

void Lane::Pay(Seat& seat, Player& player, End end, const Seat* winner) {
    const int64_t pot = fee * static_cast<int64_t>(seats.size());
    if (!winner) player.Add(Value::Chips, seat.stake);
    if (winner == &seat) {
        const int64_t won = game.stage->FinalWinChip(pot);
        player.Add(Value::Chips, won);
        player.Add(Value::ChipsWon, won);
    }
    if (end == End::ShowDown && winner) player.Add(Value::Chips, BenefitOf(player, winner == &seat, game.stage->id, fee));
}

/// The client counts the missions that it hears to be complete, and a goal without steps as soon as it hears of it.
void Lane::LookAtMission(Seat& seat, bool isTheEnd, bool isWin) {
    const Mission* goal   = Missions::Instance().Find(mission);
    Player*        player = PlayerAt(seat);
    if (!goal || !player || seat.hasCleared) return;
    const int progress = goal->ProgressOf(seat.bowler, isTheEnd);
    seat.hasCleared    = progress >= goal->target && (!goal->mustWin || isWin);
    if (!seat.hasCleared && (!goal->isProgress || progress == seat.goal)) return;
    seat.goal = progress;
    player->Tell(&GS2C::NotifyMissionProgress, mission, progress, seat.hasCleared);
}

void Lane::Note(Seat& seat, Player& player, End end, const Seat* winner) {
    const BowlingScoreBoard& board  = seat.bowler.Board();
    const int                frames = game.stage->maxFrame, mode = static_cast<int>(game.Mode()), score = seat.bowler.Score();
    const bool               isWin = winner == &seat && !game.isSingle;
    player.Add(Value::Played, mode, 1);
    if (isWin) player.Add(Value::Won, mode, 1);
    if (!game.isSingle) player.Set(Value::WinStreak, isWin ? player.Get(Value::WinStreak) + 1 : 0);
    player.Set(Value::BestWinStreak, std::max(player.Get(Value::BestWinStreak), player.Get(Value::WinStreak)));
    player.Add(Value::PlayTime, static_cast<int64_t>(house.Now() - playedSince));
    if (rematches > 0) player.Add(Value::Rematches, 1);
    if (game.stage->id == Config().BeginnerStageID()) {
        player.Add(Value::BeginnerGames, 1);
        if (isWin) player.Add(Value::BeginnerWins, 1);
    }

    int strikes = 0, playedFrames = 0;
    if (!game.IsQuickFire())
        for (const auto& frame : board.FrameInfos()) {
            playedFrames += frame.IsFrameComplete;
            for (const auto& round : frame.RoundInfos) {
                strikes = round.isStrike ? strikes + 1 : 0;
                player.Add(Value::Strikes, round.isStrike);
                player.Add(Value::Spares, round.isSpare);
                player.Set(Value::BestStrikes, std::max<int64_t>(player.Get(Value::BestStrikes), strikes));
            }
        }
    if (end == End::ShowDown && !game.IsQuickFire() && game.PinCount() == 10) {
        player.Add(Value::Games, frames, 1);
        player.Add(Value::GamesWon, frames, isWin);
        player.Add(Value::Points, frames, score);
        player.Set(Value::BestScore, frames, std::max<int64_t>(player.Get(Value::BestScore, frames), score));
        player.Add(Value::PerfectGames, frames, board.IsPerfectGame());
    }
    const int exp = (game.IsQuickFire() ? FramesOfQuickFire : playedFrames) * ExpOfFrame + isWin * ExpOfWin;
    player.AddExp(exp + exp * ExpRateOf(player, game.stage->id) / 100);
}

void Lane::TellResult(End end, const Seat* winner) {
    const int64_t next = FeeAfter(rematches + 1);
    const auto    kind = static_cast<uint8_t>(end);
    const int     pid  = winner ? winner->pid : 0;
    if (game.IsQuickFire()) {
        const Seat& best = winner ? *winner : *seats.front();
        const Seat& last = OtherOf(best);
        return TellAll(&GS2C::NotifyQuickFireGameResult, kind, pid, best.bowler.Score(), last.pid, last.bowler.Score(), next);
    }
    for (const auto& seat : seats) {
        const Player* player = PlayerAt(*seat);
        if (!player) continue;
        const int  mode   = static_cast<int>(game.Mode());
        const auto played = static_cast<int32_t>(player->Get(Value::Played, mode)),
                   won    = static_cast<int32_t>(player->Get(Value::Won, mode));
        player->Tell(
            &GS2C::NotifyGameResult, kind, pid, next, static_cast<uint8_t>(mode),
            CPCWeeklyChallengeStatistics_CS{.i32StageID = game.stage->id},
            CPCFriendBattleStatistics_CS{.i32StageID = game.stage->id},
            CPCNormalBattleStatistics_CS{.i32TotalPlayCnt = played, .i32TotalWinCnt = won, .i32StageID = game.stage->id});
    }
}

void Lane::OnRematch(Player& player) {
    Seat*      seat   = SeatOf(player);
    const auto refuse = [&](COMMON_ERROR_CODE code) {
        player.Tell(&GS2C::ReBattleAck, player.Pid(), false, static_cast<int>(code), false);
    };
    if (!seat || state != State::Result) return refuse(ERROR_REBATTLE_IS_NOT_REBATTLE_TIME);
    if (player.Get(Value::Chips) <= 0 && FeeAfter(0) > 0) return refuse(ERROR_JOIN_LANE_NOT_ENOUGH_ENTRY_FEE);
    if (std::exchange(seat->wantsRematch, true)) return;
    const auto agree = [this](Seat& who, bool isAllIn) {
        TellAll(&GS2C::ReBattleAck, who.pid, true, static_cast<int>(ERROR_SUCCESS), isAllIn);
        if (!seats.front()->wantsRematch || !seats.back()->wantsRematch) return;
        ++rematches;
        first = 1 - first;
        Meet();
    };
    agree(*seat, player.Get(Value::Chips) <= FeeAfter(rematches + 1));
    Seat& other = OtherOf(*seat);
    if (other.rival && state == State::Result && other.rival->WantsRematch(rematches))
        After(Random::Range(1.f, 2.5f), [agree, &other] {
            other.wantsRematch = true;
            agree(other, false);
        });
}

// ---- money ---------------------------------------------------------------------------------------------------------

void Lane::GiveBackStakes(House& house) {
    house.database.Prepare("lanes", {"CREATE TABLE stakes (lane INTEGER, pid INTEGER, chips INTEGER)"});
    house.Do([&] {
        for (const Json& row : house.Query("SELECT * FROM stakes")) {
            Player* player = house.players.Find(row["pid"].To<int>());
            if (player) player->Add(Value::Chips, row["chips"].To<int64_t>());
        }
        house.Query("DELETE FROM stakes");
    });
}

}  // namespace bowling
