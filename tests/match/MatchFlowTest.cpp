/*
 * Plays whole matches through the real screens, with the test in place of the server. Search(),
 * Find() and Start() take the client from the lobby to the lane, EndThrow() hands the turn on and
 * EndGame() leads to the result; between them frames run, so that animations and timers do their
 * part. Phases belong to the client and lane states to the server connection, and most tests send
 * messages early, late or twice to see whether both still agree. Managers are shared singletons,
 * so SetUp() fills them and TearDown() puts the player and the mode back.
 */
#include "GameTest.h"
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/SubscribeManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/storage/Settings.h"
#include "engine/time/Pace.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"
#include "match/result/PanelResult.h"
#include "match/versus/PanelVS.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/select/PanelStageSelect.h"
#include "modes/select/PanelTournamentStageSelect.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentEntry.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/AllRecords.h"
#include "protocol/ClientRmi.h"
#include "shop/currency/PanelPopupPurchasesSuccessItem.h"
#include "shop/frame/ShopManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/paths/PathLink.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "simulation/throw/BowlingBallController.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/friends/FriendManager.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {
namespace {

using CommonDefine::GameMode;
using CommonDefine::Phase;
using LaneState = OVNetwork::LaneState;

// The player at this device and the opponent; 0 as a winner means neither of them.
constexpr int Me = 7, Rival = 8;

/// The test says what the server would.
class MatchFlow : public GameTest {
protected:
    void SetUp() override {
        StartGame();
        // The title looks for a server of its own, and there is none.
        Settings::Override("VersionCheckUrl", "http://127.0.0.1:1/");
        // Waits until the title has given up on its server, so that its own attempt does not
        // interfere with the states that the tests set.
        RunUntil([] { return FindObject("btnPlayOffline") && FindObject("btnPlayOffline")->IsActive(); }, 20);
        ShardConfigInfo::Instance()->Load();
        EquipmentInfoManager::Instance()->Load();
        StageInfoManager::Instance()->Load();
        HurdleInfoManager::Instance()->Load();
        TrickShotInfoManager::Instance()->Load();
        AccountInfoManager::Instance()->Load();
        AccountManager::Instance()->PID  = Me;
        AccountManager::Instance()->Chip = 1000;
        // Puts the connection into the state after a login without any server having answered.
        Server().ChangeNetState(OVNetwork::NetState::Login);
        SetPace(100);  // frames would keep real time for a server
    }
    void TearDown() override {
        // The managers outlive the test. The player and the mode are put back while the game still
        // stands, before the base class clears it away.
        AccountManager::Instance()->PID = 0;
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
        GameTest::TearDown();
    }

    static OVNetwork& Server() { return *OVNetwork::Instance(); }
    // True as soon as the phase is reached, false after 10 seconds of game time.
    static bool       Reaches(Phase phase) {
              return RunUntil([&] { return PhaseManager::Instance()->CurrentPhase() == phase; }, 10);
    }

    // Mode and stage are set before the phase changes, since the screens of the new phase open
    // with them. The half seconds give those screens time to come in before the lane asks for a
    // player.
    static void Search(GameMode mode, int stage) {
        GameManager::Instance()->ChangeGameMode(mode);
        StageManager::Instance()->SetStageIndex(stage);
        PhaseManager::Instance()->ChangePhase(Phase::GameReady);
        RunFor(0.5f);
        Server().ChangeLaneState(LaneState::WaitPlayer);
        RunFor(0.5f);
    }
    /// Somebody has come; the player sees the stakes, and the screens say that they are ready.
    static void Find() {
        // The rival has to be known before the lane state changes, because that change brings up
        // the screen that shows him.
        BowlingPlayerManager::Instance()->SetPlayerInfo({.PID = Rival, .Name = "Mia", .Chip = 1000});
        Server().ChangeLaneState(LaneState::WaitAction);
    }
    // Waits until the client itself has reached WaitServer, then does what the start message of a
    // server would cause. Each ASSERT ends this helper alone; the test that called it goes on.
    static void Start(Phase phase = Phase::Game) {
        ASSERT_TRUE(RunUntil([] { return Server().CurrentLaneState() == LaneState::WaitServer; }, 10));
        HurdleManager::Instance()->StartGame({{1, 1}, {2, 1}, {3, 1}, {4, 1}, {5, 1}});
        // The true gives the first throw to this player.
        BowlingPlayerManager::Instance()->PlayGame(true, 50);
        BowlingGameSystem::Instance()->SetCurrentGameChip(50, 100, 90);
        Server().ChangeLaneState(LaneState::Game);
        ASSERT_TRUE(Reaches(phase));
    }
    // Makes one real throw and waits until the game has counted its round. Returns false if the
    // arm does not get ready within 10 seconds or the round does not end within 20.
    static bool Throw() {
        // Read before the swipe, so that the end of this very throw is what the wait at the bottom
        // sees.
        const int  thrown = BowlingGameSystem::Instance()->TotalEndRoundCount();
        const Vec2 middle = Input::ScreenSize() / 2;
        const auto arm    = Prefabs().bowlingBallController();
        if (!RunUntil([&] { return arm->CurrentState() == BowlingBallController::State::Ready; }, 10)) return false;
        RunFrames(2);
        // From 300 below the middle, where the ball lies, to 40 above it: fast and straight enough
        // for a throw.
        Input::Swipe(middle + Vec2(0, -300), middle + Vec2(0, 40), 0.16f);
        return RunUntil([&] { return BowlingGameSystem::Instance()->TotalEndRoundCount() != thrown; }, 20);
    }
    // Reports a strike by the given player and then passes the turn, in the order in which a
    // server tells it. No ball has to roll for this, so it also stands for a throw that nobody
    // saw.
    static void EndThrow(int pid, int next) {
        Server().NotifyPlayResult(pid, 10, 10, std::vector<bool>(10, false), false);
        Server().NotifyNextPlayer(next);
    }
    static void EndGame(int winner, Phase phase = Phase::GameResult) {
        // The result comes before the lane state, since the change of state opens the result phase
        // and that needs to know who has won.
        Server().NotifyGameResult(eLaneEndType::eLaneEndType_ShowDown, winner, 100, 0, {}, {}, {});
        Server().ChangeLaneState(LaneState::Result);
        ASSERT_TRUE(Reaches(phase));
    }
    /// His ball and his pins, as his game samples them.
    static void SendRivalsStrike() {
        PathLink::Places places;
        for (const BowlingPin* pin : Prefabs().bowlingPins()->Pins()) places.push_back(pin->_position());
        // Sixteen samples cover 3 seconds, in which the ball rolls from z = -1 to z = -55. The
        // pins keep their places but lie on their sides from the sample at 2.2 on, the first one
        // after 2.1.
        for (int i = 0; i <= 15; ++i) {
            const float time = 0.2f * static_cast<float>(i);
            PathLink::Instance().NotifyNewBallPath(Rival, time, {0, 0.25f, -1 - 18 * time});
            PathLink::Instance().NotifyNewPinPath(Rival, time, places,
                                                  PathLink::Turns(10, Quat::Euler({time > 2.1f ? 90.f : 0, 0, 0})));
        }
    }
    // Takes the player through one match of the cup up to its start. The bracket entry comes
    // first, because the ready phase looks there for the opponent.
    static void PlayCupMatch(int match) {
        TournamentManager::Instance()->UpdateMatchesInfo(
            {.i32MatchID = match, .eMatchType = *MatchTypeOf(match), .listMatchEntries = {{0, Me}, {1, Rival}}});
        PhaseManager::Instance()->ChangePhase(Phase::TournamentReady);
        RunFor(1);
        // In a cup players are told apart by ActorID, so here the rival needs one besides his PID.
        BowlingPlayerManager::Instance()->SetPlayerInfo({.PID = Rival, .ActorID = Rival, .Name = "Mia"});
        BowlingPlayerManager::Instance()->PlayGame(true, 0);
        Server().NotifyStartTournamentMatch();
        ASSERT_TRUE(Reaches(Phase::Tournament));
    }
};

TEST_F(MatchFlow, LeadsFromTheSearchToTheResultAndToARematch) {
    Search(GameMode::OneOnOne, 1);
    Find();
    Start();
    EXPECT_FALSE(Prefabs().panelVS()->IsActive());
    EXPECT_TRUE(BowlingPlayerManager::Instance()->CurrentPlayer()->IsMine());

    RunFor(0.5f);
    const Vec2 middle = Input::ScreenSize() / 2;
    Input::Swipe(middle + Vec2(0, -300), middle + Vec2(0, 40), 0.16f);
    const auto ball = Prefabs().bowlingBall();
    // The ball has to be through before the server's result is sent, as in a real match.
    ASSERT_TRUE(RunUntil([&] { return ball->IsProcessed(); }, 8));
    RunFor(3);
    EndThrow(Me, Rival);
    EXPECT_FALSE(BowlingPlayerManager::Instance()->CurrentPlayer()->IsMine());
    RunFor(0.5f);
    EndThrow(Rival, Me);
    RunFor(0.5f);
    EndGame(Me);
    // A strike with no throw after it counts 10 and no bonus.
    EXPECT_EQ(BowlingGameSystem::Instance()->LastMyScore(), 10);
    RunFor(1);
    EXPECT_TRUE(Input::Tap("btnContinue"));
    RunFor(0.5f);
    EXPECT_FALSE(FindObject("PanelWin")) << "the word goes with the sheets";

    const auto result = Prefabs().panelResult();
    // The result screen ignores its buttons while it still counts up, so the test waits for its
    // end.
    ASSERT_TRUE(RunUntil([&] { return result->IsStopAnimation(); }, 10));
    RunFor(0.5f);
    Input::Tap("btnRematch");
    RunFor(0.1f);
    Press("btnChat");  // the rematch begins over the list
    // A rematch needs the consent of both. The lane then goes straight to WaitAction, with no new
    // search and no Find(), as the rival is known.
    for (const int pid : {Rival, Me}) Server().ReBattleAck(pid);
    Server().ChangeLaneState(LaneState::WaitAction);
    Start();
    EXPECT_EQ(GameManager::Instance()->RematchCount, 1);
    // A match without a winner must lead to the result as well.
    EndGame(0);
    EXPECT_TRUE(BowlingGameSystem::Instance()->IsLastGameRematch());

    ASSERT_TRUE(RunUntil([&] { return result->IsStopAnimation(); }, 20));
    Press("btnChat");
    EXPECT_TRUE(IsShown("btnCloseChat"));
    PressBack();
    EXPECT_FALSE(IsShown("btnCloseChat"));
    EXPECT_TRUE(result->IsStopAnimation()) << "the back key was for the list";

    // When the rival leaves, the offer of a rematch gives way to the offer of friendship.
    BowlingPlayerManager::Instance()->OutPlayer();
    EXPECT_TRUE(RunUntil([] { return IsShown("btnAddFriend"); }, 20));
    FriendManager::Instance()->InvitedFriend(Rival);  // by his profile
    RunFor(0.1f);
    EXPECT_FALSE(IsShown("btnAddFriend")) << "nobody is asked twice";
}

TEST_F(MatchFlow, ARematchWaitsForANewLevelAndWhoeverHasGoneIsReplaced) {
    // The rival leaves before the rematch starts. With chips in hand the player goes on searching;
    // with none he is sent to the lobby and told why.
    for (const int64_t chips : {1000, 0}) {
        // The second pass needs a stake to get into its first match; the chips under test are set
        // further down.
        AccountManager::Instance()->Chip = 1000;
        Search(GameMode::OneOnOne, 1);
        Find();
        Start();
        // Raised during the match, so that the new level is announced only when the match is over.
        AccountManager::Instance()->Level = AccountManager::Instance()->Level + 1;
        EndGame(Me);
        RunFor(1);
        EXPECT_TRUE(Input::Tap("btnContinue"));
        ASSERT_TRUE(RunUntil([] { return Input::IsInReach("btnRematch"); }, 10));
        Input::Tap("btnRematch");
        RunFor(0.1f);
        for (const int pid : {Rival, Me}) Server().ReBattleAck(pid);
        Server().ChangeLaneState(LaneState::WaitAction);
        RunFor(2);
        // The announcement stands between the consent and the rematch. The client must not tell
        // the server that it is ready until it has gone, which the next wait confirms.
        EXPECT_TRUE(IsShown("PanelPopupLevelUp") || IsShown("PanelPopupLevelUpAndUnlock"));
        ASSERT_TRUE(RunUntil([] { return Server().CurrentLaneState() == LaneState::WaitServer; }, 10));

        // Changed just before the rival goes, because the balance at that moment decides where the
        // player is led.
        AccountManager::Instance()->Chip = chips;
        Server().ChangeLaneState(LaneState::None);
        ASSERT_TRUE(Reaches(chips > 0 ? Phase::GameReady : Phase::Mainmenu));
        RunFor(0.5f);
        EXPECT_EQ(IsShown("PanelPopupFail"), chips == 0) << "he reads why he is in the lobby";
    }
}

TEST_F(MatchFlow, AloneFramesCountAtOnceAndCanBeTakenBack) {
    GameManager::Instance()->ChangeGameMode(GameMode::Single);
    GameManager::Instance()->CurChallengeID = 1;
    StageManager::Instance()->SetStageIndex(14);
    PhaseManager::Instance()->ChangePhase(Phase::SingleGameReady);
    // There is no rival to wait for, so the lane begins at WaitAction without Search() and Find().
    Server().ChangeLaneState(LaneState::WaitAction);
    Start(Phase::SingleGame);

    // A reference, so that it follows the frames as they are thrown and taken back.
    const BowlingPlayer& me = *BowlingPlayerManager::Instance()->CurrentPlayer();
    while (me.CurrentFrame() < 3) ASSERT_TRUE(Throw());
    // The server allows the return to frame 2. The score board steps back, and the rewind is
    // counted once.
    Server().RollBackFrameAck(true, 2, false);
    EXPECT_EQ(me.CurrentFrame(), 2);
    EXPECT_EQ(BowlingGameSystem::Instance()->RewindCount(), 1);
    EXPECT_FALSE(IsShown("panelGameTopItemBtn0")) << "an item used before he has the ball again would be lost";
    while (!me.IsMaxFrame() || !me.IsFrameComplete()) ASSERT_TRUE(Throw());
    EndGame(0, Phase::SingleGameResult);
    RunFor(0.5f);
    // The pins really fall here, so the score is not known beforehand. The test works out from it
    // which of the two popups is due.
    const auto popup = me.ScoreBoard().TotalScore() >= WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(1)
                           ? "PanelPopupSingleStageSuccess"
                           : "PanelPopupSingleFailed";
    EXPECT_TRUE(FindObject(popup)) << popup;
}

TEST_F(MatchFlow, WhoDeclinesAFriendIsLedOnToTheMapAtOnce) {
    GameManager::Instance()->ChangeGameMode(GameMode::Single);  // he comes from there
    PlayWithFriendManager::Instance()->NotifyReceiveFriendBattle(
        {.strOpponentNickName = "Mia", .i32StageID = 3, .i32RemainSec = 60});
    // Three things now want the lobby at once: the invitation, the end of the subscription and the
    // weekly challenge. The invitation comes first because it runs out after 60 seconds.
    SubscribeManager::Instance()->HasEnded = true;
    PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
    RunFor(1);
    EXPECT_FALSE(WeeklyChallengeUI::IsOpen());
    EXPECT_FALSE(IsShown("PanelPopupVIPLEnd")) << "his time runs";
    ASSERT_TRUE(Input::Tap("btnDecline"));
    RunFor(1);
    EXPECT_TRUE(WeeklyChallengeUI::IsOpen()) << "or it would open after some other game";
    // The flag sits in a shared manager and would bring its popup into later tests.
    SubscribeManager::Instance()->HasEnded = false;
}

TEST_F(MatchFlow, AMatchThatIsCalledOffLeavesNothingBehind) {
    Search(GameMode::OneOnOne, 1);
    Find();
    RunFor(0.5f);
    Server().GameReadyComplete();
    // The lane is taken away after the player has said that he is ready, and the match is off.
    Server().ChangeLaneState(LaneState::None);
    ASSERT_TRUE(Reaches(Phase::Mainmenu));
    constexpr int NobodyThere = 1008;
    // An answer to the old search arrives when the player is in the lobby already, so it must be
    // ignored.
    Server().JoinLaneAck(false, NobodyThere);
    EXPECT_FALSE(IsShown("PanelPopupFail")) << "he does not search any more";

    // The screen for the search is used again. Whatever the first rival's arrival faded or hid
    // must be back.
    Search(GameMode::OneOnOne, 1);
    EXPECT_EQ(FindObject("panelVSWorldMap")->Get<Widget>()->alpha, 1) << "it has faded out before the first rival";
    Find();
    RunFor(1);  // the stakes are still on their way
    EXPECT_TRUE(Prefabs().panelVS()->IsActive());
    // The client moves from WaitAction through Ready to WaitServer as its animations end; a second
    // after the rival's arrival it is halfway.
    EXPECT_EQ(Server().CurrentLaneState(), LaneState::Ready);

    ASSERT_TRUE(RunUntil([] { return Server().CurrentLaneState() == LaneState::WaitServer; }, 10));
    // Unlike the first time, the rival goes while the player waits for the start. The search goes
    // on instead of ending in the lobby.
    Server().ChangeLaneState(LaneState::None);
    RunFor(1);
    EXPECT_TRUE(IsShown("panelVSWorldMap")) << "the rival has gone, and the player stood ready for one";
    Server().ChangeLaneState(LaneState::WaitPlayer);
    RunFor(0.5f);
    Find();
    Start();
    AccountManager::Instance()->Logout();  // the line is cut
    RunFor(0.1f);
    EXPECT_FALSE(BowlingGameSystem::Instance()->IsPlaying()) << "the commentary would go on";
    AccountStatisticsManager& games = *AccountStatisticsManager::Instance();
    // Logs in again to see what was kept: the broken match is the last entry, and its result of -1
    // says that it has neither been won nor lost.
    games.Login();
    ASSERT_FALSE(games.LatestGameInfos().empty());
    EXPECT_EQ(games.LatestGameInfos().back().name, "Mia");
    EXPECT_EQ(games.LatestGameInfos().back().isWin, -1);
}

TEST_F(MatchFlow, AFriendMayRefuseAtOnceAndTheNextOneFindsThePlayerFree) {
    PlayWithFriendManager& battle = *PlayWithFriendManager::Instance();
    battle.ReadyFriendBattle({.uid = "Mia", .pid = Rival, .name = "Mia"}, false);
    GameManager::Instance()->ChangeUIMode(CommonDefine::UIMode::PlayWithFriends);
    GameManager::Instance()->ChangeGameMode(GameMode::PlayWithFriends);
    StageManager::Instance()->SetStageIndex(2);
    PhaseManager::Instance()->ChangePhase(Phase::GameReady);
    RunFor(0.5f);
    Server().ChangeLaneState(LaneState::WaitPlayer);
    // The friend's answer and the loss of the lane come without a frame between them, so no screen
    // has seen the first when the second arrives.
    Server().JoinFriendBattleAck(true, 0);
    Server().ChangeLaneState(LaneState::None);  // in the same frame
    RunFor(1);
    EXPECT_TRUE(IsShown("btnRetry")) << "or he would wait for nobody";
    ASSERT_TRUE(Input::Tap("btnRetry"));
    RunFrames(3);
    Server().JoinFriendBattleAck(false, 0);  // before the screen has come in
    RunFor(1);

    // Going back to the lobby forgets the friend. Otherwise the next ordinary search would open
    // with the screen that waits for an answer.
    PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
    EXPECT_FALSE(battle.CurrentOpponentInfo());
    Search(GameMode::OneOnOne, 1);
    EXPECT_TRUE(IsShown("panelVSWorldMap"));
    EXPECT_FALSE(IsShown("panelVSWaitingResponse")) << "nobody waits for her any more";
}

TEST_F(MatchFlow, TheSearchGoesOnAtAnotherServer) {
    Search(GameMode::OneOnOne, 1);
    // The move takes the connection out of Login for a while, and the lane with it. The phase must
    // outlast both, and after the new login the client has to ask for a lane by itself.
    Server().ChangeNetState(OVNetwork::NetState::ChangeServer);
    Server().ChangeGameServerRequest(ECHANGE_SERVER_TYPE::GlobalMatching, "127.0.0.1", 1);
    Server().ChangeLaneState(LaneState::None);  // there he begins without a lane
    RunFor(1);
    Server().ChangeNetState(OVNetwork::NetState::Login);
    RunFor(1);
    EXPECT_EQ(PhaseManager::Instance()->CurrentPhase(), Phase::GameReady);
    EXPECT_TRUE(Server().IsInLane()) << "or he would not hear of his rival";
}

TEST_F(MatchFlow, ACupLeadsOnWhateverItsServerSaysTooLate) {
    TournamentManager& cup = *TournamentManager::Instance();
    TournamentStageInfoManager::Instance()->Load();
    AccountManager::Instance()->ActorID = Me;
    GameManager::Instance()->ChangeGameMode(GameMode::Tournament);
    const auto stage = TournamentStageInfoManager::Instance()->GetStageInfo(101);
    PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
    // Asks to enter the cup. The answer follows a second later, when nobody is looking at that
    // screen, and must not pull the player out of the lobby.
    TournamentEntry::Instance()->Join(Prefabs().panelTournamentStageSelect(), stage, 1);
    RunFor(1);  // that screen is not shown any more
    Server().JoinTournamentAck(1);
    EXPECT_EQ(PhaseManager::Instance()->CurrentPhase(), Phase::Mainmenu);

    cup.SetStageIndex(101, 1);
    cup.InitMatchData();
    PlayCupMatch(2);
    // The manager learns the result before the server's message about the match, so the bracket
    // may be a round ahead of the lane.
    cup.SetResultTournament(2, EWIN_TYPE::Win, Me);
    cup.CurRoundType = ETOURNAMENT_MATCH_TYPE::Final;  // the bracket has moved on already
    Server().NotifyResultMatchForTournament(EWIN_TYPE::Win, Me);
    ASSERT_TRUE(Reaches(Phase::TournamentResult));
    // After a win that leaves another round to play, the game returns to the bracket without a
    // touch.
    ASSERT_TRUE(RunUntil([] { return PhaseManager::Instance()->CurrentPhase() == Phase::TournamentReady; }, 20));

    PlayCupMatch(1);
    cup.SetResultTournament(1, EWIN_TYPE::Win, Me);
    Server().NotifyResultMatchForTournament(EWIN_TYPE::Win, Me);
    // After the last match the client waits for the result of the whole cup. Nine seconds are not
    // yet enough to give up; within the ten that follow it goes to the lobby on its own.
    RunFor(9);
    EXPECT_EQ(PhaseManager::Instance()->CurrentPhase(), Phase::Tournament) << "the result of the cup is to come";
    EXPECT_TRUE(Reaches(Phase::Mainmenu)) << "there is none";
}

TEST_F(MatchFlow, HallsCanBeDraggedAfterTheFirstStepsAndStayWhereTheyWereLeft) {
    AccountManager& account = *AccountManager::Instance();
    GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
    const auto halls = Prefabs().panelStageSelect();
    // Opens the halls, notes whether they can be dragged and where they stand, leaves them at -446
    // and closes them. The position is read before the move, so each call sees what the screen
    // chose for itself.
    const auto show  = [&](bool isBeginner) {
        // ClearBeginnerTutorial is false in both cases, so IsNewInstaller alone makes the
        // difference.
        account.IsNewInstaller = isBeginner, account.ClearBeginnerTutorial = false;
        UIPopupPanelManager::PlayPopup(halls);
        RunFor(1);
        const auto strip = halls->Owner()->GetBelow<ScrollView>(Among::All);
        const auto found = std::pair(strip->canDrag, strip->Owner()->LocalPosition().x);
        strip->MoveTo({-446, 0, 0});
        halls->OutNow();
        RunFor(0.5f);
        return found;
    };
    account.Chip  = 1'000'000'000;
    account.Level = 99;
    // A beginner is held at the first hall.
    EXPECT_EQ(show(true), std::pair(false, 0.f));
    // The beginner's visit also ended at -446, yet the first free visit does not take that over:
    // it looks for the best hall within chips and level. From then on the place where the player
    // left it counts.
    const auto [canDrag, opensAt] = show(false);
    EXPECT_TRUE(canDrag);
    EXPECT_LT(opensAt, -446) << "on the dearest one that he can pay for";
    EXPECT_EQ(show(false), std::pair(true, -446.f));
}

TEST_F(MatchFlow, ABeginnerLearnsInTheFirstHallAndPlaysQuickFireWhereItIs) {
    AccountManager& account = *AccountManager::Instance();
    account.IsNewInstaller = true, account.ClearBeginnerTutorial = false;
    // A level this high opens other halls too, so it is the tutorial and not a lock that leads him
    // to the first one.
    account.Level = 99;
    GameManager::Instance()->ChangeGameMode(GameMode::Quickfire);
    UIPopupPanelManager::PlayPopup(Prefabs().panelQuickFireStageSelect());
    Press("btnSelectStage");
    EXPECT_TRUE(Reaches(Phase::QuickfireReady));
    // Quick fire has stages of its own, and the tutorial's stage 1 is not among them. Sending the
    // beginner there would start the wrong kind of game.
    EXPECT_EQ(StageManager::Instance()->CurrentStageId(), 51);

    PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
    RunFor(1);
    GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
    UIPopupPanelManager::PlayPopup(Prefabs().panelStageSelect());
    Press("btnSelectStage");
    EXPECT_TRUE(Reaches(Phase::GameReady));
    EXPECT_EQ(StageManager::Instance()->CurrentStageId(), 1);
}

TEST_F(MatchFlow, ABeginnerAsksAFriendToTheHallThatHeChooses) {
    AccountManager& account = *AccountManager::Instance();
    account.IsNewInstaller = true, account.ClearBeginnerTutorial = false;
    // With 200 chips the screen stands at stage 2. Against a friend that choice holds, while in a
    // one-on-one match a beginner is sent to stage 1.
    account.Chip = 200;
    GameManager::Instance()->ChangeGameMode(GameMode::PlayWithFriends);
    UIPopupPanelManager::PlayPopup(Prefabs().panelStageSelect());
    Press("btnSelectStage");
    EXPECT_EQ(StageManager::Instance()->CurrentStageId(), 2);
}

TEST_F(MatchFlow, TurnsThatArriveAtOnceBeginOneThrow) {
    Search(GameMode::TrickShot, 31);
    Find();
    Start();
    // Counted after Start(), which has begun a round already.
    const int begun = BowlingGameSystem::Instance()->TotalPlayRoundCount();
    EndThrow(Me, Rival);  // while the camera still shows the first frame
    // No frame runs between the two messages. The rival's turn is over before it could be shown,
    // so just one new round may begin, and it is this player's.
    EndThrow(Rival, Me);
    RunFor(10);
    EXPECT_EQ(BowlingGameSystem::Instance()->TotalPlayRoundCount(), begun + 1);
}

TEST_F(MatchFlow, AThrowThatArrivesWithTheStartOfTheMatchCounts) {
    Search(GameMode::OneOnOne, 1);
    Find();
    OrventoGS2C::Stub server;
    // Connects the client's handlers to a stub. A call on the stub then arrives as a message from
    // the server would, including everything the client does on receiving it.
    Server().Listen(server);
    const auto startWithHisStrike = [&] {
        ASSERT_TRUE(RunUntil([] { return Server().CurrentLaneState() == LaneState::WaitServer; }, 10));
        // Sends the real start message instead of using Start(), and the rival's result follows
        // before a frame has run. If the client set up its score boards a frame later, that strike
        // would be wiped out.
        server.NotifyStartGame(ServerHost, RmiContext::SecureReliable(), 1, 2, 50, 100);
        EndThrow(Rival, Me);
        RunFor(0.5f);
        EXPECT_TRUE(BowlingPlayerManager::Instance()->CurrentPlayer()->IsMine());
        EXPECT_EQ(BowlingPlayerManager::Instance()->GetPlayerInfo(false)->ScoreBoard().TotalScore(), 10);
    };
    startWithHisStrike();
    EndGame(Rival);
    RunFor(1);
    EXPECT_TRUE(Input::Tap("btnContinue"));
    ASSERT_TRUE(RunUntil([] { return Prefabs().panelResult()->IsStopAnimation(); }, 10));
    for (const int pid : {Rival, Me}) Server().ReBattleAck(pid);
    Server().ChangeLaneState(LaneState::WaitAction);
    // The second time the boards are full from the first match. The 10 shows that they were
    // cleared, and that it happened before the strike and not after it.
    startWithHisStrike();
}

TEST_F(MatchFlow, ARewardThatComesLateWaitsForTheEndOfTheMatch) {
    Search(GameMode::OneOnOne, 1);
    // The reward arrives while the search is on, just before the rival. It has to be kept and not
    // dropped, as the last part of the test shows.
    PopupUI::OpenRewardPopup(CommonDefine::RewardCostType::Chip, 500, 0);
    Find();
    Start();
    RunFor(1);
    EXPECT_FALSE(IsShown("PanelPopupHooray"));
    EndGame(Me);
    ASSERT_TRUE(RunUntil([] { return IsShown("PanelPopupHooray"); }, 20));
    EXPECT_TRUE(Prefabs().panelResult()->IsActive()) << "it would hold up the result";
}

TEST_F(MatchFlow, ThanksThatComeLateWaitForTheEndOfTheMatchAndComeOneAfterAnother) {
    ShopInfoManager::Instance()->Load();
    Search(GameMode::OneOnOne, 1);
    Find();
    Start();
    ShopManager::Instance()->m_strPendingProductID = "chips";
    // The two messages of thanks arrive during the match, one from the shop and one for an invited
    // friend. Both must queue up.
    PopupUI::OpenPopupPurchasesSuccessItem(ShopInfoManager::Instance()->GetCashShopInfos(CommonDefine::ProductType::Chip).front(),
                                           false);
    OrventoGS2C::Stub server;
    Server().Listen(server);
    server.NotifyFacebookInviteFriendResult(ServerHost, RmiContext::SecureReliable(), true, RewardType::Chip, 300, 1, 1);
    RunFor(1);
    EXPECT_EQ(UIPopupPanelManager::CurrentLevel(), 0) << "he is about to throw";
    EndGame(Me);
    ASSERT_TRUE(RunUntil([] { return IsShown("PanelPopupPurchasesSuccessItem"); }, 20));
    EXPECT_FALSE(IsShown("PanelPopupCongratulations"));
    // Closing the first lets the second come up; they are not laid over each other.
    Prefabs().panelPopupPurchasesSuccessItem()->OutNow();
    EXPECT_TRUE(RunUntil([] { return IsShown("PanelPopupCongratulations"); }, 5));
}

TEST_F(MatchFlow, AThrowWaitsForTheItemThatWasTakenForIt) {
    Search(GameMode::OneOnOne, 1);
    Find();
    Start();
    OrventoGS2C::Stub server;
    Server().Listen(server);
    const auto arm  = Prefabs().bowlingBallController();
    const Vec2 ball = Input::ScreenSize() / 2 + Vec2(0, -300);
    // The arm has to be ready first, or the throw that is refused below would prove nothing about
    // the item.
    ASSERT_TRUE(RunUntil([&] { return arm->CurrentState() == BowlingBallController::State::Ready; }, 10));
    // Makes the same stroke as Throw() but asks just whether the ball has started, since the first
    // attempt is meant to fail.
    const auto throws = [&] {
        Input::Swipe(ball, ball + Vec2(0, 340), 0.16f);
        RunFor(0.5f);
        return Prefabs().bowlingBall()->IsStart();
    };
    // The item has been asked for and the server has not answered. A ball thrown now would roll
    // without it.
    Server().UseItem(CommonDefine::InGameItem::SizeUp, false);
    EXPECT_FALSE(throws());
    server.UseItemAck(ServerHost, RmiContext::SecureReliable(), Me, true, 0, 4, 0);
    EXPECT_TRUE(throws());
}

TEST_F(MatchFlow, TheRivalsStrikeIsCheeredOnceWhenHisPinsAreSeenToFall) {
    Search(GameMode::OneOnOne, 1);
    Find();
    Start();
    // The player's own throw is reported without having been made, so no pins were seen and the
    // board has to bring the cheer.
    EndThrow(Me, Rival);
    EXPECT_TRUE(IsShown("PanelStrike")) << "nobody has seen those pins fall: the board tells of them";
    RunFor(2);

    // The path is played back with a delay. The pins fall 2.2 seconds into it, which the player
    // sees between 3 and 4 seconds after it has arrived.
    SendRivalsStrike();
    RunFor(3);
    EXPECT_FALSE(IsShown("PanelStrike")) << "his ball still rolls";
    ASSERT_TRUE(RunUntil([] { return IsShown("PanelStrike"); }, 1));
    RunFor(3);
    // The server's result comes after the cheer and names the same strike, so the cheer must not
    // be repeated.
    EndThrow(Rival, Me);
    EXPECT_FALSE(IsShown("PanelStrike")) << "once is enough";
}

TEST_F(MatchFlow, TheLastStrikeOfAnExtraRoundIsCheeredToo) {
    TournamentManager& cup = *TournamentManager::Instance();
    TournamentStageInfoManager::Instance()->Load();
    AccountManager::Instance()->ActorID = Me;
    GameManager::Instance()->ChangeGameMode(GameMode::Tournament);
    cup.SetStageIndex(101, 1);
    cup.InitMatchData();
    PlayCupMatch(2);
    const std::vector<bool> none(10, false);
    // An extra round has turns and messages of its own, so the rule of one cheer for each strike
    // is checked along this way as well.
    Server().NotifyStartDeathMatchForTournament(Me, 3);
    RunFor(1);
    Server().NotifyResultTurnForTournament(Me, Rival, 10, none, false);
    RunFor(3);
    SendRivalsStrike();
    EXPECT_FALSE(IsShown("PanelStrike"));
    EXPECT_TRUE(RunUntil([] { return IsShown("PanelStrike"); }, 5));
    RunFor(3);
    // This result also ends the round, and a new one opens at once. The strike must still be shown
    // on the board of the round it belongs to.
    Server().NotifyResultTurnForTournament(Rival, Me, 10, none, false);
    RunFor(0.2f);
    EXPECT_FALSE(IsShown("PanelStrike")) << "once is enough";
    EXPECT_TRUE(IsShown("panelScorePlayerRival/goStrikes")) << "the round that has ended, not the empty one that opens";
}

TEST_F(MatchFlow, AStrikeInQuickFireSilencesTheMusicForAWhile) {
    Search(GameMode::Quickfire, 51);
    Find();
    Start(Phase::Quickfire);
    ASSERT_TRUE(RunUntil([] { return BowlingGameSystem::Instance()->IsPlaying(); }, 10));
    AudioManager& audio = *AudioManager::Instance();
    const auto    music = Sound::Load("sound/music/game");
    ASSERT_TRUE(audio.IsPlaying(music));
    // Static because its address is bound to an event of a shared manager and is not taken off
    // again here.
    static struct {
        void Hear() { total = BowlingPlayerManager::Instance()->CurrentPlayer()->ScoreBoard().TotalScore(); }
        int  total = 0;
    } listener;
    BowlingGameSystem::Instance()->throwRecorded += Bind<&decltype(listener)::Hear>(&listener);
    // The music is already paused when the strike is reported. It must stay silent for now and
    // come back by itself, although two sides have stopped it.
    audio.PauseIngameBGM();  // as the commentary does
    Server().NotifyPlayQuickFireResult(Me, 10, false, 10);
    // The listener reads the total while the event is being sent, so the score must be entered
    // before anyone is told.
    EXPECT_EQ(listener.total, 10) << "whoever hears of the throw finds it in the total";
    EXPECT_FALSE(audio.IsPlaying(music));
    EXPECT_TRUE(RunUntil([&] { return audio.IsPlaying(music); }, 3));
}

TEST_F(MatchFlow, WhoTakesABreakInQuickFireSeesThatTimeIsUp) {
    Search(GameMode::Quickfire, 51);
    Find();
    Start(Phase::Quickfire);
    ASSERT_TRUE(RunUntil([] { return BowlingGameSystem::Instance()->IsPlaying(); }, 10));
    // The back key opens the pause while the time goes on at the server.
    Input::PressBack();
    RunFor(0.5f);
    ASSERT_TRUE(IsShown("PanelPopupPause"));
    // The result has to close the pause by itself; otherwise the end of the game would be hidden
    // behind it until the player touched something.
    Server().NotifyQuickFireResult(eLaneEndType::eLaneEndType_ShowDown, Rival, 10, Me, 0, 100);
    RunFor(0.5f);
    EXPECT_FALSE(IsShown("PanelPopupPause"));
    EXPECT_TRUE(IsShown("PanelQuickFireEnd"));
    EXPECT_TRUE(Reaches(Phase::GameResult));
}

}  // namespace
}  // namespace bowling
