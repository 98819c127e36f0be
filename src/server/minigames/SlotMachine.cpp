/*
 * Plays one spin for each request and answers it once, with a refusal or the result. A spin is
 * paid for by the free one's waiting time or by tickets; then two separate draws, one for the icon
 * and one for the multiple, settle the chips.
 */
#include "server/minigames/SlotMachine.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Player.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "protocol/ErrorCodes.h"
#include "server/rooms/Records.h"

namespace bowling {

using CommonDefine::AchievementType, CommonDefine::SlotMachineTicketType;

SlotMachine::SlotMachine(House& house) : Room(house) { Serve(stub.PlaySlotMachineReq, this, &SlotMachine::OnSpin); }

/// Big and mega wins bring awards.
static void CountWin(Player& player, int ticketCount, int multiple) {
    using enum CommonDefine::SlotMachineResultType;
    const auto result = SlotMachineInfoManager::Instance()->GetResultType(ticketCount, multiple);
    if (result == BigWin) player.Add(Value::Deed, static_cast<int>(AchievementType::SM_BigWin), 1);
    if (result == MegaWin) player.Add(Value::Deed, static_cast<int>(AchievementType::SM_MegaWin), 1);
}

void SlotMachine::OnSpin(Player& player, uint8_t bet) {
    using enum COMMON_ERROR_CODE;
    constexpr int64_t ClocksDiffer = 5;  // seconds
    const int64_t     wait         = int64_t{ShardConfigInfo::Instance()->CanPlayFreeSlotMachineTime()} * 60;
    const auto        type         = SlotMachineTicketType(bet);
    const auto        icons        = SlotMachineInfoManager::Instance()->IconsOf(type);
    const auto        bonus        = SlotMachineInfoManager::Instance()->BonusOf(type);
    // The time of the next free spin is read at the call, not here, so an answer after a free spin
    // is built once the new wait is set.
    const auto        answer       = [&](COMMON_ERROR_CODE code, int id = 0, int prize = 0, int multiple = 0) {
        player.Tell(&GS2C::PlaySlotMachineAck, code == ERROR_SUCCESS, static_cast<int32_t>(code), bet, id, prize,
                                 static_cast<uint8_t>(multiple), TimeOf(NextFreeSpin(player)));
    };
    if (player.Get(Value::NoChance)) return answer(ERROR_MINI_GAME_UNKNOWN_ERROR);
    // The bet is a raw byte from the client, and the cast checks nothing. This must stand before
    // bonus is dereferenced and before anything is taken.
    if (icons.empty() || !bonus) return answer(ERROR_MINI_GAME_INVALID_TICKET_TYPE);
    if (type == SlotMachineTicketType::Free) {
        // A spin due in 5 seconds passes, one due in 6 does not.
        if (NextFreeSpin(player) > UnixNow() + ClocksDiffer) return answer(ERROR_MINI_GAME_CANNOT_PLAY_FREE_MINI_GAME);
        player.Set(Value::FreeSpinTime, UnixNow() + wait);
    } else if (!player.Spend(Value::Tickets, bonus->ticketCount)) {
        return answer(ERROR_MINI_GAME_LACKOF_TICKETCOUNT);
    }

    // Kept in the order of the icons, as the drawn index is used on them.
    std::vector<int> chances;
    for (const auto& icon : icons) chances.push_back(icon->chance);
    const auto& drawn    = *icons[house.Draw(chances)];
    const int   multiple = bonus->listBonus[house.Draw(bonus->listChance)];
    // Prize 500 with multiple 3 pays 1500; the client is told both factors, not the product.
    player.Add(Value::Chips, int64_t{drawn.prize} * multiple);
    CountWin(player, bonus->ticketCount, multiple);
    answer(ERROR_SUCCESS, drawn.id, drawn.prize, multiple);
}

}  // namespace bowling
