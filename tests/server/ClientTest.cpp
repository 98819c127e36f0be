// The game's own client against a live server.
#include "LiveServer.h"

#include "core/CommonDefine.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/loop/Loop.h"
#include "engine/time/Pace.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "net/game/OVNetwork.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using LaneState = MatchTopic::LaneState;

TEST(Client, HoldsTheAccountAndPlaysAStageAndAMatch) {
    LiveServer server(30);
    SetPace(1);
    AccountManager& account = *AccountManager::Instance();
    OVNetwork&      network = *OVNetwork::Instance();
    // Runs the client until the lane is in that state, and is false if it has not come there
    // within the limit.
    const auto      stands  = [&](LaneState state) { return RunUntil([&] { return network.CurrentLaneState() == state; }, 5); };
    // The account and its token are made on the server itself, before Connect needs them.
    account.UID             = *server.accounts.Register();
    account.Token           = *server.accounts.MakeToken(account.UID);
    account.PID             = 1;
    network.Connect(account.UID, "127.0.0.1", server.game.Port());
    ASSERT_TRUE(RunUntil([&] { return network.IsLogin(); }, 10));
    EXPECT_EQ(account.Chip, 10000);
    EXPECT_EQ(account.Stamina, 5);
    EXPECT_EQ(EquipmentManager::Instance()->CurrentPinId(), 2001);

    // Player 1 goes by the number 10000 here. The chips are set, not added: 10000 become 15000.
    // The ball is given before he asks to equip it.
    EXPECT_EQ(server.game.AtCounter().orders.at("give")({{"player", "000010000"}, {"chips", "15000"}, {"ball", "1003"}}), "");
    network.ChangeInGameEquipBallReq(1, 1003);
    EXPECT_TRUE(RunUntil([&] { return account.Chip == 15000 && EquipmentManager::Instance()->CurrentBallId() == 1003; }, 5));

    const auto& week = WeeklyChallengeInfo::Instance()->listWeeklyChallengeInfo();
    // The list comes from the server after the sign-in, and week[0] needs an entry.
    ASSERT_TRUE(RunUntil([&] { return !week.empty(); }, 5));
    network.JoinLane(CommonDefine::GameMode::Single, week[0].i32StageID, true, 1);
    ASSERT_TRUE(stands(LaneState::WaitAction));
    // The client reports both steps before the lane is expected to go on to Game.
    network.GameReadyActionComplete();
    network.GameReadyComplete();
    ASSERT_TRUE(stands(LaneState::Game));
    EXPECT_EQ(account.Stamina, 4);
    EXPECT_TRUE(RunUntil(
        [&] {
            // Ten pins left standing, sent again at each turn of the loop until the stage is over.
            network.SendScore(0, 0, 0, std::vector<bool>(10, true), true);  // most come sooner than a ball could
            return network.CurrentLaneState() == LaneState::Result;
        },
        20));

    // A rival comes, and each throws when it is his turn: what the client says besides counts for nothing.
    network.JoinLane(CommonDefine::GameMode::OneOnOne, 2, true, 0);
    ASSERT_TRUE(stands(LaneState::WaitAction));
    network.GameReadyActionComplete();
    network.GameReadyComplete();
    ASSERT_TRUE(stands(LaneState::Game));
    // Read once the game stands, so whatever joining has cost is already gone and the gain is
    // measured from here.
    const int64_t left = account.Chip;
    EXPECT_TRUE(RunUntil(
        [&] {
            network.StartRound();
            // False is a fallen pin, so each throw of his is a strike.
            network.SendScore(0, 0, 0, std::vector<bool>(10, false), false);
            return network.CurrentLaneState() == LaneState::Result;
        },
        20));
    EXPECT_GE(account.Chip, left + 360);  // nothing but strikes
    network.Disconnect();
    // The client's managers are single instances that outlive the test, so the engine is reset
    // after the connection is closed.
    ResetEngine();
}

}  // namespace
}  // namespace bowling
