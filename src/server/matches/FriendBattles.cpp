/*
 * Brings two friends, or a player and one of the house's people, into a match. Open challenges
 * wait in one list, each with a direction and a deadline. Between players a match begins when the
 * challenge is accepted or answered by one for the same hall, and running out ends it; for the
 * house's people running out is the acceptance, which Move carries out. A challenge to a friend
 * who is away goes to the table of missed ones instead, and he can be told of it later.
 */
#include "server/matches/FriendBattles.h"

#include "core/ShardConfigInfo.h"
#include "engine/math/Random.h"
#include "protocol/ErrorCodes.h"
#include "protocol/FriendRecords.h"
#include "server/rooms/Records.h"

namespace bowling {

using enum COMMON_ERROR_CODE;

constexpr int64_t LongestGame = 15 * 60;  // seconds, with a rematch

/// He has switched challenges off.
static bool RefusesAll(const Player& player) {
    return player.Get(Value::Option, static_cast<int>(eActorOptionType::BLOCK_USER_MATCHING_ONLY_FRIEND)) == OptionOn;
}

FriendBattles::FriendBattles(House& house, Matches& matches, Friends& friends) : Room(house), matches(matches), friends(friends) {
    Serve(stub.JoinFriendBattleReq, this, &FriendBattles::OnChallenge);
    Serve(stub.NotifyCancelFriendBattle, this, &FriendBattles::OnCancel);
    Serve(stub.AcceptFriendBattleReq, this, &FriendBattles::OnAccept);
    Serve(stub.RefuseFriendBattleReq, this, &FriendBattles::OnRefuse);
    // Here pid is the one who was away and other the one who wanted to play. With pid as the key
    // there is one row for each absent player.
    house.database.Prepare("battles",
                           {"CREATE TABLE missed (pid INTEGER PRIMARY KEY, other INTEGER, stage INTEGER, time INTEGER, "
                            "isTold INTEGER)"});
}

void FriendBattles::OnChallenge(Player& player, const WireUID& uid, int32_t, int32_t stageID, bool) {
    matches.Leave(player);
    const int  to  = Players::PidOf(player, uid);
    // This must come before Withdraw, which would otherwise remove the other's challenge and tell
    // him that it was refused. It is put back afterwards, so that it stays open even if this one
    // is refused below.
    const auto his = Take(to, player.Pid());  // they ask each other
    Withdraw(player);
    if (his) open.push_back(*his);
    const auto refuse = [&](COMMON_ERROR_CODE code) { player.Tell(&GS2C::JoinFriendBattleAck, false, static_cast<int>(code)); };
    const auto stage  = StageInfoManager::Instance()->GetStageInfo(stageID);
    if (!stage || !stage->isAllowFriendBattle) return refuse(ERROR_FRIEND_BATTLE_NOT_ALLOW_STAGE);
    if (const HousePerson* person = HousePersonAt(to)) return OnHouseChallenge(player, *person, *stage);
    const Bond bond = friends.BondWith(player.Pid(), to);
    if (!bond.lastSeen) return refuse(ERROR_USER_MATCHING_REQ_INVALID_TARGET_USER);
    // Somebody who has blocked the player looks the same as somebody offline, and no missed
    // challenge is stored for him.
    Player* other = bond.hasBlocked ? nullptr : players.InWith(to);
    if (!other && bond.isFriend && !bond.hasBlocked) Miss(player.Pid(), to, stageID);
    if (!other) return refuse(ERROR_USER_MATCHING_REQ_OFFLINE_USER);
    if (PlaysForJackpot(to)) return refuse(ERROR_FRIEND_BATTLE_PLAY_JACK_POT_KING_GAME);
    if (IsInCup(to)) return refuse(ERROR_FRIEND_BATTLE_PLAY_TOURNAMENT);
    // His own challenge to this player does not make him busy, or two who ask each other could not
    // get together.
    const bool isBusy = matches.IsAboutToPlay(other->Pid()) || std::ranges::any_of(open, [&](const Challenge& one) {
                            return one.to == other->Pid() || (one.from == other->Pid() && one.to != player.Pid());
                        });
    // Whoever tries again a little later tries these two in vain: his game tells him so.
    if (RefusesAll(*other)) return refuse(ERROR_FRIEND_BLOCK_MY_ACCOUNT);
    if (other->Get(Value::Level) < stage->reqLevel) return refuse(ERROR_FRIEND_BATTLE_NOT_ALLOW_STAGE);
    if (isBusy) return refuse(ERROR_USER_MATCHING_REQ_OPPONENT_IN_READYLIST);
    for (const Player* one : {&player, other})
        if (!stage->IsPlayPossible(one->Get(Value::Chips), static_cast<int>(one->Get(Value::Level))))
            return refuse(ERROR_JOIN_LANE_NOT_ENOUGH_ENTRY_FEE);

    player.Tell(&GS2C::JoinFriendBattleAck, true, static_cast<int>(ERROR_SUCCESS));
    // Both have asked for the same hall, which is as good as accepting.
    if (his && his->stage == stageID) return Begin(*other, player, stage);
    const double    patience = house.patience * ShardConfigInfo::Instance()->FriendBattleWaittingPeriod();
    const Challenge mine{player.Pid(), other->Pid(), stageID, house.Now() + patience};
    // If the other has asked for a different hall, two challenges now lie between the same pair,
    // say his for hall 2 and this one for hall 3. Accepting either begins that match, and Begin
    // removes both.
    open.push_back(mine);
    Tell(mine);
    if (his) Tell(*his);  // once more: he may have heard of it on his way to the other hall
}

// Both players must be present, since what Find returns is used without a test; OnChallenge calls
// this after it has found them.
void FriendBattles::Tell(const Challenge& challenge) {
    const Player&     from = *players.Find(challenge.from);
    const Player&     to   = *players.Find(challenge.to);
    CUserMatchingInfo info;
    info.strOpponentUID         = players.UIDFor(to, from);
    info.i32OpponentPID         = from.Pid();
    info.strOpponentNickName    = from.Name();
    info.strOpponentFBUID       = from.GetAccount().social;
    info.strOpponentCountryCode = from.Country();
    info.i32StageID             = challenge.stage;
    info.i32RemainSec           = static_cast<int32_t>(challenge.until - house.Now());
    info.IsOpponentVipMember    = IsClubMember(from);
    to.Tell(&GS2C::NotifyReceiveFriendBattle, info);
}

// The direction matters: a challenge from the second to the first is not found. Removing it while
// looking it up means that one challenge cannot be used twice.
std::optional<FriendBattles::Challenge> FriendBattles::Take(int from, int to) {
    const auto found = std::ranges::find_if(open, [&](const Challenge& one) { return one.from == from && one.to == to; });
    if (found == open.end()) return {};
    const Challenge challenge = *found;
    open.erase(found);
    return challenge;
}

/// The friend may have accepted in the same moment: he does not wait for somebody who has gone.
void FriendBattles::OnCancel(Player& player, const WireUID&, int32_t) {
    Withdraw(player);
    matches.Leave(player);
}

void FriendBattles::OnAccept(Player& player, const WireUID& uid, int32_t) {
    Player*    challenger = players.ByUID(player, uid);
    const auto challenge  = challenger ? Take(challenger->Pid(), player.Pid()) : std::nullopt;
    const auto stage      = challenge ? StageInfoManager::Instance()->GetStageInfo(challenge->stage) : nullptr;
    // A challenge that has run out, was withdrawn or has been answered already is no longer in the
    // list, and so ends here with the same code as one that was never made.
    const auto code       = stage ? ERROR_SUCCESS : ERROR_FRIEND_BATTLE_ACCEPT_INVALID_REQUEST;
    player.Tell(&GS2C::AcceptFriendBattleAck, stage != nullptr, static_cast<int>(code));
    if (stage) Begin(*challenger, player, stage);
}

void FriendBattles::Begin(Player& one, Player& other, const std::shared_ptr<StageInfo>& stage) {
    // Both directions go, or a challenge left over would run out during the match and send its
    // notices to the two who are playing.
    Take(one.Pid(), other.Pid());
    Take(other.Pid(), one.Pid());
    for (Player* player : {&one, &other}) matches.Leave(*player);  // wherever they have gone meanwhile
    matches.Open({.stage = stage, .isAmongFriends = true}, {one.Pid(), other.Pid()});
}

void FriendBattles::OnRefuse(Player& player, const WireUID& uid, int32_t, int32_t) {
    const Player* challenger = players.ByUID(player, uid);
    const bool    isKnown    = challenger && Take(challenger->Pid(), player.Pid());
    player.Tell(&GS2C::RefuseFriendBattleAck, isKnown,
                static_cast<int>(isKnown ? ERROR_SUCCESS : ERROR_FRIEND_BATTLE_ACCEPT_INVALID_REQUEST));
    if (isKnown) challenger->Tell(&GS2C::NotifyRefuseFriendBattle);
}

void FriendBattles::Withdraw(Player& player) {
    // Runs backwards and works on a copy, because erasing moves the entries behind the place and
    // would leave a reference pointing at another challenge. Whoever he has challenged hears that
    // it is withdrawn, and whoever has challenged him hears a refusal.
    for (size_t i = open.size(); i-- > 0;) {
        const Challenge one = open[i];
        if (one.from != player.Pid() && one.to != player.Pid()) continue;
        open.erase(open.begin() + static_cast<ptrdiff_t>(i));
        if (one.from == player.Pid())
            TellWithdrawn(one);
        else if (const Player* challenger = players.Find(one.from))
            challenger->Tell(&GS2C::NotifyRefuseFriendBattle);
    }
}

void FriendBattles::TellWithdrawn(const Challenge& challenge) {
    const Player *challenger = players.Find(challenge.from), *other = players.Find(challenge.to);
    if (challenger && other) other->Tell(&GS2C::NotifyCancelFriendBattleByRequester, players.UIDFor(*other, *challenger));
}

// ---- with the house's people ---------------------------------------------------------------------------------------

/// A friend plays if he is there, or if it was he who wanted to. Who was there a moment ago comes back: the lobby tells of him
/// beside a button to play. Whom the player has found in a ranking always comes.
void FriendBattles::OnHouseChallenge(Player& player, const HousePerson& person, const StageInfo& stage) {
    const auto answer = [&](COMMON_ERROR_CODE code) {
        player.Tell(&GS2C::JoinFriendBattleAck, code == ERROR_SUCCESS, static_cast<int>(code));
    };
    // A row that is marked as told means that the player has heard of this person's wish to play.
    // It then outweighs both his being away and his place being taken.
    const bool hasAsked =
        !house.Query("SELECT 1 FROM missed WHERE pid = ? AND other = ? AND isTold", {player.Pid(), person.Pid()}).empty();
    constexpr int Choosing = 2;  // minutes until the player has found a hall
    // With an OfflineLogoutMin of 3 the moment is 5 minutes, so a friend last seen 4 minutes ago
    // still comes.
    const int64_t now = UnixNow(), moment = (ShardConfigInfo::Instance()->OfflineLogoutMin() + Choosing) * 60;
    const bool    isNear  = friends.days.IsThere(person, now) || friends.days.LastSeen(person, now) > now - moment;
    const bool    isFree  = !friends.AreFriends(player.Pid(), person.Pid()) || isNear;
    const bool    isThere = isFree && !players.Townspeople().contains(person.Pid());
    if (!hasAsked && !isThere) return answer(ERROR_USER_MATCHING_REQ_OFFLINE_USER);
    // A challenge to him that is still waiting counts too, so that two players cannot both get him
    // during the delay.
    if (matches.Plays(person.Pid()) || std::ranges::count(open, person.Pid(), &Challenge::to))
        return answer(ERROR_USER_MATCHING_REQ_OPPONENT_IN_READYLIST);
    if (!stage.IsPlayPossible(player.Get(Value::Chips), static_cast<int>(player.Get(Value::Level))))
        return answer(ERROR_JOIN_LANE_NOT_ENOUGH_ENTRY_FEE);
    // The wish is used up after the last refusal has been passed. A player with too few chips
    // keeps it and can try again.
    house.Query("DELETE FROM missed WHERE pid = ? AND other = ?", {player.Pid(), person.Pid()});
    const double delay = friends.days.AreAlive() ? static_cast<double>(Random::Range(2.f, 5.f)) : 1;
    // The deadline serves as the time he takes to answer: 2 to 5 seconds, or 1 without life of
    // their own. Until then the player can still cancel, as with a challenge to another player.
    open.push_back({player.Pid(), person.Pid(), stage.id, house.Now() + delay});
    answer(ERROR_SUCCESS);
}

void FriendBattles::BeginWithHouse(const Challenge& challenge) {
    Player*    player = players.Find(challenge.from);
    const auto stage  = StageInfoManager::Instance()->GetStageInfo(challenge.stage);
    // The rival is found before the player leaves what he is doing, so if there is none, he stays
    // where he is. Nothing begins either if the player has gone during the delay.
    auto       rival  = player && stage ? matches.FriendFor(challenge.to, *player, *stage) : nullptr;
    if (!rival) return;
    // The quarter of an hour becomes 16 minutes with the one that Keep adds, so that he does not
    // go away in the middle of the match.
    friends.days.Keep(*HousePersonAt(challenge.to), UnixNow(), UnixNow() + LongestGame);
    matches.Leave(*player);
    matches.Open({.stage = stage, .isAmongFriends = true}, {player->Pid()}, std::move(rival));
}

// ---- who was away --------------------------------------------------------------------------------------------------

/// The last one counts, but the house's people make room for a player who has asked.
void FriendBattles::Miss(int pid, int other, int stage) {
    const bool isOfTheHouse = HousePersonAt(pid) != nullptr;
    // Players have numbers below FirstPid. One of the house's people thus gives way to a player's
    // row but replaces one of his own kind, while a player replaces either.
    if (isOfTheHouse && !house.Query("SELECT 1 FROM missed WHERE pid = ? AND other < ?", {other, HousePerson::FirstPid}).empty())
        return;
    house.Query("INSERT OR REPLACE INTO missed VALUES (?, ?, ?, ?, 0)", {other, pid, stage, UnixNow()});
    // This matters when the house's people ask, because the player they have missed may be signed
    // in at that moment.
    if (const Player* back = players.InWith(other)) TellMissed(*back);
}

/// What one of the house's people has asked is kept until the player answers it.
void FriendBattles::TellMissed(const Player& player) {
    const int64_t since = UnixNow() - ShardConfigInfo::Instance()->OfflineChallengeHour() * 60 * 60;
    house.Query("DELETE FROM missed WHERE pid = ? AND time < ?", {player.Pid(), since});
    // Returns before the rows are marked, so a player who allows challenges again can still be
    // told, as long as the row is not too old.
    if (RefusesAll(player)) return;
    for (const Json& row : house.Query("SELECT * FROM missed WHERE pid = ? AND NOT isTold", {player.Pid()})) {
        const int          other  = row["other"].To<int>();
        const HousePerson* person = HousePersonAt(other);
        Friends::Standing  his;
        if (person)
            his = Friends::StandingOf(*person, player);
        else
            his.level = static_cast<int>(players.Look(other, Value::Level)), his.chips = players.Look(other, Value::Chips);
        player.Tell(&GS2C::NotifyAbsentMessageFriend, Players::UIDFor(player, other), row["stage"].To<int>(),
                    TimeOf(row["time"].To<int64_t>()), his.chips, his.level);
    }
    // The rows are marked instead of deleted: they are not told twice, and OnHouseChallenge needs
    // the mark to let one of the house's people play who is away.
    house.Query("UPDATE missed SET isTold = 1 WHERE pid = ?", {player.Pid()});
}

// ---- time ----------------------------------------------------------------------------------------------------------

void FriendBattles::Move() {
    // A cheap look first, so that a step is begun only when a challenge is due. A deadline equal
    // to the present time counts as passed, here and in the loop.
    if (NextDue() > house.Now()) return;
    house.Do([&] {
        for (size_t i = open.size(); i-- > 0;) {
            const Challenge one = open[i];
            if (one.until > house.Now()) continue;
            open.erase(open.begin() + static_cast<ptrdiff_t>(i));
            // His deadline is the moment at which he accepts, so neither side is told that
            // anything has run out.
            if (HousePersonAt(one.to)) {
                BeginWithHouse(one);
                continue;
            }
            const Player *challenger = players.Find(one.from), *other = players.Find(one.to);
            if (challenger && other)
                challenger->Tell(&GS2C::NotifyExpiredFriendBattleWaittingTime, players.UIDFor(*challenger, *other));
            TellWithdrawn(one);
        }
    });
}

double FriendBattles::NextDue() const {
    // With nothing open the result is an hour ahead, which is later than now, and Move stays idle.
    double due = house.Now() + 3600;
    for (const Challenge& one : open) due = std::min(due, one.until);
    return due;
}

}  // namespace bowling
