/*
 * Brings players to lanes and passes on what they send to the lane where they sit. A join opens a
 * single game, pairs the player with someone waiting at the same stage, or puts him in the queue,
 * where SendRivals finds him a rival once he has waited long enough. The vector of lanes owns the
 * games, while laneOf only points into it, so its entries must go before their lane does. Move
 * advances the lanes that are due, removes the finished ones and serves the queue; NextDue tells
 * when it is needed again.
 */
#include "server/matches/Matches.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Modes.h"
#include "engine/math/Random.h"
#include "protocol/PathRecords.h"

namespace bowling {

using CommonDefine::StageType;
using enum COMMON_ERROR_CODE;

constexpr uint8_t SingleGame = 1;  // as joining a lane tells it

Matches::Matches(House& house, std::unique_ptr<Rivals> rivals) : Room(house), rivals(std::move(rivals)) {
    Serve(stub.JoinLaneReq, this, &Matches::OnJoin);
    Serve(stub.NotifyCancelJoinLane, this, &Matches::OnCancelJoin);
    Serve(stub.NotifyLeaveLane, this, &Matches::OnLeaveLane);
    Serve(stub.ReBattleReq, this, &Matches::OnRematch);
    Serve(stub.StageUserCntReq, this, &Matches::OnStageUsers);
    Serve(stub.UserPingReq, this, &Matches::OnPing);
    Serve(stub.SendFrameInfo_Test, this, &Matches::OnRecording);
    Serve(stub.SendFrameInfo_PinExpansion, this, &Matches::OnHundredPinsRecording);
    BindGame();
    // The second statement changes the table that the first one makes, and GiveBackStakes below
    // reads both columns, so this order has to stay.
    house.database.Prepare("lanes", {"CREATE TABLE stakes (lane INTEGER, pid INTEGER, chips INTEGER)",
                                     "ALTER TABLE stakes ADD COLUMN hearts INTEGER NOT NULL DEFAULT 0"});
    // Stakes found at the start come from lanes that never settled them. Their players get them
    // back before a new lane can open.
    house.Do([&] { Lane::GiveBackStakes(house); });
}

// The type_identity_t keeps the second parameter out of deduction: Args come from the request
// alone, and a plain lambda can then turn into the std::function.
template <class... Args>
void Matches::ToLane(Handler<void(Args...)>&                                                      request,
                     std::type_identity_t<std::function<void(Lane&, Player&, Argument<Args>...)>> use) {
    request = [this, use = std::move(use)](HostId host, const RmiContext&, Argument<Args>... args) {
        // A sender without an open lane is passed over in silence. The inner function holds args
        // by reference, so it has to run before house.Serve returns.
        house.Serve(host, [&](Player& player) {
            if (Lane* lane = LaneOf(player.Pid())) use(*lane, player, args...);
        });
        return true;
    };
}

/// The numbers that the messages begin with are the senders' own: the session knows better who speaks.
void Matches::BindGame() {
    ToLane(stub.ReadyToStartAck, [](Lane& lane, Player& player, int32_t, bool) { lane.OnReady(player); });
    ToLane(stub.StartRound, [](Lane& lane, Player& player) {
        if (!lane.Game().cup) lane.OnStartRound(player);  // a cup has to see each throw: afterwards nobody gets his fee back
    });
    ToLane(stub.NewSendBallPath, [](Lane& lane, Player& player, int32_t, int16_t time, const CNewBowlingVector& place) {
        lane.OnBallPath(player, time, place);
    });
    ToLane(stub.NewSendBallPathForTrickShot,
           [](Lane& lane, Player& player, int32_t, int16_t time, const CNewBowlingVector& place, float hurdleTime,
              const CCollisionObstacle& hit) { lane.OnTrickShotBallPath(player, time, place, hurdleTime, hit); });
    ToLane(stub.NewSendPinPath, [](Lane& lane, Player& player, int32_t, int16_t time, const std::vector<CBowlingVector>& pins) {
        lane.OnPinPath(player, time, pins);
    });
    ToLane(stub.SendScore, [](Lane& lane, Player& player, int32_t, uint8_t, uint8_t, uint8_t, const std::vector<bool>& standing,
                              bool isGutter) { lane.OnScore(player, standing, isGutter); });
    ToLane(stub.SendScore_PinExpansion,
           [](Lane& lane, Player& player, int32_t, uint8_t, uint8_t, uint8_t, const std::vector<uint8_t>& codes, bool isGutter) {
               lane.OnScore(player, codes, isGutter);
           });
    ToLane(stub.SendScore_QuickFire, [](Lane& lane, Player& player, int32_t, uint8_t, const std::vector<uint8_t>& codes,
                                        bool isGutter) { lane.OnScore(player, codes, isGutter); });
    ToLane(stub.UseItemReq, [](Lane& lane, Player& player, int32_t, int32_t item, bool) { lane.OnUseItem(player, item); });
    ToLane(stub.UseItemSkillReq, [](Lane&, Player& player, int32_t, int32_t effect) {
        player.Tell(&GS2C::NotifyUseItemSkillAck, false, player.Pid(), effect);  // worn things have no skills in a match
    });
    ToLane(stub.NotifyPickupQuestionBox, [](Lane& lane, Player& player, int32_t box) { lane.OnPickBox(player, box); });
    ToLane(stub.RollBackFrameReq, [](Lane& lane, Player& player) { lane.OnRewind(player); });
    ToLane(stub.SendChat, [](Lane& lane, Player& player, int32_t, const std::string& key) { lane.OnChat(player, key); });
    ToLane(stub.NotifyChangeStage, [](Lane& lane, Player& player, uint8_t state) { lane.OnBackground(player, state); });
}

Lane* Matches::LaneOf(int pid) const {
    // A lane that is over stays in the map until the next Move, so it has to be ruled out here.
    // Callers must expect null.
    const auto found = laneOf.find(pid);
    return found == laneOf.end() || found->second->IsOver() ? nullptr : found->second;
}

std::vector<int> Matches::PlayersOf(eGameMode mode) const {
    std::vector<int> pids;
    for (const auto& [pid, lane] : laneOf)
        if (!lane->IsOver() && lane->Game().Mode() == mode) pids.push_back(pid);
    return pids;
}

bool Matches::IsAboutToPlay(int pid) const {
    const Lane* lane = LaneOf(pid);
    return lane ? !lane->HasBegun() : matching.Has(pid);
}

bool Matches::Plays(int pid) const {
    // Asks the lanes themselves and not laneOf, because Leave strikes a player from the map even
    // when his lane goes on.
    return std::ranges::any_of(lanes, [&](const auto& lane) { return !lane->IsOver() && lane->Has(pid); });
}

void Matches::Open(LaneGame game, const std::vector<int>& pids, std::unique_ptr<Rival> rival) {
    for (const int pid : pids) matching.Remove(pid);
    // The lane sits behind a unique_ptr, so the pointers in laneOf stay valid when the vector
    // grows.
    Lane& lane       = *lanes.emplace_back(std::make_unique<Lane>(house, std::move(game), pids, std::move(rival)));
    lane.OnSingleEnd = OnSingleEnd;
    lane.OnWon       = OnWon;
    lane.OnPairEnd   = OnPairEnd;
    for (const int pid : pids) laneOf[pid] = &lane;
}

void Matches::Leave(Player& player) {
    matching.Remove(player.Pid());
    // Has to come before the erase below, since LaneOf finds the lane through that map.
    if (Lane* lane = LaneOf(player.Pid())) lane->OnLeave(player);
    laneOf.erase(player.Pid());
    OnLeave(player);
}

void Matches::OnJoin(Player& player, uint8_t type, int32_t stageID, bool, bool isPrePaid, int32_t challenge) {
    // Comes before every check, so that he is not queued or seated twice. Even a refused join has
    // taken him off his old lane and out of the queue.
    Leave(player);
    const auto stage    = StageInfoManager::Instance()->GetStageInfo(stageID);
    const auto refuse   = [&](COMMON_ERROR_CODE code) { player.Tell(&GS2C::JoinLaneAck, false, static_cast<int>(code)); };
    const bool isSingle = type == SingleGame;
    // An unknown stage gives null, and this is then false, so the lines after the refusal can use
    // the stage.
    const bool fits =
        stage && (isSingle ? stage->stageType == StageType::WeeklyChallenge || stage->stageType == StageType::Single
                           : stage->stageType == StageType::Matching || stage->stageType == StageType::Matching100 ||
                                 stage->stageType == StageType::TrickShot || stage->stageType == StageType::Quickfire);
    if (!fits) return refuse(ERROR_JOIN_LANE_UNKNOWN_ERROR);
    if (player.Get(Value::Level) < stage->reqLevel) return refuse(ERROR_JOIN_LANE_LOCKED_STAGE_BY_LOW_LEVEL);
    const bool isFree = stage->id == ShardConfigInfo::Instance()->BeginnerStageID() || (isPrePaid && stage->canPlayViaVideo);
    LaneGame   game{.stage = stage, .isSingle = isSingle, .challengeID = challenge};
    if (isSingle && OnJoinSingle)
        if (const auto answer = OnJoinSingle(player, game); answer != ERROR_SUCCESS) return refuse(answer);
    // A single game asks for hearts, a paired one for chips unless it is free. This only compares;
    // nothing is taken here.
    if (isSingle ? player.Get(Value::Hearts) < game.hearts : !isFree && player.Get(Value::Chips) < stage->entryChip)
        return refuse(ERROR_JOIN_LANE_NOT_ENOUGH_ENTRY_FEE);

    // Sent before Open, so that the client knows it has joined before the new lane can send it
    // anything.
    player.Tell(&GS2C::JoinLaneAck, true, static_cast<int>(ERROR_SUCCESS));
    if (isSingle) return Open(std::move(game), {player.Pid()});
    if (const auto other = matching.Take(stage->id)) {
        const std::vector<int> both = {*other, player.Pid()};
        return Open(DrawGame(stage, both), both);
    }
    matching.Add(player.Pid(), stage->id, house.Now());
}

/// Now and then it is for three times the stake, where that is at most half of what anybody has.
LaneGame Matches::DrawGame(const std::shared_ptr<StageInfo>& stage, const std::vector<int>& pids) const {
    constexpr int BonusRate = 3;
    const bool    isHall = stage->stageType == StageType::Matching && stage->id != ShardConfigInfo::Instance()->BeginnerStageID();
    // Twice the tripled fee: at an entry of 100 each needs 600 chips. Only the listed pids are
    // asked, so what a rival owns does not count.
    const auto    isRich = [&](int pid) { return players.Find(pid)->Get(Value::Chips) >= 2 * BonusRate * stage->entryChip; };
    const bool    isChance = isHall && std::ranges::all_of(pids, isRich) && Random::Range(0, 100) < megaChances;
    return {.stage = stage, .bonusRate = isChance ? BonusRate : 0};
}

void Matches::OnRematch(Player& player, int32_t) {
    // Not bound through ToLane, because that would leave a player without a lane waiting for an
    // answer.
    if (Lane* lane = LaneOf(player.Pid())) return lane->OnRematch(player);
    player.Tell(&GS2C::ReBattleAck, player.Pid(), false, static_cast<int>(ERROR_REBATTLE_CANNOT_FIND_OPPONENT), false);
}

void Matches::OnStageUsers(Player& player) {
    Dictionary<int32_t, int32_t> users;
    // Every stage starts at 0, so that empty ones are in the answer too. Players still in the
    // queue are counted along with those at lanes.
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos()) users.Add(stage->id, 0);
    for (const auto& lane : lanes) users[lane->Game().stage->id] += static_cast<int32_t>(lane->Pids().size());
    matching.ForEach([&](int, int stage, double) { ++users[stage]; });
    OnCount(users);
    player.Tell(&GS2C::StageUserCntAck, users);
}

void Matches::OnPing(Player& player, const std::vector<int32_t>& pids) {
    const Lane*                  lane = LaneOf(player.Pid());
    Dictionary<int32_t, int32_t> pings;
    // Pids that are not at the asking player's lane are left out, and without a lane the answer is
    // empty.
    for (const int pid : pids)
        if (const Player* other = lane && lane->Has(pid) ? players.Find(pid) : nullptr)
            pings[pid] = house.Ping(players.HostOf(*other));
    player.Tell(&GS2C::UserPingAck, pings);
}

void Matches::OnAway(Player& player, bool isAway) {
    if (Lane* lane = LaneOf(player.Pid())) lane->OnAway(player, isAway);
}

void Matches::OnWorn(Player& player, CommonDefine::EquipTitleType type) {
    if (Lane* lane = LaneOf(player.Pid())) lane->OnWorn(player, type);
}

void Matches::Move() {
    const double now = house.Now();
    // An index stays good if the vector grows during a Move, where an iterator would not. A lane
    // whose Move fails is abandoned, and the others go on.
    for (size_t i = 0; i < lanes.size(); ++i)
        if (lanes[i]->NextDue() <= now && !house.Do([&] { lanes[i]->Move(); })) lanes[i]->Abandon();
    // The map goes first: its plain pointers are asked for IsOver, and the next line destroys the
    // finished lanes.
    std::erase_if(laneOf, [](const auto& entry) { return entry.second->IsOver(); });
    std::erase_if(lanes, [](const auto& lane) { return lane->IsOver(); });
    SendRivals();
}

double Matches::PatienceAt(int stage) const {
    return stage == ShardConfigInfo::Instance()->BeginnerStageID() ? beginnersPatience : patience;
}

void Matches::SendRivals() {
    // Collected first, since Open takes players out of matching, which should not change while
    // ForEach walks through it.
    std::vector<std::pair<int, int>> lonely;
    matching.ForEach([&](int pid, int stage, double since) {
        if (house.Now() >= since + PatienceAt(stage)) lonely.emplace_back(pid, stage);
    });
    for (const auto& [pid, stageID] : lonely)
        house.Do([&, pid = pid, stageID = stageID] {
            const auto stage = StageInfoManager::Instance()->GetStageInfo(stageID);
            Open(DrawGame(stage, {pid}), {pid}, rivals->For(*players.Find(pid), *stage));
        });
}

double Matches::NextDue() const {
    // An hour from now at the latest, even with nothing to do. A player waiting since 100 with a
    // patience of 20 makes it 120, the same sum by which SendRivals picks him.
    double due = house.Now() + 3600;
    for (const auto& lane : lanes) due = std::min(due, lane->NextDue());
    matching.ForEach([&](int, int stage, double since) { due = std::min(due, since + PatienceAt(stage)); });
    return due;
}

}  // namespace bowling
