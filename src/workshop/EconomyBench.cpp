/*
 * Plays out the lives of many simulated players by the game's own tables and judges whether their
 * chips hold out. BenchEconomy loads the tables, builds one Economy that the players share
 * unchanged, and calls Live for each share of wins and each seed. Live adds the day's income,
 * plays the games, climbs levels and buys balls, and returns a Life; medians over the lives are
 * then printed. The tables are loaded before Economy is built, whose constructor already asks
 * ShardConfigInfo and the managers.
 */
#include "workshop/EconomyBench.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "core/Table.h"
#include "data/AccountRewardManager.h"
#include "data/rankings/RankManager.h"
#include "minigames/Returns.h"
#include "server/rooms/Attendance.h"
#include "server/rooms/Tables.h"
#include "server/week/Regulars.h"

#include <random>

namespace bowling {

namespace {

// The report reads the evenings of days 1 to 60, so with fewer than 60 days it would run past the
// end of the vectors in Life.
constexpr int Days = 60, GamesADay = 10;
/// Somebody who plays that much looks in three times for free chips, and watches a few videos.
constexpr int Visits = 3, Videos = 4, Adverts = 4;
/// What friends give him, whom he thanks likewise; and jackpot king and bowling rush together, at most.
constexpr int FromFriends = 6'000, FromMinigames = 10'000;
/// Of the missions of his games he clears half.
constexpr int Missions = GamesADay / 2;
/// Nobody puts all he has into one match, or into a ball.
constexpr int StakesToEnter = 5, PricesToBuy = 4;

// The rent is a percentage of both stakes together: with a stake of 500 and a rent of 10 the
// winner gets 900.
struct Hall {
    int     id = 0, type = 0, frames = 0, level = 0;
    int64_t stake = 0, rent = 0;
};
// The experience is what it takes to leave this level, the chips are what is paid on reaching it.
struct Level {
    int     level = 0, experience = 0;
    int64_t chips = 0;
};
struct Ball {
    int     id = 0, level = 0, costType = 0;
    int64_t cost = 0;
};
/// A step of a sequence of rewards. The sequences number their kinds in two ways; in both, 1 is chips.
struct Step {
    // The type stays 0 where no column is mapped to it, as with the mission rewards.
    int     sequence = 0, type = 0, costType = 0;
    int64_t amount = 0;
};
constexpr int Chips = 1, OneOnOne = 0, BlogPosts = 0, FriendPosts = 1, RewardCenterVideos = 4;

struct Economy {
    std::vector<std::shared_ptr<Hall>> halls = ReadTable<Hall>("New_RefStage.xts", {{"ID", &Hall::id},
                                                                                    {"Type", &Hall::type},
                                                                                    {"FrameCnt", &Hall::frames},
                                                                                    {"ReqLevel", &Hall::level},
                                                                                    {"EntryFee", &Hall::stake},
                                                                                    {"RentalFee", &Hall::rent}});
    TableRows<Level>                   levels =
        ReadTable<Level>("New_RefActorLevelInfo.xts", &Level::level,
                         {{"Level", &Level::level}, {"CurLevelMaxExp", &Level::experience}, {"Reward_Chip", &Level::chips}});
    std::vector<std::shared_ptr<Ball>> balls = ReadTable<Ball>(
        "New_RefBallShop.xts",
        {{"RefBallID", &Ball::id}, {"BuyLevel", &Ball::level}, {"BuyCostType", &Ball::costType}, {"BuyCost", &Ball::cost}});
    // Chips that come in daily whatever the level. The attendance stamp is kept apart, since it
    // depends on the day and the level.
    int64_t                            everyDay = 0;
    std::vector<std::shared_ptr<Step>> attendance;

    Economy() {
        std::erase_if(halls, [](const auto& hall) { return hall->type != OneOnOne; });
        // The default ball is left out because a player owns it from the start, which is why Life
        // counts its balls from one.
        std::erase_if(balls, [](const auto& ball) {
            return ball->costType != Chips || ball->id == ShardConfigInfo::Instance()->DefalutBallID();
        });
        // Live relies on both orders: the last hall that fits is the dearest, and the first ball
        // that fits is the cheapest.
        std::stable_sort(halls.begin(), halls.end(), [](const auto& a, const auto& b) { return a->stake < b->stake; });
        std::stable_sort(balls.begin(), balls.end(), [](const auto& a, const auto& b) { return a->cost < b->cost; });

        everyDay       = Visits * ShardConfigInfo::Instance()->CollectingReward() + FromFriends + FromMinigames;
        const auto add = [&](const std::vector<std::shared_ptr<Step>>& steps, int type, int upTo, int times) {
            for (const auto& step : steps)
                if (step->type == type && step->sequence <= upTo && step->costType == Chips) everyDay += step->amount * times;
        };
        // Here RewardType says what is paid, so it goes into costType, and the type asked for is
        // the 0 that these steps keep. Sequences up to 5 count.
        add(ReadTable<Step>("New_RefMission_Reward.xts",
                            {{"Sequence", &Step::sequence}, {"RewardType", &Step::costType}, {"Amount", &Step::amount}}),
            0, Missions, 1);
        const auto sequences = ReadTable<Step>("New_RefPeriodicReward.xts", {{"RewardType", &Step::type},
                                                                             {"RewardSequence", &Step::sequence},
                                                                             {"RewardCostType", &Step::costType},
                                                                             {"RewardCost", &Step::amount}});
        add(sequences, RewardCenterVideos, Videos, 1);
        // Of either sequence of posts only the first step is counted.
        for (const int posts : {BlogPosts, FriendPosts}) add(sequences, posts, 1, 1);
        AccountRewardManager::Instance()->Load();
        const auto film = AccountRewardManager::Instance()->GetRewardInfo(CommonDefine::RewardType::Advertisement);
        if (film->rewardCostType == CommonDefine::RewardCostType::Chip) everyDay += film->rewardCost * Adverts;
        attendance = ReadTable<Step>("New_RefAttendance.xts", {{"RewardType", &Step::costType}, {"Count", &Step::amount}});
    }

    // The stamps start over after the last one: if there were 28, day 30 would get the one at
    // index 2.
    int64_t StampOf(int day, int level) const {
        const Step& stamp = *attendance.at(static_cast<size_t>(day) % attendance.size());
        return stamp.costType == Chips ? Attendance::CountOf(stamp.costType, static_cast<int>(stamp.amount), level) : 0;
    }
};

/// What a week in the league brings, among thirty people of the house.
int64_t PrizeOf(int level, int64_t won, unsigned seed, int week) {
    const RankManager& ranks   = *RankManager::Instance();
    const int          id      = ranks.LeagueOfLevel(level);
    const auto         league  = ranks.GetMyLeagueInfo(id);
    const auto*        rewards = ranks.GetRankReward(RankingType::League, id);
    // Without a win there is no prize, so the first morning, before anything has been played, pays
    // nothing.
    if (!league || !rewards || !won) return 0;
    const auto people = Regulars::At(Regulars::InLeague(*league, static_cast<int>(seed), {week, 0}), 7 * CommonDefine::DaytoSec);
    // Ties go against the player: if three people have as much as he or more, he is fourth.
    const auto place  = 1 + std::ranges::count_if(people, [won](const Entrant& who) { return who.score >= won; });
    for (const RankingRewardInfo& row : *rewards)
        if (row.conditionValueMin <= place && place <= row.conditionValueMax) return row.rewardValue;
    return 0;
}

// The vector of halls runs parallel to Economy::halls and holds -1 for a hall never played in.
struct Life {
    std::vector<double>  halls;          ///< the day of the first game in each
    std::vector<int64_t> levels, chips;  ///< in the evening of each day
    size_t               balls   = 1;
    bool                 isBroke = false;
};

// Chance comes from the seed alone, so a life can be repeated. The same seed also goes into the
// choice of the rivals in the league.
Life Live(const Economy& economy, double share, unsigned seed) {
    std::mt19937                luck(seed);
    std::bernoulli_distribution wins(share);
    std::vector<bool>           owned(economy.balls.size());
    Life                        life;
    life.halls.assign(economy.halls.size(), -1);
    int64_t chips = 10'000;
    // Adds up whole prizes, without taking off the stakes.
    int64_t won   = 0;  // this week
    int     level = 1, experience = 0;
    for (int day = 0; day < Days; ++day) {
        chips += economy.everyDay + economy.StampOf(day, level);
        // The past week is settled before the new games begin, and the exchange sets the sum back
        // to 0.
        if (day % 7 == 0) chips += PrizeOf(level, std::exchange(won, 0), seed, day / 7);
        for (int game = 0; game < GamesADay; ++game) {
            // Index 0 stays if nothing fits, so somebody short of chips still plays in the
            // cheapest hall. With 10,000 chips the dearest stake allowed is 2,000.
            size_t place = 0;
            for (size_t i = 0; i < economy.halls.size(); ++i)
                if (economy.halls[i]->level <= level && chips >= StakesToEnter * economy.halls[i]->stake) place = i;
            const Hall& hall = *economy.halls[place];
            // The game is played even so, and the chips may fall below zero; one such life makes
            // the whole bench fail.
            life.isBroke |= chips < hall.stake;
            // The fourth game of day 2 is noted as 2.3.
            if (life.halls[place] < 0) life.halls[place] = day + static_cast<double>(game) / GamesADay;
            const bool    isWon = wins(luck);
            const int64_t prize = isWon ? hall.stake * 2 * (100 - hall.rent) / 100 : 0;
            chips += prize - hall.stake;
            won += prize;
            experience += 20 * hall.frames + (isWon ? 20 : 0);
            // One game can bring several levels, and surplus experience is carried over. The row
            // is looked up anew after each step; beyond the last level there is none, which ends
            // the climb.
            for (auto now = FindRow(economy.levels, level); now && experience >= now->experience;
                 now      = FindRow(economy.levels, level)) {
                experience -= now->experience;
                if (const auto next = FindRow(economy.levels, ++level)) chips += next->chips;
            }
        }
        for (size_t i = 0; i < economy.balls.size(); ++i) {
            const Ball& ball = *economy.balls[i];
            // A ball for 10,000 is bought from 40,000 chips on, which leaves 30,000.
            if (owned[i] || ball.level > level || chips < PricesToBuy * ball.cost) continue;
            owned[i] = true;
            chips -= ball.cost;
            ++life.balls;
            break;  // one a day is a treat
        }
        life.levels.push_back(level);
        life.chips.push_back(chips);
    }
    return life;
}

}  // namespace

int BenchEconomy() {
    LoadTables();
    Returns::Print();
    const Economy economy;
    // An odd number, so that one life stands exactly in the middle, with 50 on either side.
    constexpr int Players = 101;
    bool          isSound = true;
    for (const int share : {40, 50, 60}) {
        std::vector<Life> lives;
        for (unsigned seed = 1; seed <= Players; ++seed) lives.push_back(Live(economy, share / 100., seed));
        const auto middle = [&](auto value) {
            std::vector<decltype(value(lives[0]))> values;
            for (const Life& life : lives) values.push_back(value(life));
            std::nth_element(values.begin(), values.begin() + Players / 2, values.end());
            return values[Players / 2];
        };
        std::printf("{\"wins\": %d, \"halls\": {", share);
        const char* comma = "";
        for (size_t i = 0; i < economy.halls.size(); ++i) {
            // A hall never reached counts as very late; its -1 would pull the median forward. So a
            // hall that more than half of the lives never see is left out.
            const double day = middle([&](const Life& life) { return life.halls[i] < 0 ? 1e9 : life.halls[i]; });
            if (day > Days) continue;
            std::printf("%s\"%d\": %.1f", std::exchange(comma, ", "), economy.halls[i]->id, day);
        }
        std::printf("}, \"days\": {");
        comma = "";
        for (const size_t day : {1, 7, 14, 30, 60})
            std::printf("%s\"%zu\": {\"level\": %ld, \"chips\": %ld}", std::exchange(comma, ", "), day,
                        static_cast<long>(middle([&](const Life& life) { return life.levels[day - 1]; })),
                        static_cast<long>(middle([&](const Life& life) { return life.chips[day - 1]; })));
        const long broke = std::count_if(lives.begin(), lives.end(), [](const Life& life) { return life.isBroke; });
        std::printf("}, \"balls\": %zu, \"without_a_stake\": %ld}\n", middle([](const Life& life) { return life.balls; }), broke);
        const auto chipsOn = [&](size_t day) { return middle([&](const Life& life) { return life.chips[day - 1]; }); };
        // Nobody may lack a stake, and with half of the games won the median on day 60 must be at
        // least three quarters of that on day 30: after 40,000 chips, 30,000 will do.
        isSound &= broke == 0 && (share != 50 || 4 * chipsOn(60) >= 3 * chipsOn(30));
    }
    return isSound ? 0 : 1;
}

}  // namespace bowling
