/*
 * Handles a request to spin: checks that cost nothing come first, then the cash is taken, and a
 * draw by weight picks the one reward that is paid and told.
 */
#include "server/minigames/LuckyWheel.h"

#include "minigames/wheel/RouletteInfoManager.h"
#include "protocol/MinigameRecords.h"

namespace bowling {

LuckyWheel::LuckyWheel(House& house) : Room(house) { Serve(stub.ReqeuestRouletteStart, this, &LuckyWheel::OnSpin); }

/// One spin, however many the request names: a run asks for each.
void LuckyWheel::OnSpin(Player& player, int32_t section, int32_t) {
    const auto refuse = [&](RouletteResultType why) { player.Tell(&GS2C::NotifyRoulette, why, {}); };
    if (player.Get(Value::NoChance)) return refuse(RouletteResultType::Inability_Sbtraction);
    if (section != static_cast<int32_t>(eRouletteType::Ball)) return refuse(RouletteResultType::NotFound_RewardInfo);
    const RouletteInfoManager& wheel = *RouletteInfoManager::Instance();
    // Last of the checks, since it takes the cash: a refusal further down would cost him a spin.
    if (!player.Spend(Value::Cash, wheel.NeedCash())) return refuse(RouletteResultType::LackOfCount);

    const std::vector<CReward> rewards = wheel.GetRewardInfos(eRouletteType::Ball);
    std::vector<int>           chances = wheel.GetChances(eRouletteType::Ball);
    // An index must mean the same reward in both lists. Weights 5, 3, 2 become 5, 0, 2 if he owns
    // the second, a ball.
    for (size_t i = 0; i < rewards.size(); ++i)
        if (rewards[i].Type == RewardType::Ball && player.Owns(rewards[i].Key)) chances[i] = 0;
    const CReward& won = rewards[house.Draw(chances)];
    player.Pay(won, won.Type == RewardType::Ball ? Player::Told::Quietly : Player::Told::Yes);  // the answer brings a ball
    player.Tell(&GS2C::NotifyRoulette, RouletteResultType::Successed, {won});
}

}  // namespace bowling
