/*
 * Plays the slot machine, the wheel and hi-lo through a test client's requests, and checks the
 * answers against what the player then holds. The fixture puts a queue in place of the house's
 * source of chance: a test lays out the raw draws, sends a request, and the game takes them from
 * the front. The last two tests put a seeded generator there instead, one to compare every answer
 * with the balance under random requests, the other to compare long-run means with the computed
 * returns. Holdings are set inside house.Do, and what a client has heard is emptied before a
 * request whose answer is to be looked at alone.
 */
#include "HouseTest.h"
#include "minigames/Returns.h"
#include "minigames/hilo/HighLowManager.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "server/minigames/HiLo.h"
#include "server/minigames/LuckyWheel.h"
#include "server/minigames/SlotMachine.h"

#include <deque>
#include <random>

namespace bowling {
namespace {

using testing::ElementsAre, testing::HasSubstr, testing::StartsWith;

class MinigamesTest : public HouseTest {
protected:
    MinigamesTest() {
        house.chance = [this] {
            // With nothing laid out each draw is 0, so a test that names no draws still has a
            // fixed outcome.
            if (drawn.empty()) return uint64_t{0};
            const uint64_t next = drawn.front();
            drawn.pop_front();
            return next;
        };
    }
    /// What is drawn next, counted through the weights.
    void Draw(std::deque<uint64_t> next) { drawn = std::move(next); }
    void Has(Value value, int64_t number) {
        house.Do([&] { players.At(1)->Set(value, number); });
    }

    std::deque<uint64_t> drawn;
    Player&              player  = SignIn(1);
    Players&             players = house.players;
    SlotMachine          slots{house};
    LuckyWheel           wheel{house};
    HiLo                 hilo{house};
};

TEST_F(MinigamesTest, ASpinCostsItsTicketsAndPaysPrizeTimesMultiple) {
    constexpr uint64_t Best = 0, Tenfold = 9'900;
    const auto         spin = [&](uint8_t bet, std::deque<uint64_t> next = {}) {
        // Throws away older messages, so that the last one heard afterwards belongs to this spin.
        clients[1]->Heard();
        Draw(std::move(next));
        Ask(1).PlaySlotMachineReq(ServerHost, context, bet);
        return clients[1]->Heard().back();
    };
    // The first draw picks the prize and the second the multiple: 20000 times 10 on top of the
    // 10000 he starts with makes 210000.
    EXPECT_THAT(spin(0, {Best, Tenfold}),
                StartsWith("PlaySlotMachineAck(bResult=True,nErrorCode=1,btTicketType=0,nProbabilityID=1,"
                           "nBasePrize=20000,btExtraMultiple=10,"));
    EXPECT_EQ(player.Get(Value::Chips), 210'000);
    EXPECT_THAT(spin(0), HasSubstr("bResult=False,nErrorCode=1502,")) << "once a day";
    EXPECT_THAT(spin(9), HasSubstr("bResult=False,nErrorCode=1503,"));
    // Seven tickets are too few for bet 3, and that refusal takes none. Bet 2 then costs 4 and
    // leaves 3, and its 80000 times 1 lifts the chips from 210000 to 290000.
    Has(Value::Tickets, 7);
    EXPECT_THAT(spin(3), HasSubstr("bResult=False,nErrorCode=1504,"));
    EXPECT_THAT(spin(2, {Best, Best}), HasSubstr("nBasePrize=80000,btExtraMultiple=1,"));
    EXPECT_EQ(player.Get(Value::Tickets), 3);
    EXPECT_EQ(player.Get(Value::Chips), 290'000);
    EXPECT_EQ(player.Get(Value::ChipsWon), 0) << "no match was won";

    Has(Value::FreeSpinTime, UnixNow() + 4);
    EXPECT_THAT(spin(0), HasSubstr("bResult=True")) << "clocks differ a little";
    Has(Value::FreeSpinTime, UnixNow() + 1'000'000'000);
    EXPECT_THAT(spin(0), HasSubstr("nErrorCode=1502,"));
    Has(Value::FreeSpinTime, UnixNow());
    EXPECT_THAT(spin(0), HasSubstr("bResult=True")) << "a clock that was wrong takes nothing away for good";
}

TEST_F(MinigamesTest, TheWheelGivesABallOnce) {
    constexpr int LuckyBall = 1033;
    const auto    spin      = [&](int section = 1) {
        clients[1]->Heard();
        Ask(1).ReqeuestRouletteStart(ServerHost, context, section, 10);
        return clients[1]->Heard();
    };
    // Each paid spin takes 5, so 13 becomes 8 and then 3, which is too little for the third. The 3
    // left at the end shows that neither refusal has cost anything.
    Has(Value::Cash, 13);
    EXPECT_THAT(spin(), ElementsAre("NotifyChangeGold(i64RemainGold=8,)", HasSubstr("resultType=Successed")));
    EXPECT_EQ(player.Get(Value::Ball, LuckyBall), 1);
    spin();
    EXPECT_EQ(player.Of(Value::Ball).size(), 3) << "what he has is not drawn again";
    EXPECT_THAT(spin(), ElementsAre(HasSubstr("resultType=LackOfCount")));
    EXPECT_THAT(spin(2), ElementsAre(HasSubstr("resultType=NotFound_RewardInfo")));
    EXPECT_EQ(player.Get(Value::Cash), 3);
}

TEST_F(MinigamesTest, WhomTheOperatorKeepsAwayPlaysNoGameOfChance) {
    // The whole table as one text, so that a change to any holding of any player shows.
    const auto all  = [&] { return Json(*database.Query("SELECT * FROM holdings")).Write(); };
    // Copies bet, because the returned function runs after this parameter is gone.
    const auto spin = [&](uint8_t bet) { return [=, this] { Ask(1).PlaySlotMachineReq(ServerHost, context, bet); }; };
    // The order counts: the start of hi-lo stands before the guess, so that in the round without
    // the bar the guess finds an open game and changes something.
    const std::pair<std::function<void()>, const char*> games[] = {
        {spin(0), "PlaySlotMachineAck(bResult=False,nErrorCode=1501,"},
        {spin(2), "PlaySlotMachineAck(bResult=False,nErrorCode=1501,"},
        {[&] { Ask(1).ReqeuestRouletteStart(ServerHost, context, 1, 1); }, "resultType=Inability_Sbtraction"},
        {[&] { Ask(1).MiniGameHiLowStartReq(ServerHost, context, 1); }, "MiniGameHiLowStartAck"},
        {[&] { Ask(1).MiniGameHiLowPlayReq(ServerHost, context, 1); }, "MiniGameHiLowPlayAck"}};
    Has(Value::Tickets, 50), Has(Value::Cash, 50);
    // The middle round proves that the same requests do work, so the refusals around it come from
    // the bar. By the last round the free spin of the day is used up, yet the answer is still 1501
    // and not 1502: the bar goes first.
    for (const bool isBarred : {true, false, true}) {
        Has(Value::NoChance, isBarred);
        for (const auto& [play, refusal] : games) {
            const std::string before = all();
            clients[1]->Heard();
            play();
            EXPECT_EQ(all() == before, isBarred) << refusal;
            if (!isBarred) continue;
            EXPECT_THAT(clients[1]->Heard(), ElementsAre(HasSubstr(refusal)));
        }
    }
    // The bar is still on from the last round. The open game is written straight into the
    // holdings, at step 4, the first that has a prize.
    Has(Value::HiLoStake, 1), Has(Value::HiLoStep, 4);
    const int64_t chips = player.Get(Value::Chips);
    Ask(1).MiniGameHiLowEndReq(ServerHost, context);
    EXPECT_GT(player.Get(Value::Chips), chips) << "what an open game has brought him is his";
}

TEST_F(MinigamesTest, AnOpenGameOfHiLoWaitsAndPaysOnce) {
    constexpr uint8_t        Low = 0, High = 1, Small = 1, Large = 3;
    const auto               start = [&](uint8_t stake) { Ask(1).MiniGameHiLowStartReq(ServerHost, context, stake); };
    const auto               guess = [&](uint8_t side) { Ask(1).MiniGameHiLowPlayReq(ServerHost, context, side); };
    const auto               take  = [&] { Ask(1).MiniGameHiLowEndReq(ServerHost, context); };
    const auto               chips = [&] { return player.Get(Value::Chips); };
    CNetHiLowDelearPlayInfo  told;
    // Starts at 5, so that the 0 expected below can only have come from an answer.
    CNetHiLowGamblerPlayInfo guessed{.i32GamblerCardNo = 5};
    clients[1]->MiniGameHiLowStartAck.Bind([&](const auto& info) { told = info; });
    clients[1]->MiniGameHiLowPlayAck.Bind([&](const auto& info) { guessed = info; });
    guess(High), take(), start(Large);
    EXPECT_EQ(guessed.i32GamblerCardNo, 0) << "there is no game";
    EXPECT_EQ(told.i32DealerCardNo, 0) << "too dear for him";
    EXPECT_EQ(chips(), 10'000);

    Draw({7});  // the eighth number; behind it each draw leaves out the one that stands there
    start(Small);
    EXPECT_EQ(chips(), 9'800);
    start(Large);
    EXPECT_EQ(chips(), 9'800) << "the open game goes on";
    EXPECT_EQ(std::pair(told.btCurSectionID, told.i32DealerCardNo), std::pair(Small, 8));
    // The number on the table is skipped in counting: beside 8, draw 8 is 10; beside 10, draw 0 is
    // 1; beside 1, draw 14 is 16. All three guesses are therefore right.
    Draw({8, 0, 14});  // 10, 1, 16
    guess(High), guess(Low), guess(High), take();
    EXPECT_EQ(chips(), 9'800) << "three steps have no prize";
    // Beside 16, draw 0 is 1, so Low is right and the fourth step is reached. It pays 520 on 9800;
    // the second take finds no game.
    Draw({0});
    guess(Low), take(), take();
    EXPECT_EQ(chips(), 10'320) << "cashed out twice, paid once";

    Draw({7, 8});
    start(Small), guess(Low), take();
    EXPECT_EQ(chips(), 10'120) << "a wrong guess ends it";

    // The numbers swing between 1 and 16, so High and Low are right in turn up to the last step.
    // The stake of 200 has first brought 10120 down to 9920.
    Draw({0, 14, 0, 14, 0, 14, 0, 14, 0, 14, 0, 14, 0, 14, 0, 14, 0});
    start(Small);
    for (int step = 0; step < HighLowManager::Steps; ++step) guess(step % 2 ? Low : High);
    EXPECT_EQ(chips(), 9'920 + 17'000) << "the last step pays by itself";
    EXPECT_EQ(player.Get(Value::HiLoStake), 0);
}

TEST_F(MinigamesTest, WhateverAClientSendsHisChipsMoveByWhatTheAnswersSay) {
    // A fixed seed makes a failure repeatable. The requests and the games draw from the same
    // generator.
    std::mt19937_64 source(3);
    house.chance                 = [&] { return source(); };
    const auto            any    = [&](int count) { return static_cast<int>(source() % static_cast<uint64_t>(count)); };
    bool                  isOpen = false;  // a game of hi-lo
    int64_t               chips  = player.Get(Value::Chips);
    TestClient&           client = *clients[1];
    const HighLowManager& table  = *HighLowManager::Instance();
    // Adds up without looking at the result flag, so a refusal has to name a prize or a multiple
    // of 0. The product is taken in 64 bits.
    client.PlaySlotMachineAck.Bind(
        [&](bool, int32_t, uint8_t, int32_t, int32_t prize, uint8_t multiple, DateTime) { chips += int64_t{prize} * multiple; });
    client.NotifyRoulette.Bind([&](RouletteResultType, const std::vector<CReward>& won) {
        if (!won.empty() && won[0].Type == RewardType::Chip) chips += won[0].Value;
    });
    // A start while a game is open is answered with that open game, so the fee is counted only
    // when isOpen turns from false to true. A dealer's card of 0 is a refusal and leaves isOpen
    // alone.
    client.MiniGameHiLowStartAck.Bind([&](const CNetHiLowDelearPlayInfo& game) {
        if (game.i32DealerCardNo && !std::exchange(isOpen, true)) chips -= table.GetentryFee(game.btCurSectionID);
    });
    client.MiniGameHiLowPlayAck.Bind([&](const CNetHiLowGamblerPlayInfo& game) { isOpen = isOpen && game.bGamblerWin; });
    // A cash-out that pays 0 leaves the game open, as it does before the first prize.
    client.NotifyMiniGameHiLowRewardAck.Bind([&](int32_t, int32_t, int32_t won) {
        chips += won;
        isOpen = isOpen && !won;
    });
    // Three of the eight numbers fall to the hi-lo guess, so that games get some steps far. The
    // ranges reach past what is valid on purpose, with sections from -1 and counts from -10.
    for (int i = 0; i < 4000; ++i) {
        switch (any(8)) {
            case 0: Ask(1).PlaySlotMachineReq(ServerHost, context, static_cast<uint8_t>(any(6))); break;
            case 1: Ask(1).ReqeuestRouletteStart(ServerHost, context, any(4) - 1, any(1000) - 10); break;
            case 2: Ask(1).MiniGameHiLowStartReq(ServerHost, context, static_cast<uint8_t>(any(5))); break;
            case 3: Ask(1).MiniGameHiLowEndReq(ServerHost, context); break;
            case 4: Has(any(2) ? Value::Tickets : Value::Cash, any(20)); break;
            default: Ask(1).MiniGameHiLowPlayReq(ServerHost, context, static_cast<uint8_t>(any(4)));
        }
        // Stops at the first request after which the balance and the answers part, and names its
        // number.
        ASSERT_EQ(player.Get(Value::Chips), chips) << i;
    }
    EXPECT_TRUE(ended.empty());
}

/// What the game server pays is what the economy counts on.
TEST_F(MinigamesTest, InTheLongRunItPaysWhatTheTablesPromise) {
    std::mt19937_64 source(5);
    house.chance    = [&] { return source(); };
    // Gives the mean change in chips per round. Both holdings are filled up again before each
    // round, so that no round is refused for want of means and none depends on the one before.
    const auto mean = [&](int times, Value spent, auto play) {
        int64_t won = 0;
        house.Do([&] {
            for (int i = 0; i < times; ++i) {
                player.Set(spent, 1'000'000), player.Set(Value::Chips, 1'000'000);
                play();
                won += player.Get(Value::Chips) - 1'000'000;
            }
        });
        return static_cast<double>(won) / times;
    };
    const double spin = mean(50'000, Value::Tickets, [&] { Ask(1).PlaySlotMachineReq(ServerHost, context, 1); });
    EXPECT_NEAR(spin / Returns::OfSpin(CommonDefine::SlotMachineTicketType::Ticket2), 1, 0.03);
    const double turn = mean(50'000, Value::Cash, [&] { Ask(1).ReqeuestRouletteStart(ServerHost, context, 1, 1); });
    EXPECT_NEAR(turn / Returns::OfWheel().chips, 1, 0.03);

    constexpr uint8_t Stake = 1;
    const double      game  = mean(10'000, Value::Cash, [&] {  // who takes hi-lo's first prize
        Ask(1).MiniGameHiLowStartReq(ServerHost, context, Stake);
        // Guesses towards the larger half: the comparison gives 1, High, for a low number and 0,
        // Low, for a high one. A wrong guess clears HiLoStake and ends the loop, and the cash-out
        // after it then pays nothing.
        while (player.Get(Value::HiLoStake) && player.Get(Value::HiLoStep) < 4)
            Ask(1).MiniGameHiLowPlayReq(ServerHost, context, player.Get(Value::HiLoNumber) <= HighLowManager::Numbers / 2);
        Ask(1).MiniGameHiLowEndReq(ServerHost, context);
    });
    // Hi-lo takes its fee in chips, so the mean is prize less fee, and adding 1 gives the prize as
    // a multiple of the fee. A fee of 200 and a prize of 520 change the chips by 320, and 1 + 320
    // / 200 = 2.6 = 520 / 200.
    EXPECT_NEAR((1 + game / HighLowManager::Instance()->GetentryFee(Stake)) / Returns::OfHiLo(Stake).first, 1, 0.03);
}

}  // namespace
}  // namespace bowling
