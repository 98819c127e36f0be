#include "server/friends/HouseFriends.h"

#include "core/CommonDefine.h"
#include "engine/math/Random.h"

namespace bowling {

/// One touch takes the player there, and he does not read the stake before: a tenth of his chips at most, if that buys any hall.
static int HallFor(const HousePerson& person, const Player& player) {
    const Friends::Standing his  = Friends::StandingOf(person, player);
    const int64_t           most = player.Get(Value::Chips) / 10;
    int                     hall = his.stage;
    int64_t                 fee  = 0;
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos(CommonDefine::StageType::Matching))
        if (stage->isAllowFriendBattle && stage->reqLevel <= his.level && stage->entryChip <= most && stage->entryChip > fee)
            hall = stage->id, fee = stage->entryChip;
    return hall;
}

/// Two give him a heart, one asks for one, and one wanted to play.
void HouseFriends::Greet(Player& player, bool wasAway) {
    const int64_t today = UnixNow() / CommonDefine::DaytoSec;
    if (!friends.days.AreAlive() || player.Get(Value::Greeted) == today) return;
    std::vector<const HousePerson*> his;
    for (const Bond& bond : friends.BondsOf(player.Pid(), true))
        if (const HousePerson* person = HousePersonAt(bond.pid);
            person && bond.isFriend && !bond.isBlocked && !friends.days.IsAsleep(*person))
            his.push_back(person);
    if (his.empty()) return;
    player.Set(Value::Greeted, today);
    Random::Shuffle(his);
    for (size_t i = 0; i < his.size() && i < 3; ++i)
        i < 2 ? gifts.Send(his[i]->Pid(), player.Pid(), RewardType::Stamina)
              : gifts.Ask(his[i]->Pid(), player.Pid(), RewardType::Stamina);
    if (!wasAway) return;
    const auto absent = std::ranges::find_if(  // the lobby tells of the town alone
        his, [&](const HousePerson* one) { return one->IsOfTown() && !friends.days.IsThere(*one, UnixNow()); });
    if (absent != his.end()) battles.Miss((*absent)->Pid(), player.Pid(), HallFor(**absent, player));
}

void HouseFriends::OnMatch(int one, int other) {
    constexpr int      EveryMatch = 3, Enough = 5;
    const HousePerson* person = HousePersonAt(other);
    Player*            player = person ? players.InWith(one) : nullptr;
    if (!player || !friends.days.AreAlive()) return;
    player->Add(Value::HouseGames, 1);
    const Bond bond = friends.BondWith(one, other);
    if (player->Get(Value::HouseGames) % EveryMatch || bond.isFriend || bond.asks) return;
    const auto isOfTheHouse = [](const Bond& bond) { return !bond.isThrough && (bond.isFriend || bond.asks); };
    if (std::ranges::count_if(friends.BondsOf(one, true), isOfTheHouse) < Enough) friends.Ask(*person, one);
}

}  // namespace bowling
