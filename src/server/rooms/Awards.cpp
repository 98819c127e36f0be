/*
 * Compares what is stored of a player with the targets of all achievements, marks those he has
 * reached and pays for them. The house calls in after changes, through the hook that GameServer
 * sets, and one lookup turns an achievement's type into the stored number that counts for it. The
 * same lookup feeds the list of open achievements that goes out with the sign-in. Play time is the
 * one number that is produced here by the clock.
 */
#include "server/rooms/Awards.h"

#include "core/CommonDefine.h"
#include "engine/storage/Settings.h"

#include <numeric>
#include <ranges>

namespace bowling {

using CommonDefine::RewardCostType;
using Type = CommonDefine::AchievementType;

Awards::Awards(House& house) : Room(house), isOn(engine::Settings::Number("Awards") != 0) {
    Serve(stub.NotifyAchievement, this, &Awards::OnTouch);
}

// Other types are ignored, because CountOf reads Deed for whatever it has no case for, and a
// client must not set those counts. The value is 1 however often he touches.
void Awards::OnTouch(Player& player, uint8_t type) {
    const auto deed = Type(type);
    if (deed == Type::TouchProfile || deed == Type::TouchOpponentProfile || deed == Type::EnterShop ||
        deed == Type::TouchAchievement || deed == Type::TouchCredits)
        player.Set(Value::Deed, type, 1);
}

int64_t Awards::CountOf(const Player& player, Type type) {
    const auto sum = [](const std::map<int, int64_t>& counts) {
        return std::accumulate(counts.begin(), counts.end(), int64_t(),
                               [](int64_t all, const auto& one) { return all + one.second; });
    };
    // The largest element of an empty range is undefined, so somebody without a score gets 0 here.
    const auto best = [](const std::map<int, int64_t>& counts) {
        return counts.empty() ? 0 : std::ranges::max(counts | std::views::values);
    };
    switch (type) {
        case Type::Strike: return player.Get(Value::Strikes);
        case Type::Spare: return player.Get(Value::Spares);
        case Type::StrikeStreak: return player.Get(Value::BestStrikes);
        case Type::Score: return best(player.Of(Value::BestScore));
        case Type::Win: return sum(player.Of(Value::Won));
        case Type::WinStreak: return player.Get(Value::BestWinStreak);
        case Type::RemainGold: return player.Get(Value::Cash);
        case Type::RemainChip: return player.Get(Value::Chips);
        case Type::RemainTicket: return player.Get(Value::Tickets);
        case Type::RemainDiamond: return player.Get(Value::Diamonds);
        case Type::TotalWinning: return player.Get(Value::ChipsWon);
        case Type::LevelUp: return player.Get(Value::Level);
        // Stored in seconds but compared in full hours: 7199 seconds count as 1.
        case Type::PlayTime: return player.Get(Value::PlayTime) / 3600;
        case Type::Rematch: return player.Get(Value::Rematches);
        default: return player.Get(Value::Deed, static_cast<int>(type));
    }
}

// What is stored is the time of the achievement, so anything but 0 means that he has it. The id
// must be a number, or stoi throws.
bool Awards::Has(const Player& player, const AchievementInfo& award) {
    return player.Get(Value::Achievement, std::stoi(award.id)) != 0;
}

/// Before his client has named its variant of the game, nobody knows what it would show for an award.
void Awards::OnChange(Player& player) {
    if (!isOn || !player.HasVariants()) return;
    std::vector<int> achieved;
    for (const Achievement& award : awards) {
        if (CountOf(player, award->achievementType) < award->targetCount || Has(player, *award)) continue;
        const int id = std::stoi(award->id);
        // Marked before it is paid, so that a check during the payment cannot pay it twice. The
        // counts are read afresh for each award, so this payment can already complete one further
        // down the list.
        player.Set(Value::Achievement, id, UnixNow());
        const bool isBall = award->rewardType == RewardCostType::Ball;  // which the message below brings
        player.Pay(
            RewardIn(award->rewardType, award->rewardItemId, award->AmountFor(player.Sees(EABTEST_TYPE::AchievementReward))),
            isBall ? Player::Told::Quietly : Player::Told::Yes);
        achieved.push_back(id);
    }
    for (const int id : achieved) player.Tell(&GS2C::NotifyAchievementComplete, id);
}

/// A minute each, but not all in the same second: storing it for thousands takes time.
void Awards::Move() {
    constexpr int Minute = 60;
    const auto    now = static_cast<int64_t>(house.Now()), before = std::exchange(second, now);
    if (now == before) return;
    // The pid shifts each player's minute: for pid 7 it turns when the clock reaches 53, 113 and
    // so on, for pid 8 a second earlier.
    const auto minuteOf = [](const Player* player, int64_t time) { return (time + player->Pid()) / Minute; };
    auto       due      = players.In();
    std::erase_if(due, [&](const Player* player) { return minuteOf(player, now) == minuteOf(player, before); });
    if (!due.empty())
        house.Do([&] {
            for (Player* player : due) player->Add(Value::PlayTime, Minute);
        });
}

std::vector<CAchievementInProgress> Awards::OpenOf(const Player& player) const {
    // The next game begins a new row of days after one without a game.
    const bool                          isRowBroken = player.Get(Value::LastGameDay) < UnixNow() / CommonDefine::DaytoSec - 1;
    std::vector<CAchievementInProgress> open;
    for (const Achievement& award : awards) {
        if (Has(player, *award)) continue;
        const Type    type  = award->achievementType;
        const int64_t count = type == Type::Continuousattendance && isRowBroken ? 0 : CountOf(player, type);
        // An award can be open with its target reached, as long as OnChange may not give it. The
        // limit then shows 10 of 10 instead of 12, and keeps the number within 32 bits.
        open.push_back({std::stoi(award->id), static_cast<int32_t>(std::min<int64_t>(count, award->targetCount))});
    }
    return open;
}

}  // namespace bowling
