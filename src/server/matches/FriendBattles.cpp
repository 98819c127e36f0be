#include "server/matches/FriendBattles.h"

#include "core/ShardConfigInfo.h"
#include "protocol/ErrorCodes.h"
#include "protocol/FriendRecords.h"

namespace bowling {

using enum COMMON_ERROR_CODE;

FriendBattles::FriendBattles(House& house, Matches& matches) : Room(house), matches(matches) {
    Serve(stub.JoinFriendBattleReq, this, &FriendBattles::OnChallenge);
    Serve(stub.NotifyCancelFriendBattle, this, &FriendBattles::OnCancel);
    Serve(stub.AcceptFriendBattleReq, this, &FriendBattles::OnAccept);
    Serve(stub.RefuseFriendBattleReq, this, &FriendBattles::OnRefuse);
}

void FriendBattles::OnChallenge(Player& player, const WireUID& uid, int32_t, int32_t stageID, bool) {
    matches.Leave(player);
    Withdraw(player);
    const auto refuse = [&](COMMON_ERROR_CODE code) { player.Tell(&GS2C::JoinFriendBattleAck, false, static_cast<int>(code)); };
    const auto stage  = StageInfoManager::Instance()->GetStageInfo(stageID);
    if (!stage || !stage->isAllowFriendBattle) return refuse(ERROR_FRIEND_BATTLE_NOT_ALLOW_STAGE);
    Player* other = players.ByUID(player, uid);
    if (!other || other == &player) return refuse(ERROR_USER_MATCHING_REQ_INVALID_TARGET_USER);
    if (!other->IsIn()) return refuse(ERROR_USER_MATCHING_REQ_OFFLINE_USER);
    const Lane* lane = matches.LaneOf(other->Pid());
    if (lane && lane->Game().cup) return refuse(ERROR_FRIEND_BATTLE_PLAY_TOURNAMENT);
    const bool isBusy = matches.IsAboutToPlay(other->Pid()) || std::ranges::any_of(open, [&](const Challenge& one) {
                            return one.to == other->Pid() || one.from == other->Pid();
                        });
    const bool refusesAll =
        other->Get(Value::Option, static_cast<int>(eActorOptionType::BLOCK_USER_MATCHING_ONLY_FRIEND)) == OptionOn;
    if (isBusy || refusesAll) return refuse(ERROR_USER_MATCHING_REQ_OPPONENT_IN_READYLIST);
    for (const Player* one : {&player, other})
        if (!stage->IsPlayPossible(one->Get(Value::Chips), static_cast<int>(one->Get(Value::Level))))
            return refuse(ERROR_JOIN_LANE_NOT_ENOUGH_ENTRY_FEE);

    const double patience = house.patience * ShardConfigInfo::Instance()->FriendBattleWaittingPeriod();
    open.push_back({player.Pid(), other->Pid(), stageID, house.Now() + patience});
    player.Tell(&GS2C::JoinFriendBattleAck, true, static_cast<int>(ERROR_SUCCESS));
    CUserMatchingInfo info;
    info.strOpponentUID         = players.UIDFor(*other, player);
    info.i32OpponentPID         = player.Pid();
    info.strOpponentNickName    = player.Name().empty() ? player.Alias() : player.Name();
    info.strOpponentFBUID       = player.GetAccount().social;
    info.strOpponentCountryCode = player.Country();
    info.i32StageID             = stageID;
    info.i32RemainSec           = static_cast<int32_t>(patience);
    other->Tell(&GS2C::NotifyReceiveFriendBattle, info);
}

std::optional<FriendBattles::Challenge> FriendBattles::Take(int from, int to) {
    const auto found = std::ranges::find_if(open, [&](const Challenge& one) { return one.from == from && one.to == to; });
    if (found == open.end()) return {};
    const Challenge challenge = *found;
    open.erase(found);
    return challenge;
}

void FriendBattles::OnCancel(Player& player, const WireUID&, int32_t) { Withdraw(player); }

void FriendBattles::OnAccept(Player& player, const WireUID& uid, int32_t) {
    Player*    challenger = players.ByUID(player, uid);
    const auto challenge  = challenger ? Take(challenger->Pid(), player.Pid()) : std::nullopt;
    const auto stage      = challenge ? StageInfoManager::Instance()->GetStageInfo(challenge->stage) : nullptr;
    const auto code       = stage ? ERROR_SUCCESS : ERROR_FRIEND_BATTLE_ACCEPT_INVALID_REQUEST;
    player.Tell(&GS2C::AcceptFriendBattleAck, stage != nullptr, static_cast<int>(code));
    if (!stage) return;
    for (Player* one : {&player, challenger}) matches.Leave(*one);  // wherever they have gone meanwhile
    matches.Open({.stage = stage, .isAmongFriends = true}, {challenger->Pid(), player.Pid()});
}

void FriendBattles::OnRefuse(Player& player, const WireUID& uid, int32_t, int32_t) {
    const Player* challenger = players.ByUID(player, uid);
    const bool    isKnown    = challenger && Take(challenger->Pid(), player.Pid());
    player.Tell(&GS2C::RefuseFriendBattleAck, isKnown,
                static_cast<int>(isKnown ? ERROR_SUCCESS : ERROR_FRIEND_BATTLE_ACCEPT_INVALID_REQUEST));
    if (isKnown) challenger->Tell(&GS2C::NotifyRefuseFriendBattle);
}

void FriendBattles::Withdraw(Player& player) {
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

void FriendBattles::Move() {
    if (NextDue() > house.Now()) return;
    house.Do([&] {
        for (size_t i = open.size(); i-- > 0;) {
            const Challenge one = open[i];
            if (one.until > house.Now()) continue;
            open.erase(open.begin() + static_cast<ptrdiff_t>(i));
            const Player *challenger = players.Find(one.from), *other = players.Find(one.to);
            if (challenger && other)
                challenger->Tell(&GS2C::NotifyExpiredFriendBattleWaittingTime, players.UIDFor(*challenger, *other));
            TellWithdrawn(one);
        }
    });
}

double FriendBattles::NextDue() const {
    double due = house.Now() + 3600;
    for (const Challenge& one : open) due = std::min(due, one.until);
    return due;
}

}  // namespace bowling
