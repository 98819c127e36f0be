#include "server/minigames/HiLo.h"

#include "minigames/hilo/HighLowManager.h"
#include "protocol/MinigameRecords.h"

namespace bowling {

HiLo::HiLo(House& house) : Room(house) {
    Serve(stub.MiniGameHiLowStartReq, this, &HiLo::OnStart);
    Serve(stub.MiniGameHiLowPlayReq, this, &HiLo::OnGuess);
    Serve(stub.MiniGameHiLowEndReq, this, &HiLo::OnCashOut);
}

int HiLo::DrawOther(int64_t number) const {
    std::vector<int> weights(HighLowManager::Numbers, 1);
    if (number) weights[static_cast<size_t>(number) - 1] = 0;
    return static_cast<int>(house.Draw(weights)) + 1;
}

/// The open game goes on, whatever stake is named. Without one, and without the chips for one, the number is 0. So it is for whom
/// the operator keeps away: his open game waits, and what it has brought him he can still take.
void HiLo::OnStart(Player& player, uint8_t stake) {
    if (player.Get(Value::NoChance)) return player.Tell(&GS2C::MiniGameHiLowStartAck, {stake, 0, 0});
    if (!player.Get(Value::HiLoStake)) {
        const int fee = HighLowManager::Instance()->GetentryFee(stake);
        if (!fee || !player.Spend(Value::Chips, fee)) return player.Tell(&GS2C::MiniGameHiLowStartAck, {stake, 0, 0});
        player.Set(Value::HiLoStake, stake);
        player.Set(Value::HiLoStep, 0);
        player.Set(Value::HiLoNumber, DrawOther(0));
    }
    player.Tell(&GS2C::MiniGameHiLowStartAck,
                {static_cast<uint8_t>(player.Get(Value::HiLoStake)), static_cast<uint8_t>(player.Get(Value::HiLoStep)),
                 static_cast<int32_t>(player.Get(Value::HiLoNumber))});
}

void HiLo::OnGuess(Player& player, uint8_t isHigher) {
    const auto    stake  = static_cast<uint8_t>(player.Get(Value::HiLoStake));
    const int64_t before = player.Get(Value::HiLoNumber);
    if (!stake || player.Get(Value::NoChance)) return player.Tell(&GS2C::MiniGameHiLowPlayAck, {});
    const int  number  = DrawOther(before);
    const bool isRight = (number > before) == (isHigher != 0);
    const auto step    = static_cast<uint8_t>(player.Get(Value::HiLoStep) + isRight);
    player.Set(Value::HiLoStep, step);
    player.Set(Value::HiLoNumber, number);
    if (!isRight) player.Set(Value::HiLoStake, 0);
    player.Tell(&GS2C::MiniGameHiLowPlayAck, {stake, step, number, isRight});
    if (isRight && step >= HighLowManager::Steps) OnCashOut(player);
}

/// Pays once. What has no prize yet stays open.
void HiLo::OnCashOut(Player& player) {
    const auto stake = static_cast<int>(player.Get(Value::HiLoStake));
    const int  chips =
        std::max(0, HighLowManager::Instance()->GetrewardChip(stake, static_cast<int>(player.Get(Value::HiLoStep))));
    if (chips) {
        player.Set(Value::HiLoStake, 0);
        player.Add(Value::Chips, chips);
    }
    player.Tell(&GS2C::NotifyMiniGameHiLowRewardAck, 0, 0, chips);
}

}  // namespace bowling
