/*
 * Runs the game's network facade over real local connections and checks what it sends, what it
 * makes of the answers and how its lane state moves. One fixture talks to a bare session server
 * that records requests and sends whatever answers a test wants, including late, repeated and
 * random ones. The other uses the local game server with accounts in a database. Both ends advance
 * only when the test moves them, so a test waits through Wait or alternates Serve with short runs
 * of the game.
 */
#include "core/CommonDefine.h"
#include "core/define/Player.h"
#include "core/define/Shop.h"
#include "net/game/OVNetwork.h"

#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/services/Store.h"
#include "engine/time/Pace.h"
#include "engine/widgets/Label.h"
#include "match/result/PanelTournamentResult.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "net/World.h"
#include "protocol/AllRecords.h"
#include "protocol/ErrorCodes.h"
#include "protocol/Random.h"
#include "server/rooms/GameServer.h"
#include "server/rooms/Tables.h"
#include "shop/frame/ShopManager.h"
#include "social/ShareButton.h"
#include "social/friends/FriendManager.h"
#include "social/gifts/GiftBoxManager.h"
#include "ui/PopupUI.h"
#include "ui/Stage.h"

#include <gmock/gmock.h>

namespace bowling {
namespace {

using testing::ElementsAre;
using LaneState = OVNetwork::LaneState;

/// The facade with a session over a real connection.
class Facade : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        LoadTables();
        EquipmentManager::Instance()->ClearEquipment();
        network = OVNetwork::Instance();
    }

    /// Lets the game run until then, and the other end with it.
    template <class Condition>
    bool Wait(Condition condition) {
        // The comma expression moves the server before every look at the condition. Without that
        // no request would be read and no answer sent. The limit turns a missing answer into a
        // false result instead of an endless wait.
        return RunUntil([&] { return Serve(), condition(); }, 20);
    }
    // Each fixture advances its own far end here by one step, and Wait calls it over and over.
    virtual void Serve() = 0;

    OVNetwork* network = nullptr;
};

// ---- against a server that only listens and talks ------------------------------------------------------------------

/// Notes which requests have come.
class Ear final : public OrventoC2GS::Stub {
public:
    // NotifyCall depends on the call trace, so it has to be on before the first request comes in.
    Ear() { enableCallTrace = true; }
    // Holds the latest arguments for each request. An entry stays until it is erased, so whoever
    // waits for a second request of the same name must erase the first. The transparent comparison
    // lets contains take a string_view without making a string.
    std::map<std::string, std::string, std::less<>> heard;  // the arguments by name

private:
    void NotifyCall(RmiId, std::string_view name, std::string_view arguments) override { heard[std::string(name)] = arguments; }
};

class FacadeWire : public Facade {
protected:
    // The proxy and the ear are attached before the client connects, so that the login request is
    // not missed. Waiting for it also guarantees that the session has begun and that host is set,
    // which every later message from the server needs.
    void SetUp() override {
        Facade::SetUp();
        server = std::make_unique<SessionServer>(SessionServerParam{.privateKey = ServerPrivateKey()});
        server->Attach(tell, ear);
        server->OnSessionBegin = [this](HostId newHost) { host = newHost; };
        network->Connect("", "127.0.0.1", server->Port());
        ASSERT_TRUE(Wait([&] { return ear.heard.contains("RequestLoginVer2"); }));
    }
    void Serve() override { server->FrameMove(); }
    bool WaitFor(std::string_view request) {
        return Wait([&] { return ear.heard.contains(request); });
    }

    Ear                            ear;
    OrventoGS2C::Proxy             tell;
    // Declared after the ear and the proxy, and so destroyed before them, because it is attached
    // to both.
    std::unique_ptr<SessionServer> server;
    HostId                         host    = NoHost;
    const RmiContext&              context = RmiContext::SecureReliable();
};

TEST_F(FacadeWire, AGiftWaitsForItsAnswerAndNotForThatOfTheLastWeek) {
    const WeeklyChallengeInfo& week     = *WeeklyChallengeInfo::Instance();
    // Sends ten challenges that share one stage number. The stage serves as a mark: the wait ends
    // once the first challenge carries it, which tells the new list from the one before.
    const auto                 tellWeek = [&](int stage) {
        std::vector<CNetWeeklyChallenge> map;
        for (int id = 1; id <= 10; ++id) map.push_back({.i32ChallengeID = id, .i32StageID = stage});
        tell.NotifyWeeklyChallengeInfo(host, context, 600, map);
        return Wait(
            [&] { return !week.listWeeklyChallengeInfo().empty() && week.listWeeklyChallengeInfo()[0].i32StageID == stage; });
    };
    const auto asks = [&] {
        // The record of an earlier press would satisfy the wait at once.
        ear.heard.erase("WeeklyChallengeRewardReq");
        Press("gift1");
        return WaitFor("WeeklyChallengeRewardReq");
    };
    SetPace(50);
    ASSERT_TRUE(tellWeek(14));
    // With challenge 1 cleared the current one becomes 2, and the gift of the first can be
    // pressed.
    tell.NotifyWeeklyChallengeState(host, context, {{1, true, 80}});
    ASSERT_TRUE(Wait([&] { return week.CurChallengeID() == 2; }));
    WeeklyChallengeUI::OpenWeeklyChallenge();
    RunFor(1);
    EXPECT_TRUE(asks());
    RunFor(11);
    EXPECT_TRUE(asks()) << "nothing came, so he may try again";

    // The announcement makes the next list count as a new week. The reward sent after it answers a
    // request from the old week, so it must neither take the gift away nor open a popup.
    tell.NotifyWeeklyChallengeJoinWait(host, context);
    ASSERT_TRUE(tellWeek(15));
    tell.NotifyWeeklyChallengeReward(host, context, {{RewardType::Chip, 0, 500}});
    // That something does not happen can't be waited for, so both ends run in turn for 20 times
    // 0.1, two seconds, before the checks.
    for (int i = 0; i < 20; ++i) Serve(), RunFor(0.1f);
    EXPECT_TRUE(FindObject("gift1"));
    EXPECT_FALSE(FindObject("PanelPopupSingleReward"));
}

TEST_F(FacadeWire, WhoeverTouchesAGiftTwiceIsNotToldThatItIsGone) {
    const CGiftBoxInfo gift{.i64GiftIdx = 7, .rewardType = RewardType::Chip, .i32ItemCnt = 300};
    GiftBoxManager&    box = *GiftBoxManager::Instance();
    // Puts the gift into the box directly, without a request. The two answers then stand for a
    // double touch: the first one succeeds and the second finds nothing left.
    box.UpdateGiftBoxInfo({gift}, {}, {});
    tell.GiftBoxRecvAck(host, context, true, 1, gift.i64GiftIdx);
    tell.GiftBoxRecvAck(host, context, false, static_cast<int>(COMMON_ERROR_CODE::ERROR_GIFT_BOX_NOT_EXIST_GIFT),
                        gift.i64GiftIdx);
    // The empty box shows that the first answer has been handled. The loop after it leaves time
    // for the refusal, which must stay silent.
    ASSERT_TRUE(Wait([&] { return box.GiftCount() == 0; }));
    for (int i = 0; i < 20; ++i) Serve(), RunFor(0.1f);
    EXPECT_TRUE(FindObject("PanelPopupGiftbox"));
    EXPECT_FALSE(FindObject("PanelPopupFail"));
}

TEST_F(FacadeWire, WhoeverLeavesTheMembersGiftTwiceIsNotToldThatHeHasIt) {
    PopupUI::OpenSubscribeLogin(false);
    RunFor(1);
    // The two frames after each press let the game handle it before the next, so these are two
    // separate attempts to leave.
    for (int i = 0; i < 2; ++i) Input::PressBack(), RunFrames(2);
    ASSERT_TRUE(WaitFor("VIPDailyBonusReq"));
    tell.VIPDailyBonusAck(host, context, true, 0);
    tell.VIPDailyBonusAck(host, context, false,
                          static_cast<int>(COMMON_ERROR_CODE::ERROR_PERIODIC_REWARD_ALREADY_RECEIVED_ALL_REWARD));
    for (int i = 0; i < 20; ++i) Serve(), RunFor(0.1f);
    EXPECT_FALSE(FindObject("PanelPopupVIPLogin"));
    EXPECT_FALSE(FindObject("PanelPopupFail"));
}

TEST_F(FacadeWire, WhoeverAsksSomebodyTwiceReadsThatItIsSent) {
    // Ben is asked last, yet the answer concerns 8. The text must therefore find Ann by the number
    // in the answer and not by the latest request.
    network->InviteInGameFriendReq(8, "Ann");
    network->InviteInGameFriendReq(9, "Ben");
    tell.InviteInGameFriendAck(host, context, 8, true, 1);
    // The refusal as a duplicate comes while the notice of success is still open, and must neither
    // replace it nor undo the invitation.
    tell.InviteInGameFriendAck(host, context, 8, false, static_cast<int>(COMMON_ERROR_CODE::ERROR_FRIEND_INVITE_DUPLICATE));
    for (int i = 0; i < 20; ++i) Serve(), RunFor(0.1f);
    EXPECT_TRUE(FindObject("objAddFriendRequest"));
    EXPECT_NE(FindObject("labelAddFriendRequest")->Get<Label>()->Text().find("Ann"), std::string::npos);
    EXPECT_TRUE(FriendManager::Instance()->IsInvited(8)) << "also while he has not closed it";
}

TEST_F(FacadeWire, APostIsPaidForOnceItIsOut) {
    ShardConfigInfo::Instance()->Load();
    AccountRewardManager::Instance()->LoadPeriodicReward();
    auto& button = *Prefabs().panelTournamentResult()->Owner()->FindBelow("btnTWShare")->Get<ShareButton>();
    Prefabs().panelTournamentResult()->Owner()->SetActive(true);
    button.Show("I have won!");
    // Tells whether a reward request has been heard so far, not whether this post caused it. The
    // record is never erased here, so the post that gets paid has to come last.
    const auto post = [&](Mood mood) {
        SetMood("Microblog", mood);
        Press("btnTWShare");
        for (int i = 0; i < 20; ++i) Serve(), RunFor(0.1f);
        return ear.heard.contains("PeriodicRewardReq");
    };
    // The service works, but the first press is used up by signing in: nothing is posted and
    // nothing is asked for.
    EXPECT_FALSE(post(Mood::Succeeds)) << "he only signs in there";
    EXPECT_FALSE(post(Mood::Fails));
    EXPECT_TRUE(FindObject("btnTWShare")) << "he may try again";
    EXPECT_TRUE(post(Mood::Succeeds));
    EXPECT_FALSE(FindObject("btnTWShare"));
    EXPECT_EQ(ear.heard["PeriodicRewardReq"], "btPeriodicRewardType=0,");
}

/// With the stand-in of the store, which knows what is on its list.
TEST_F(FacadeWire, WhatAPurchaseHasChangedIsAskedForWhenTheShopCloses) {
    constexpr int Pizza = 303, Rookie = 301;
    ShopManager&  shop    = *ShopManager::Instance();
    // Stands for the panel that visits the shop. The same component has to open and close it.
    Component*    visitor = Object::Create("visitor")->Add<Button>();
    // A purchase ends later than the call, so each one is waited for before its outcome is read.
    const auto    buy     = [&](int product) {
        shop.Purchase(product);
        EXPECT_TRUE(Wait([&] { return !shop.IsProcessing(); }));
    };
    shop.OpenShop(visitor);
    // The store now knows Pizza alone. Rookie fails for lack of a product, and Pizza fails once
    // because of the store's mood, so just the last of the three purchases counts.
    Service<Store>().SetProducts({ShopInfoManager::Instance()->GetCashShopInfo(Pizza)->productId});
    buy(Rookie);
    EXPECT_FALSE(shop.IsSoldOut(Rookie)) << "the store has no such product";
    SetMood("Store", Mood::Fails);
    buy(Pizza);
    EXPECT_EQ(shop.GetPurchaseCount(Pizza), 0);
    SetMood("Store", Mood::Succeeds);
    buy(Pizza);
    EXPECT_EQ(shop.GetPurchaseCount(Pizza), 1);
    shop.CloseShop(visitor);
    ASSERT_TRUE(WaitFor("RefreshActorDataReq"));
    EXPECT_EQ(ear.heard["RefreshActorDataReq"], "listActorDataType=[2],") << "balls and balances";
}

TEST_F(FacadeWire, WhateverTheServerSaysThePlayerCanStillChangeHisBall) {
    Random random;
    for (int round = 0; round < 3; ++round) {
// The included list calls MESSAGE once for each message, so a new message joins the flood without
// a change here. The list has to undefine the macro again, because it gets a different body
// further down.
#define MESSAGE(id, name, ...) \
    if (id != 4001) SendRandom(random, tell.name, host);
#include "protocol/OrventoGS2C.inc"
        RunFor(0.1f);
    }
    // Set after the flood, so that whatever the random messages did to it, the answer for player 7
    // below is his own.
    AccountManager::Instance()->PID = 7;
    // Works as a marker: messages arrive in the order they were sent, so once this amount shows,
    // the random ones have been handled.
    tell.NotifyChangeChip(host, context, 4242);
    ASSERT_TRUE(Wait([&] { return *AccountManager::Instance()->Chip == 4242; }));
    // He must own the ball before the next message puts it into his hand.
    tell.BuyInGameEquipBallAckVer2(host, context, {1003});
    tell.ChangeInGameEquipBallAck(host, context, 7, true, 1, {.m_i32BallID = 1003});
    EXPECT_TRUE(Wait([] { return EquipmentManager::Instance()->CurrentBallId() == 1003; }));
}

TEST_F(FacadeWire, WhoSaysNoToAChallengeAfterAMatchKeepsHisRivalAndHisPins) {
    const EquipmentManager& mine    = *EquipmentManager::Instance();
    AccountManager::Instance()->PID = 7;
    // He owns both pins, so a mix-up with the rival's change would show up as 2002 and could not
    // fail merely because the pin is missing.
    for (const int pins : {2001, 2002}) tell.BuyInGameEquipPinAck(host, context, true, 1, pins);
    tell.ChangeInGameEquipPinAck(host, context, 7, true, 1, 2001);
    ASSERT_TRUE(Wait([&] { return mine.CurrentPinId() == 2001; }));
    // A state that the refusal could disturb, and the one that must still stand at the end.
    network->ChangeLaneState(LaneState::Result);

    tell.ChangeInGameEquipPinAck(host, context, 8, true, 1, 2002);  // the rival has changed his
    tell.RefuseFriendBattleAck(host, context, true, 1);
    // A marker again: when the amount arrives, the rival's change and the refusal before it have
    // been handled, and the checks can follow at once.
    tell.NotifyChangeChip(host, context, 4242);
    ASSERT_TRUE(Wait([] { return *AccountManager::Instance()->Chip == 4242; }));
    EXPECT_EQ(mine.CurrentPinId(), 2001);
    EXPECT_EQ(network->CurrentLaneState(), LaneState::Result);
}

TEST_F(FacadeWire, OnlyOldMessagesAreHeardByNobody) {
    OrventoGS2C::Stub stub;
    // Fills an empty stub with the facade's handlers. Any handler still empty afterwards belongs
    // to a message that the facade ignores.
    network->Listen(stub);
    std::vector<int> unheard;
#define MESSAGE(id, name, ...) \
    if (!stub.name) unheard.push_back(id);
#include "protocol/OrventoGS2C.inc"
    // The exact list guards both ways: a new message without a handler fails here, and so does an
    // old one that gains a handler.
    EXPECT_THAT(unheard, ElementsAre(4026, 4027, 4094, 4095, 4126, 4127, 4128, 4129, 4130));
}

TEST_F(FacadeWire, EveryRequestArrives) {
    using enum CommonDefine::GameMode;
    // The values passed below matter little, as the test asks whether each request leaves at all.
    // Just two of them have their arguments checked at the end.
    auto&      mode = *GameManager::Instance();
    OVNetwork& ask  = *network;
    Object&    ball = *Object::Create("ball");
    // One object stands for two pins, since only the sending is of interest.
    Object*    pins[]{&ball, &ball};

    ask.JoinLane(OneOnOne, 1, true, 0), ask.CancelJoinLane(), ask.LeaveLane(), ask.ReBattle(), ask.StageUserCntReq();
    ask.StartRound(), ask.UseItem({}, false), ask.UseItemSkillReq(1, 2), ask.RollBackFrameReq(false);
    ask.SendScore(1, 10, 10, {true, false}, false), ask.SendScore_PinExpansion(1, 10, 10, {1, 0}, false);
    ask.SendScore_QuickFire(0, 10, {1, 0}, false), ask.SendChat("hello"), ask.NotifyPickupQuestionBox(1), ask.UserPingReq({1, 2});
    ask.SendBallPath(1, ball), ask.SendPinPath(1, pins), ask.NewSendBallPath(1, ball), ask.NewSendPinPath(1, pins);
    ask.SendFrameInfo_Test("frames"), ask.SendFrameInfo_PinExpansion("frames");
    // Some reports depend on the current game mode, so it is switched on the way, and the start of
    // a round and both paths are repeated under Tournament. OneOnOne is restored before the
    // remaining calls.
    mode.ChangeGameMode(TrickShot), ask.SendTrickShotBallPath(1, ball, {});
    mode.ChangeGameMode(Tournament), ask.StartRound(), ask.NewSendBallPath(1, ball), ask.NewSendPinPath(1, pins);
    mode.ChangeGameMode(OneOnOne);
    ask.JoinTournamentReq(1, 1), ask.NotifyLeaveTournament(1, true), ask.NotifyTurnScoreForTournament(10, {true}, false);

    const CommonDefine::ChangeActorData parts[]{CommonDefine::ChangeActorData::Ball, CommonDefine::ChangeActorData::Pin};
    ask.RefreshActorDataReq(parts), ask.ChangeActorOption(1, "True"), ask.NotifyABTestType({}), ask.NotifyNorvaGroup({});
    ask.ChangeInGameEquipBallReq(7, 1), ask.ChangeInGameEquipPinReq(7, 1), ask.ChangeInGameEquipLaneReq(7, 1);
    ask.ChangeEquipGroupReq(1), ask.ChangeEquipInteriorReq(1, false), ask.BuyInGameEquipBallReq(1, {}, {});
    ask.BuyInGameEquipPinReq(1, true), ask.BuyInGameEquipLaneReq(1, true), ask.BuyEquipGroupReq(1);
    ask.ReselectRewardPieceReq(1, 1, 1), ask.CashShopEventInfoReq({}), ask.NotifyFirstPurchase();

    ask.CollectChipReq({}), ask.PeriodicRewardReq({}, "", {}), ask.NotifyADReward(1, ""), ask.NotifyAchievement({});
    ask.WeeklyChallengeRewardReq(1), ask.VIPDailyBonusReq(1, true, {}), ask.NotifyOfferwallClick(1), ask.RewardFyberReq("1", 5);
    ask.NotifyFacebookLikeIt(), ask.NotifyFacebookFeedMsg(), ask.NotifyTwitterLogin(), ask.NotifyTwitterFeedMsg(1);
    ask.NotifyStoreRate(), ask.RequestRankingList(RankingType::League, 1, 20), ask.RequestRankingReward();

    ask.RequestFriendsInfo({}), ask.InviteInGameFriendReq(1), ask.AcceptInviteInGameFriendReq("1", 1);
    ask.RefuseInviteInGameFriendReq("1", 1), ask.BlockFriendReq("1"), ask.UnBlockFriendReq("1"), ask.ReqeuestSearchPlayer("Ann");
    ask.JoinFriendBattleReq("1", 1, 1, true), ask.NotifyCancelFriendBattle("1", 1), ask.AcceptFriendBattleReq("1", 1);
    ask.RefuseFriendBattleReq("1", 1, 1), ask.RequestOnlineFriendStageInfo(), ask.GiftBoxInfoReq(false, false);
    ask.GiftBoxSendReq("1", RewardType::Chip), ask.GiftBoxRecvReq(1), ask.GiftBoxPesterReq("1", RewardType::Chip);
    ask.NotifyFacebookLogin("1", "Ann"), ask.NotifyFacebookInviteFriends({}), ask.NotifyFacebookInviteQuiescenceFriends("1");

    ask.PlaySlotMachineReq({}), ask.ReqeuestRouletteStart(1, 1), ask.MiniGameHiLowStartReq(1), ask.MiniGameHiLowPlayReq(1);
    ask.MiniGameHiLowEndReq(), ask.RequestJackpotKingTopRankingReq({}), ask.RequestJackpotKingSeasonInfoReq({});
    ask.JoinJackpotKingGameReq({}, {}), ask.NotifyPlayJackpotKingGame(10), ask.LeaveJackpotKingGameReq({});
    ask.RequestBowlingRushGameInfoReq(), ask.JoinBowlingRushGameReq({}), ask.EndBowlingRushGameReq(1, 2, 3, 4, 5);
    ask.ContinueBowlingRushGameReq(), ask.ChangeGameServerAck({}), ask.NotifyChangeStage(true);

    // The lane was left meanwhile, so its report comes only now.
    ask.ChangeLaneState(LaneState::Ready), ask.GameReadyComplete();
    // This report leaves last. Since requests arrive in order, everything sent before it has been
    // heard by then, and a name that is still missing was not sent.
    ASSERT_TRUE(WaitFor("ReadyToStartAck"));
    std::vector<int> unasked;
// Turns the message's name into a string and looks it up among the requests heard. What remains
// are the numbers of requests that none of the calls above has produced.
#define MESSAGE(id, name, ...) \
    if (!ear.heard.contains(#name)) unasked.push_back(id);
#include "protocol/OrventoC2GS.inc"
    EXPECT_THAT(unasked, ElementsAre(3001, 3002, 3014, 3074, 3093, 3094, 3095, 3096, 3097, 3099));
    // The caller gave just the transaction and the amount 5. The facade adds the kind of reward
    // and the item number 0.
    EXPECT_EQ(ear.heard["RewardFyberReq"], "strTransactionID=1,rewardType=Cash,i32ItemID=0,i32ItemCnt=5,");
    EXPECT_EQ(ear.heard["BuyInGameEquipBallReq"], "i32BallID=1,btPurchaseSpot=1,");
}

TEST_F(FacadeWire, TheLaneGoesOnWhenBothSidesAreReady) {
    using CommonDefine::GameMode;
    AccountManager::Instance()->PID = 7;
    network->VideoComplete();
    network->JoinLane(GameMode::QuickfireWithFriends, 300, true, 0);
    ASSERT_TRUE(WaitFor("JoinLaneReq"));
    // The facade translates what it was given: the 300 passed in leaves as stage 44, and the mode
    // as game type 2.
    EXPECT_EQ(ear.heard["JoinLaneReq"], "btGameType=2,nStageID=44,bIsNewJoin=True,bIsPrePay=True,i32ChallengeID=0,");

    // Sent ahead of the answer to the join, so it can't belong to this lane. That the state is
    // WaitPlayer after joining shows that it was dropped.
    tell.NotifyStartGame(host, context, 1, 1, 100, 200);  // for a lane that was left
    tell.JoinLaneAck(host, context, true, 1);
    ASSERT_TRUE(Wait([&] { return network->IsInLane(); }));
    EXPECT_EQ(network->CurrentLaneState(), LaneState::WaitPlayer);

    // Both reports come too early, while the lane still waits for a player. They don't move the
    // state, but they are remembered: once it is WaitAction, the lane goes on without a further
    // call.
    network->GameReadyActionComplete();
    network->GameReadyComplete();
    RunFrames(2);
    EXPECT_EQ(network->CurrentLaneState(), LaneState::WaitPlayer);
    network->ChangeLaneState(LaneState::WaitAction);
    // The lane takes one step a frame, first to Ready and then to WaitServer, so the frames are
    // run singly to see the state between.
    RunFrames(1);
    EXPECT_EQ(network->CurrentLaneState(), LaneState::Ready);
    RunFrames(1);
    EXPECT_EQ(network->CurrentLaneState(), LaneState::WaitServer);
    ASSERT_TRUE(WaitFor("ReadyToStartAck"));
    EXPECT_EQ(ear.heard["ReadyToStartAck"], "nPID=7,bResult=True,");

    // When the time to start runs out, the server's notice alone takes the player out of the lane.
    tell.NotifyExpiredStartAckTime(host, context);
    EXPECT_TRUE(Wait([&] { return !network->IsInLane(); }));

    network->JoinLane(GameMode::OneOnOne, 1, true, 0);
    // Leaves before the join is answered. The answer still arrives as a success and must not bring
    // him back in.
    network->LeaveLane();
    tell.JoinLaneAck(host, context, true, 1);
    tell.NotifyChangeChip(host, context, 77);
    // The amount was sent after the join's answer, so that answer has been handled by now and the
    // check below is not made too early.
    ASSERT_TRUE(Wait([] { return AccountManager::Instance()->Chip == 77; }));
    EXPECT_FALSE(network->IsInLane()) << "he went before the answer came";
}

// ---- against the local game server ---------------------------------------------------------------------------------

class FacadeServer : public Facade {
protected:
    /// Two game servers with the same players, and a cable to the first.
    struct Operator {
        // The order of these members matters: the accounts use the database, both servers use the
        // accounts, and the cable needs the port of a server that exists. They are destroyed in
        // reverse.
        Database   database{Files::DataFolder() + "/accounts.db"};
        Accounts   accounts{database};
        GameServer server{0, accounts}, nextServer{0, accounts};
        Wire       wire{server.Port()};
    };

    void SetUp() override {
        Facade::SetUp();
        there = std::make_unique<Operator>();
    }
    void Serve() override {
        // The cable moves first, so that what it carries can reach the server within the same
        // step.
        there->wire.Move();
        there->server.FrameMove();
        there->nextServer.FrameMove();
    }

    std::unique_ptr<Operator> there;
};

TEST_F(FacadeServer, TheAccountIsThereAfterTheSignInAndOutlivesACutAndAMove) {
    AccountManager&   account = *AccountManager::Instance();
    EquipmentManager& things  = *EquipmentManager::Instance();
    // Registers and fetches a token directly from the accounts, which leaves the connection itself
    // as the thing under test.
    account.UID               = *there->accounts.Register();
    account.Token             = *there->accounts.MakeToken(account.UID);
    account.PID               = 1;
    // Connects to the cable and not to the server, so that the line can be cut later without
    // stopping the server.
    network->Connect(account.UID, "127.0.0.1", there->wire.Port());
    ASSERT_TRUE(Wait([&] { return network->IsLogin(); }));
    EXPECT_EQ(std::tuple(*account.Level, *account.Chip, *account.Cash, *account.Ticket), std::tuple(1, 10000, 20, 3));
    EXPECT_EQ(std::tuple(things.CurrentBallId(), things.CurrentPinId(), things.CurrentLaneId()), std::tuple(1001, 2001, 3001));
    EXPECT_EQ(account.GetInGameItemCount(CommonDefine::InGameItem::SizeUp), 2);
    EXPECT_TRUE(Wait([] { return !FriendManager::Instance()->IsUpdatingFriendInfo(); }));

    // What is asked while the cable is out arrives later.
    auto gift = std::async(std::launch::async, [&] {
        // Runs on a second thread, because the order is carried out while Wait moves the server on
        // this one. Its result is collected only after the ball has arrived; blocking on it
        // earlier would keep the server from moving.
        return there->server.AtCounter().orders.at("give")({{"player", account.GameID()}, {"ball", "1003"}});
    });
    ASSERT_TRUE(Wait([&] { return things.IsMyBall(1003); }));
    EXPECT_EQ(gift.get(), "");
    there->wire.Cut();
    // Asked right after the cut. The ball changes only if the request survives the break and is
    // delivered once the line is back.
    network->ChangeInGameEquipBallReq(account.PID, 1003);
    EXPECT_TRUE(Wait([&] { return things.CurrentBallId() == 1003; }));

    // Goes straight to the second server, past the cable. The state changes at once, while the new
    // login takes until the wait ends.
    network->ChangeServer("127.0.0.1", there->nextServer.Port());
    EXPECT_EQ(network->CurrentNetState(), OVNetwork::NetState::ChangeServer);
    ASSERT_TRUE(Wait([&] { return network->IsLogin(); }));
    // The first ball, 1001, and the gift, 1003: both servers share the accounts, so nothing is
    // lost by the move.
    EXPECT_EQ(things.BallIds().size(), 2u);

    // Takes effect within the call, so the state is checked without a wait.
    network->Disconnect();
    EXPECT_EQ(network->CurrentNetState(), OVNetwork::NetState::Disconnected);
}

}  // namespace
}  // namespace bowling
