/*
 * Works out from the games' tables what the arcade pays back on average, without playing a round.
 * Slot machine and wheel are weighted means, while hi-lo is solved from its last step backwards,
 * because the worth of a number depends on what may follow it. Print calls the others and writes
 * their results as one line of JSON. Nothing is kept between calls, so each result follows the
 * tables as the managers hold them at that moment.
 */
#include "minigames/Returns.h"

#include "minigames/hilo/HighLowManager.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "minigames/wheel/RouletteInfoManager.h"

#include <numeric>

namespace bowling::Returns {

using CommonDefine::SlotMachineTicketType;

// Values 10 and 50 with weights 3 and 1 give 80 / 4 = 20, so weights need not add up to 100. Each
// value needs a weight at the same index. A sum of zero gives 0 instead of a division by it.
static double MeanOf(const std::vector<int>& values, const std::vector<int>& weights) {
    const double sum = std::accumulate(weights.begin(), weights.end(), 0.);
    return sum > 0 ? std::inner_product(values.begin(), values.end(), weights.begin(), 0.) / sum : 0;
}

double OfSpin(SlotMachineTicketType bet) {
    std::vector<int> prizes, chances;
    for (const auto& row : SlotMachineInfoManager::Instance()->IconsOf(bet)) {
        prizes.push_back(row->prize);
        chances.push_back(row->chance);
    }
    const auto bonus = SlotMachineInfoManager::Instance()->BonusOf(bet);
    // Prize and bonus count as independent draws, which is why their means may be multiplied.
    return bonus ? MeanOf(prizes, chances) * MeanOf(bonus->listBonus, bonus->listChance) : 0;
}

Turn OfWheel() {
    const RouletteInfoManager& wheel   = *RouletteInfoManager::Instance();
    const auto                 rewards = wheel.GetRewardInfos(eRouletteType::Ball);
    const auto                 chances = wheel.GetChances(eRouletteType::Ball);
    const double               sum     = std::accumulate(chances.begin(), chances.end(), 0.);
    Turn                       turn;
    for (size_t i = 0; i < rewards.size(); ++i) {
        double& kind = rewards[i].Type == RewardType::Chip     ? turn.chips
                       : rewards[i].Type == RewardType::Ticket ? turn.tickets
                       : rewards[i].Type == RewardType::Item   ? turn.items
                                                               : turn.ball;
        // A reward of 500 chips with a chance of 10 in 100 adds 50 to the chips.
        kind += rewards[i].Value * chances[i] / sum;
    }
    return turn;
}

double ShareOfWheel() {
    const Turn turn = OfWheel();
    // Half a ticket, 500 chips and one item make (500 + 500) / 500 + 3 = 5 in cash. Balls are left
    // out.
    return ((turn.chips + turn.tickets * TicketInChips) / CashInChips + turn.items * ItemInCash) /
           RouletteInfoManager::Instance()->NeedCash();
}

/// From the last step back: what each number is worth there, and how often it leads on.
HiLo OfHiLo(int stake) {
    constexpr int         Numbers = HighLowManager::Numbers, Steps = HighLowManager::Steps;
    const HighLowManager& table = *HighLowManager::Instance();
    const double          fee   = table.GetentryFee(stake);
    const auto            prize = [&](int step) { return std::max(0, table.GetrewardChip(stake, step)) / fee; };
    // Ends at the last step even if that pays nothing either.
    int                   first = 1;
    while (first < Steps && prize(first) == 0) ++first;
    struct Values {
        double first = 0, best = 0, end = 0;
    };
    std::array<Values, Numbers> after;
    // On the last step nothing can follow: its prize is the best there is, and the end is reached
    // for certain. The loop below stops short of this step, so a first prize that lies here must
    // be entered now.
    after.fill({first == Steps ? prize(Steps) : 0, prize(Steps), 1});
    for (int step = Steps - 1; step >= 0; --step) {
        std::array<Values, Numbers> here;
        for (int number = 1; number <= Numbers; ++number) {
            const bool isHigher = number <= Numbers / 2;
            Values&    value    = here[static_cast<size_t>(number) - 1];
            // From 8 he guesses higher, and 9 to 16 win: 8 of the 15 other numbers. Losing numbers
            // add nothing but still count in the divisor, and the same number never follows
            // itself.
            for (int next = isHigher ? number + 1 : 1; next <= (isHigher ? Numbers : number - 1); ++next) {
                const Values& then = after[static_cast<size_t>(next) - 1];
                value.first += then.first / (Numbers - 1);
                value.best += then.best / (Numbers - 1);
                value.end += then.end / (Numbers - 1);
            }
            value.best = std::max(value.best, prize(step));
            // Overwrites what later steps have summed up, since this player stops here. Earlier
            // steps then carry the value back to the start.
            if (step == first) value.first = prize(step);
        }
        after = here;
    }
    HiLo start;
    // Now `after` holds step 0, where each number is equally likely to be the first.
    for (const Values& value : after) {
        start.first += value.first / Numbers;
        start.best += value.best / Numbers;
        start.end += value.end / Numbers;
    }
    return start;
}

void Print() {
    std::printf("{\"slot machine\": {\"free spin\": %.0f", OfSpin(SlotMachineTicketType::Free));
    for (const auto bet : {SlotMachineTicketType::Ticket2, SlotMachineTicketType::Ticket4, SlotMachineTicketType::Ticket8}) {
        const int tickets = SlotMachineInfoManager::Instance()->GetTicketCount(bet);
        std::printf(", \"%d tickets\": %.3f", tickets, OfSpin(bet) / (tickets * TicketInChips));
    }
    std::printf("}, \"wheel\": {\"goods\": %.3f, \"turns for a ball\": %.1f}, \"hi-lo\": {", ShareOfWheel(), 1 / OfWheel().ball);
    const char* comma = "";
    // The first stake without a fee ends the list, which also keeps OfHiLo from dividing by zero.
    for (int stake = 1; HighLowManager::Instance()->GetentryFee(stake); ++stake) {
        const HiLo game = OfHiLo(stake);
        std::printf("%s\"%d\": {\"first prize\": %.3f, \"best play\": %.3f, \"games to the end\": %.0f}",
                    std::exchange(comma, ", "), HighLowManager::Instance()->GetentryFee(stake), game.first, game.best,
                    1 / game.end);
    }
    std::printf("}}\n");
}

}  // namespace bowling::Returns
