/*
 * Runs one knockout cup: people join a bracket, rivals fill the rest, and winners move up until
 * the final is decided. Move has to be called again and again; it adds rivals and takes matches
 * from Ready through CreateBattleLane and Start to End. A match with a person is played on a lane
 * and ends by its callback, while one between rivals is decided at its start and ends by the
 * clock. The entrants belong to places, and matches hold plain pointers to them. Match n is fed by
 * 2n and 2n + 1.
 */
#include "server/cups/Cup.h"

#include "engine/math/Random.h"
#include "engine/storage/Settings.h"
#include "server/cups/CupRival.h"

namespace bowling {

using GS2C = OrventoGS2C::Proxy;
using enum ETOURNAMENT_MATCH_STATE;

constexpr double LongestWait = 60, RivalComesAfter = 0.4, CountDownTime = 5, LongestWay = 15;  // back to the bracket
// How long a match between two rivals seems to last: Aside while people still play in the same
// round, Watched when none do.
constexpr float  ShortestWatched = 8, LongestWatched = 14, ShortestAside = 30, LongestAside = 60, LatestAfterPeople = 3;

Cup::Cup(House& house, Matches& lanes, Stage stage, int round)
    : house(house),
      lanes(lanes),
      stage(std::move(stage)),
      round(round) {
    // Round, feeders and next match are all computed from this number. Loops that run over matches
    // directly skip entries whose number is 0.
    for (int id = FinalID; id < Places; ++id) At(id).id = id;
}

// ---- who is where --------------------------------------------------------------------------------------------------

Cup::Entrant* Cup::EntrantOf(int pid) const {
    // Whoever has left is not found, even if his entrant still stands in the bracket, so what he
    // sends later has no effect here.
    for (const auto& one : places)
        if (one && one->isHere && one->pid == pid) return one.get();
    return nullptr;
}

/// The latest one that he has come to.
Cup::Match* Cup::MatchOf(const Entrant& entrant) {
    // Numbers fall towards the final, so the first hit is the latest match. Entrants stay in the
    // sides of matches they have played, so a loser is still found in his last one.
    for (int id = FinalID; id < Places; ++id)
        if (std::ranges::find(At(id).sides, &entrant) != At(id).sides.end()) return &At(id);
    return nullptr;
}

int Cup::PeopleCount() const { return PeopleAt(0, Places); }

std::vector<int> Cup::People() const {
    std::vector<int> pids;
    for (const auto& one : places)
        if (one && one->IsPerson() && one->isHere) pids.push_back(one->pid);
    return pids;
}

/// In the part of the bracket of that width around a place.
int Cup::PeopleAt(int place, int width) const {
    // Places with the same quotient share a part: with a width of 2, places 6 and 7 both give 3
    // and are each other's first opponents.
    return static_cast<int>(std::ranges::count_if(
        places, [&](const auto& one) { return one && one->IsPerson() && one->isHere && one->place / width == place / width; }));
}

std::vector<int> Cup::FreePlaces() const {
    std::vector<int> free;
    for (int place = 0; place < Places; ++place)
        if (!places[static_cast<size_t>(place)]) free.push_back(place);
    return free;
}

void Cup::Enter(std::unique_ptr<Entrant> entrant, int place) {
    entrant->place                              = place;
    // Place 7 becomes side 1 of match FirstID + 3. The plain pointer is taken before the entrant
    // moves into places, which keeps him alive from then on.
    Match& match                                = At(FirstID + place / 2);
    match.sides[static_cast<size_t>(place % 2)] = entrant.get();
    places[static_cast<size_t>(place)]          = std::move(entrant);
}

/// As far as possible from everybody else: two people meet only in the final.
void Cup::Join(Player& player) {
    std::vector<int> free = FreePlaces();
    // The search takes the first of equals, so shuffling makes the choice among equally good
    // places random. The pairs compare the people in the same half first, and only then those in
    // the same first match.
    Random::Shuffle(free);
    const int place =
        *std::ranges::min_element(free, {}, [&](int one) { return std::pair(PeopleAt(one, Places / 2), PeopleAt(one, 2)); });
    auto entrant = std::make_unique<Entrant>();
    entrant->pid = player.Pid();
    Enter(std::move(entrant), place);
    // The first to join starts both clocks; later ones must not push them back.
    if (nextRival == 0) {
        nextRival  = house.Now() + RivalComesAfter;
        waitsUntil = house.Now() + house.patience * LongestWait;
    }

    // The newcomer gets the whole bracket, the others only the one match that he has changed.
    std::vector<CTournamentMatchHistory> bracket;
    for (int id = FinalID; id < Places; ++id) bracket.push_back(Show(At(id)));
    player.Tell(&GS2C::NotifyCompleteJoinTournament, 0, bracket);
    for (const auto& one : places)
        if (Player* other = one && one->IsPerson() && one->pid != player.Pid() ? house.players.Find(one->pid) : nullptr)
            other->Tell(&GS2C::NotifyTournamentMatchHistory, Show(At(FirstID + place / 2)));
}

/// People for whom the cup is to wait find a place kept free, but whoever is there does not wait for them for ever.
void Cup::AddRival() {
    std::vector<int> free   = FreePlaces();
    const int        people = PeopleCount(), set = Settings::Number("CupPeople");
    const int        wanted = house.Now() < waitsUntil ? std::max(1, set) : 1;
    nextRival               = house.Now() + RivalComesAfter;
    // With CupPeople at 3 and one person there, no rival comes once only two places are free.
    // After waitsUntil one person is enough, so nothing is kept back. The next try has been set
    // already, so returning here only postpones it.
    if (free.empty() || static_cast<int>(free.size()) <= wanted - people) return;  // somebody may just have come
    // Rivals are chosen to suit a guest, so somebody must have joined before this runs.
    const auto    somebody = std::ranges::find_if(places, [](const auto& one) { return one && one->IsPerson(); });
    const Player& guest    = *house.players.Find((*somebody)->pid);

    StageInfo hall;
    hall.reqLevel      = stage->nReqLevel;
    hall.entryChip     = stage->nRound1_EntryFee;
    hall.maxFrame      = stage->nFrameCnt;
    auto       rival   = std::make_unique<Entrant>();
    const auto isKnown = [&](const std::string& name) {
        return std::ranges::any_of(
            places, [&](const auto& one) { return one && one->rival && one->rival->GetProfile().info.m_strNickName == name; });
    };
    // The first draw needs no check, as there is no rival yet who could be asked for his name.
    // After 20 draws even a name already in the cup is taken, so that the loop ends.
    for (int tries = 0; tries == 0 || (tries < 20 && isKnown(rival->rival->GetProfile().info.m_strNickName)); ++tries)
        rival->rival = lanes.RivalFor(guest, hall);
    rival->pid = rival->rival->GetProfile().info.m_i32PID;

    Random::Shuffle(free);
    // Rivals go to the half with the most people. That leaves room in the other one, where Join
    // wants to put the next person.
    const int place = *std::ranges::max_element(free, {}, [&](int one) { return PeopleAt(one, Places / 2); });
    Enter(std::move(rival), place);
    TellMatch(At(FirstID + place / 2));
}

// ---- what people do ------------------------------------------------------------------------------------------------

void Cup::OnThrow(const Player& player) {
    if (Entrant* who = EntrantOf(player.Pid())) who->hasThrown = true;
}
bool Cup::HasThrown(const Player& player) const {
    const Entrant* who = EntrantOf(player.Pid());
    return who && who->hasThrown;
}

void Cup::OnLeaveMatch(Player& player, int matchID) {
    Entrant*     who   = EntrantOf(player.Pid());
    const Match* match = who ? MatchOf(*who) : nullptr;
    if (!match) return;
    // Leaving a running match gives up the lane. Otherwise he has returned from a finished one: a
    // winner already stands in his next match, which IsDue holds back until isBack is set.
    if (match->state == Start && match->id == matchID)
        lanes.Leave(player);
    else
        who->isBack = true;
}

void Cup::OnLeave(Player& player) {
    Entrant* who = EntrantOf(player.Pid());
    if (!who) return;
    Match* match = MatchOf(*who);
    if (match->state == Start) lanes.Leave(player);
    who->isHere = false;
    // While the bracket fills, his place becomes free again, and the side must be cleared too, for
    // it points to the entrant destroyed here. Later he stays in the bracket as missing, and
    // EndsWithoutGame takes him out of a match still to come.
    if (isFilling) {
        std::ranges::replace(match->sides, who, nullptr);
        places[static_cast<size_t>(who->place)] = nullptr;
        TellMatch(*match);
    }
    isOver = isOver || PeopleCount() == 0;
}

// ---- the course of a match -----------------------------------------------------------------------------------------

void Cup::Move() {
    if (isFilling && house.Now() >= nextRival) AddRival();
    // Once full, the bracket never opens again, and only then can matches begin.
    isFilling = isFilling && !FreePlaces().empty();
    // A winner moves to a lower number, which this loop has already passed, so his next match is
    // first looked at in the next call.
    for (int id = FinalID; id < Places && !isOver; ++id) Step(At(id));
}

double Cup::NextDue() const {
    // A time on the house's clock: 0 if a match can begin at once, an hour ahead if nothing else
    // is due. Matches on a lane have no due time and do not count, as their end comes from the
    // lane.
    double due = isFilling ? nextRival : house.Now() + 3600;
    for (const Match& match : matches)
        if (match.state == Ready && IsDue(match))
            due = 0;
        else if (match.state != Ready && match.due > 0)
            due = std::min(due, match.due);
    return due;
}

void Cup::Step(Match& match) {
    if (match.state == Ready && IsDue(match)) return CountDown(match);
    // A due time of 0 means that no clock runs: the match is on a lane, has ended, or still waits
    // for its feeders.
    if (match.due <= 0 || house.Now() < match.due) return;
    if (match.state == CreateBattleLane) return Begin(match);
    if (match.state == Start) End(match, EWIN_TYPE::Win, match.sides[match.isLeftBetter ? 0 : 1]);
}

/// Its players are known, and whoever has won is back from his last one.
bool Cup::IsDue(const Match& match) const {
    if (isFilling || match.id < FinalID) return false;
    // First matches wait for nobody once the bracket is full. Later ones need both feeders ended,
    // and then everybody back or the time from SendOn run out.
    if (match.id >= FirstID) return true;
    // The state is written in full because a plain End would name the member function here.
    if (At(match.id * 2).state != ETOURNAMENT_MATCH_STATE::End || At(match.id * 2 + 1).state != ETOURNAMENT_MATCH_STATE::End)
        return false;
    const bool isEverybodyBack =
        std::ranges::all_of(match.sides, [&](const Entrant* one) { return !one || one->isBack || IsMissing(*one); });
    return isEverybodyBack || house.Now() >= match.due;
}

bool Cup::IsMissing(const Entrant& entrant) const {
    return !entrant.isHere || (entrant.IsPerson() && lanes.LaneOf(entrant.pid));  // he has begun something else
}

bool Cup::EndsWithoutGame(Match& match) {
    // Asked before the countdown and again after it, since somebody may go in between. When this
    // returns false, both sides are filled, and the callers rely on that.
    for (Entrant*& side : match.sides) {
        if (!side || !IsMissing(*side)) continue;
        if (side->isHere) OnOut(side->pid);
        side->isHere = false;
        side         = nullptr;
    }
    isOver = PeopleCount() == 0;
    if (isOver) return true;
    const auto& [left, right] = match.sides;
    if (left && right) return false;
    // With one side left he wins without a game; with none the match ends without a winner, and
    // the next one gets an empty side.
    Entrant* winner = left ? left : right;
    End(match, winner ? EWIN_TYPE::UnearnedWin : EWIN_TYPE::None, winner);
    return true;
}

void Cup::CountDown(Match& match) {
    if (EndsWithoutGame(match)) return;
    match.state = CreateBattleLane;
    match.due   = house.Now() + CountDownTime;
    TellMatch(match);
    for (const Entrant* one : match.sides)
        if (one->IsPerson())
            house.players.Find(one->pid)->Tell(&GS2C::NotifyReadyToStartTournamentMatch, static_cast<int>(CountDownTime));
}

void Cup::Begin(Match& match) {
    if (EndsWithoutGame(match)) return;
    match.state = Start;
    match.due   = 0;
    TellMatch(match);
    if (match.HasPerson()) return BeginLane(match);
    const int phase    = RoundOf(match.id);
    // The result is fixed now and kept in isLeftBetter; Step announces it when the due time has
    // passed.
    match.isLeftBetter = CupRival::Beats({match.sides[0]->rival, phase}, {match.sides[1]->rival, phase}, stage->nFrameCnt);
    // While people of this round still play, the match may take long, as HurryBoards shortens it
    // when they have finished.
    const bool isAside = std::ranges::any_of(matches, [&](const Match& one) {
        return one.id && RoundOf(one.id) == phase && one.HasPerson() && one.state != ETOURNAMENT_MATCH_STATE::End;
    });
    match.due          = house.Now() + static_cast<double>(isAside ? Random::Range(ShortestAside, LongestAside)
                                                                   : Random::Range(ShortestWatched, LongestWatched));
}

void Cup::BeginLane(Match& match) {
    std::vector<int>       people;
    std::unique_ptr<Rival> rival;
    for (Entrant* one : match.sides) {
        // A person counts as away from now until OnLeaveMatch reports him back; a rival is always
        // back.
        one->isBack = !one->IsPerson();
        // At least one side is a person here, so there is at most one rival to pass on.
        if (one->IsPerson())
            people.push_back(one->pid);
        else
            rival = std::make_unique<CupRival>(one->rival, RoundOf(match.id));
    }
    auto hall       = std::make_shared<StageInfo>();
    hall->id        = stage->nID;
    hall->stageType = CommonDefine::StageType::Matching;
    hall->maxFrame  = stage->nFrameCnt;
    auto game       = std::make_shared<CupMatch>();
    game->stage     = stage;
    game->first     = match.sides[0]->IsPerson() ? 0 : 1;
    // The lane reports the winner's pid, or 0 for a draw. The callback holds this cup and the
    // match by reference, so both must stay where they are until the game has ended.
    game->OnEnd     = [this, &match](int winner) {
        const auto side = std::ranges::find_if(match.sides, [&](const Entrant* one) { return one->pid == winner; });
        End(match, winner ? EWIN_TYPE::Win : EWIN_TYPE::Draw, winner ? *side : nullptr);
    };
    lanes.Open({.stage = hall, .cup = game}, people, std::move(rival));
}

void Cup::End(Match& match, EWIN_TYPE how, Entrant* winner) {
    match.state  = ETOURNAMENT_MATCH_STATE::End;
    match.how    = how;
    match.winner = winner;
    match.due    = 0;

    const auto [left, right] = match.sides;
    const auto pidOf         = [](const Entrant* one) { return one && one->IsPerson() ? one->pid : 0; };
    // The winner comes first; if right wins, left is second. Without a winner left comes first,
    // and either may be null.
    Entrant*   first         = winner ? winner : left;
    Entrant*   second        = first == left ? right : left;
    Prizes     prizes;
    if (match.id == FinalID) prizes = OnFinal(how, pidOf(first), pidOf(second));

    const bool isPlayed = how == EWIN_TYPE::Win || how == EWIN_TYPE::Draw;
    const int  actor    = winner ? Show(*winner, match.id).i32ActorID : 0;
    for (const Entrant* one : match.sides) {
        if (!pidOf(one)) continue;
        const bool isWinner = one == winner, isWithRival = !pidOf(one == left ? right : left);
        // A win without a game brings no result message; people learn of it from the match record
        // below.
        if (isPlayed)
            house.players.Find(one->pid)->Tell(&GS2C::NotifyResultMatchForTournament, match.id, how, actor,
                                               COmniataTournament{.i32StageID = stage->nID,
                                                                  .btRoundID  = static_cast<uint8_t>(round),
                                                                  .btGameID   = static_cast<uint8_t>(match.id),
                                                                  .btResult   = isWinner,
                                                                  .bIsWithAI  = isWithRival});
        // After a draw there is no winner, so both are out and nobody is sent on.
        if (!isWinner) OnOut(one->pid);
    }
    // The finished match is told before SendOn tells of the next one, so clients see them in that
    // order.
    TellMatch(match);
    if (match.id != FinalID) return SendOn(match);

    const auto shown = [&](const Entrant* one) { return one ? Show(*one, FinalID) : CTournamentBaseEntry(); };
    TellAll(&GS2C::NotifyResultTournament, how, shown(first), prizes.champion, shown(second), prizes.runnerUp);
    isOver = true;
}

/// The winner finds his next match.
void Cup::SendOn(const Match& match) {
    Match& next = At(match.id / 2);
    // Set even without a winner, and again by the second feeder, so the wait for people to return
    // counts from the later of the two ends.
    next.due    = house.Now() + LongestWay;
    if (match.winner) {
        // The winner of match 5 becomes side 1 of match 2, that of match 4 side 0.
        next.sides[static_cast<size_t>(match.id % 2)] = match.winner;
        TellMatch(next);
    }
    HurryBoards(RoundOf(match.id));
}

/// Nobody waits for the house's people once those of the round have ended their games.
void Cup::HurryBoards(int phase) {
    const auto isOf      = [&](const Match& one) { return one.id && RoundOf(one.id) == phase; };
    const bool isAnyLeft = std::ranges::any_of(
        matches, [&](const Match& one) { return isOf(one) && one.HasPerson() && one.state != ETOURNAMENT_MATCH_STATE::End; });
    const bool hadPeople = std::ranges::any_of(matches, [&](const Match& one) { return isOf(one) && one.HasPerson(); });
    // A round in which no person played keeps its times, as those were drawn from the short range.
    if (isAnyLeft || !hadPeople) return;
    for (Match& one : matches)
        if (isOf(one) && one.state == Start && one.due > 0)
            one.due = std::min(one.due, house.Now() + static_cast<double>(Random::Range(1.f, LatestAfterPeople)));
}

// ---- what is told --------------------------------------------------------------------------------------------------

template <class Message, class... Args>
void Cup::TellAll(Message message, const Args&... args) const {
    // Whoever is out of the running but has not left still gets the news.
    for (const auto& one : places)
        if (one && one->IsPerson() && one->isHere) house.players.Find(one->pid)->Tell(message, args...);
}

/// Labels show what the record calls an id, so it is a name.
CTournamentBaseEntry Cup::Show(const Entrant& entrant, int matchID) const {
    CTournamentBaseEntry entry;
    // Each shift halves the number of places: place 13 shifted by 2 gives 3, his position among
    // the entrants of that round.
    entry.i32Seed = entrant.place >> RoundOf(matchID);
    if (entrant.rival) {
        const CActorInfo_Opponent info = CupRival(entrant.rival, 0).GetProfile().info;
        entry.i32ActorID               = info.m_i32ActorID;
        entry.strUID                   = info.m_strNickName;
        entry.strFacebookUID           = info.m_strFacebookUID;
        entry.i32Level                 = info.m_i32Level;
        return entry;
    }
    // The house must still know a person shown here, even one who has left, since a full bracket
    // keeps its entrants.
    const Player& player = *house.players.Find(entrant.pid);
    const int     mode   = static_cast<int>(eGameMode::Tournament);
    entry.i32ActorID     = player.ActorID();
    entry.strUID         = player.Name();
    entry.strFacebookUID = player.GetAccount().social;
    entry.i32Level       = static_cast<int>(player.Get(Value::Level));
    entry.i32WinCnt      = static_cast<int>(player.Get(Value::Won, mode));
    // Whatever was played and not won counts as lost, draws too.
    entry.i32LoseCnt     = static_cast<int>(player.Get(Value::Played, mode)) - entry.i32WinCnt;
    return entry;
}

CTournamentMatchHistory Cup::Show(const Match& match) const {
    CTournamentMatchHistory shown;
    shown.i32MatchID  = match.id;
    shown.eMatchType  = *MatchTypeOf(match.id);
    shown.eMatchState = match.state;
    shown.eWinType    = match.how;
    // Empty sides are left out, so the list can be shorter than two, and its first entry may be
    // the right side.
    for (const Entrant* one : match.sides)
        if (one) shown.listMatchEntries.push_back(Show(*one, match.id));
    if (match.winner) shown.i32WinnerActorID = Show(*match.winner, match.id).i32ActorID;
    return shown;
}

void Cup::TellMatch(const Match& match) const { TellAll(&GS2C::NotifyTournamentMatchHistory, Show(match)); }

}  // namespace bowling
