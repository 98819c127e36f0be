/*
 * Loads the alleys and the tables that ship and checks which one each player sees and hears. Most
 * tests choose a stage through the stage manager or the loader, change one thing, such as the
 * turn, the interior, the shop or the mode, and compare Name() for both sides. The managers are
 * shared by all tests, so each starts from loaded tables and no interior, and what it changes
 * beyond that it has to put back itself. The last tests cover play offline, the question box and
 * whether the tables name only things that exist.
 */
#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/Drav_Xts.h"
#include "core/GameManager.h"
#include "core/define/Lane.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Model.h"
#include "engine/loop/Loop.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/obstacles/BowlingQuestionBox.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/stages/StageLoader.h"
#include "modes/stages/StageManager.h"
#include "modes/stages/TrickShotInfo.h"
#include "net/game/MatchPlayers.h"
#include "protocol/AllRecords.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using CommonDefine::GameMode;
using CommonDefine::StageType;

// What the alley tests share: real tables, scratch folders for files, and no alley of the player's
// own.
class Stages : public testing::Test {
protected:
    void SetUp() override {
        Files::UseScratchFolders();
        DownloadAssetManager::Instance()->Preload();
        StageInfoManager::Instance()->Load();
        EquipmentInfoManager::Instance()->Load();
        // Interior 0 means no alley of one's own. It is set here because TearDown does not undo a
        // change made by the test before.
        EquipmentManager::Instance()->ChangeInterior(0);
    }
    void TearDown() override {
        ResetEngine();
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
    }
    // Gives the name of a side's alley, followed by "hidden" if it is inactive, or "none". One
    // comparison thus covers both which alley it is and whether it is visible. The side is mine
    // for true and the opponent's for false.
    static std::string Name(bool isMine) {
        const auto stage = loader().GetStageObject(isMine);
        return stage ? stage->Name() + (stage->IsActive() ? "" : " hidden") : "none";
    }
    static StageLoader& loader() { return *StageLoader::Instance(); }

    StageManager& current = *StageManager::Instance();
};

// An id that is not in the table is kept as the current one, while its data are those of stage 1.
// Games are counted under the id that was asked for, 777, and not under 1.
TEST_F(Stages, AnUnknownOneGetsTheBeginnersAlley) {
    EXPECT_TRUE(current.SetStageIndex(9));
    EXPECT_TRUE(current.EqualStageType(StageType::Matching100));
    EXPECT_TRUE(current.SetStageIndex(777));
    EXPECT_EQ(current.CurrentStageId(), 777);
    EXPECT_EQ(current.CurrentStageInfo()->id, 1);

    current.PlayGame();
    current.PlayGame();
    EXPECT_EQ(current.GetStagePlayCnt(777), 2);

    AccountManager::Instance()->LoadOffline();  // knows no beginners' stage
    // Without a beginners' stage there is nothing to fall back on. The call reports failure, and
    // the data of stage 1 stay from before.
    EXPECT_FALSE(current.SetStageIndex(777));
    EXPECT_EQ(current.CurrentStageInfo()->id, 1);
}

TEST_F(Stages, OneAlleyServesBothSidesWhereBothPlayInIt) {
    current.SetStageIndex(2);
    // The rival has no interior, so both sides must share one object. Comparing only the names
    // would let a second copy go unnoticed.
    loader().SetStageRivalAssetID(0, 3002, false);
    EXPECT_EQ(Name(true), "CoralPier");
    EXPECT_EQ(loader().GetStageObject(false), loader().GetStageObject(true));

    loader().SetStageRivalAssetID(5002, 3002, false);  // the opponent's own
    EXPECT_EQ(Name(true) + ", " + Name(false), "CoralPier, RubyLounge hidden") << "until his turn";
    // On the opponent's turn the two alleys change places: his is visible and mine hidden.
    loader().StagePlayerTurn(false);
    EXPECT_EQ(Name(true) + ", " + Name(false), "CoralPier hidden, RubyLounge");

    // My new alley is the one the opponent already has. It is shared instead of loaded twice, and
    // the pier, which nobody uses any more, has to be gone.
    loader().SetStageAssetID("Stage_RubyLounge", false);  // is there already, on the other side
    EXPECT_EQ(Name(true), "RubyLounge");
    EXPECT_EQ(loader().GetStageObject(false), loader().GetStageObject(true));
    EXPECT_FALSE(FindObject("CoralPier"));

    ResetEngine();  // the opponent's came first
    // The reset is followed by a new preload, and then the two calls come the other way round, the
    // rival's alley first.
    DownloadAssetManager::Instance()->Preload();
    loader().SetStageRivalAssetID(5002, 3002, false);
    loader().SetStageAssetID("Stage_RubyLounge", false);
    EXPECT_EQ(Name(true), "RubyLounge");
}

TEST_F(Stages, TheHallIsHeardOnEverybodysTurn) {
    const auto hall    = Sound::Load("sound/hall/lanes");
    // Asks for the sound and not for its source, so it holds whichever alley is visible.
    const auto isHeard = [&] { return AudioManager::Instance()->IsPlaying(hall); };
    current.SetStageIndex(2);
    loader().OnPhaseChange(CommonDefine::Phase::GameReady);
    EXPECT_TRUE(isHeard());
    loader().SetStageRivalAssetID(5002, 3002, false);
    EXPECT_TRUE(isHeard()) << "the opponent's own waits in silence";
    for (const bool isMine : {true, false, true}) {
        // Going there and back checks both changes: the alley that is hidden must not take the
        // sound with it.
        loader().StagePlayerTurn(isMine);
        EXPECT_TRUE(isHeard()) << isMine;
    }
    loader().HideStages();
    EXPECT_FALSE(isHeard());
    loader().SetVisible(true, true);
    EXPECT_TRUE(isHeard()) << "a screen lay over it";
    loader().ShopStageLoad("Stage_MintGarden", 3001);  // between two matches
    // The shop puts an alley of its own in front. Leaving it has to bring back both the stage and
    // its sound.
    loader().DestroyShopAsset();
    EXPECT_TRUE(isHeard());
}

TEST_F(Stages, AnAlleyOfOnesOwnIsWidenedForAHundredPins) {
    // The scale is that of the first child; the stage object itself does not tell it.
    const auto width = [] { return loader().GetStageObject(true)->Owner()->Children()[0]->LocalScale().x; };
    loader().SetStageAssetID("Stage_MintGarden", true);
    // The same call with the same flag leaves the hall at its own width but stretches the player's
    // alley, interior 5003, to 2.8.
    EXPECT_EQ(width(), 1);
    EquipmentManager::Instance()->ChangeInterior(5003);
    loader().SetStageAssetID("Stage_MintGarden", true);
    EXPECT_EQ(Name(true), "AuroraPeak");
    EXPECT_EQ(width(), 2.8f);
    // In this mode the interior is passed over, although 5003 is still chosen.
    GameManager::Instance()->ChangeGameMode(GameMode::Quickfire);  // where everybody plays in the stage
    loader().SetStageAssetID("Stage_MintGarden", true);
    EXPECT_EQ(Name(true), "MintGarden");
}

TEST_F(Stages, AnAlleyThatIsPutOnBetweenTwoMatchesIsThereInTheNextOne) {
    AccountManager::Instance()->PID = 1;
    current.SetStageIndex(3);
    // Changed after the stage was set, so the alley that is loaded by now is out of date.
    // EnterPlayers has to choose again for my side, while the opponent, who brings no interior,
    // keeps the hall and waits hidden.
    EquipmentManager::Instance()->ChangeInterior(5003);
    EnterPlayers({.m_i32PID = 2}, {}, {}, {}, {}, {}, false, true);
    EXPECT_EQ(Name(true), "AuroraPeak");
    EXPECT_EQ(Name(false), "MintGarden hidden") << "the opponent stays in the hall";
    // The players and the account outlive the test, and TearDown does not clear them.
    BowlingPlayerManager::Instance()->Clear();
    AccountManager::Instance()->PID = 0;
}

// The rival's alley from an earlier match must not stay. In this mode his side shows the twin
// stage, and at once, without waiting for a turn.
TEST_F(Stages, InQuickFireTheRivalsLaneLiesBesideMineWhoeverPlayedBefore) {
    current.SetStageIndex(2);
    loader().SetStageRivalAssetID(5002, 3002, false);
    GameManager::Instance()->ChangeGameMode(GameMode::Quickfire);
    current.SetStageIndex(51);
    EXPECT_EQ(Name(false), "TwinMint");
}

TEST_F(Stages, WhoeverLooksAtAnAlleyInTheShopSeesHisOwnAgain) {
    // Starts a round and gives the camera a second to settle before its field of view is read.
    const auto view = [] {
        Prefabs().bowlingCamera()->StartRound(true);
        RunFor(1);
        return Prefabs().GameCamera()->fieldOfView;
    };
    loader().SetStageAssetID("Stage_TwinMint", false);
    const float bothLanes = view();
    loader().ShopStageLoad("Stage_MintGarden", 3001);
    EXPECT_NE(view(), bothLanes);
    loader().DestroyShopAsset();
    // Exactly equal: closing the shop must bring back the view of the twin stage, not that of the
    // shop's alley.
    EXPECT_EQ(view(), bothLanes);
}

TEST_F(Stages, APlayersLaneLiesOverTheAlleysOwn) {
    loader().SetStageAssetID("Stage_Caribbean", false);
    const auto stage = loader().GetStageObject(true);
    // Looks the object and its material up each time, since a change of lane may replace them.
    const auto wood  = [&] { return FindObject("laneRenderers0")->Get<Model>()->material->subTexture; };
    const auto own   = wood();
    EXPECT_EQ(own, Resources::Load<Texture>("art/alley/stage-1/lane"));
    // The order matters. 3004 puts its own picture on, 99 is unknown and leaves that one, and 3001
    // brings back the picture of the alley.
    for (const auto& [lane, picture] :
         std::vector<std::pair<int, std::string>>{{3004, "Lane/lane-3"}, {99, "Lane/lane-3"}, {3001, "art/alley/stage-1/lane"}}) {
        stage->SetLaneId(lane);
        EXPECT_EQ(wood(), Resources::Load<Texture>(picture)) << lane;
    }
}

// Loads only the offline account and then expects a stage, a score, pins and equipment. The hurdle
// tables are not loaded here, yet preset 0 must still give ten pins.
TEST_F(Stages, PlayOfflineNeedsNothingElse) {
    AccountManager::Instance()->LoadOffline();
    GameManager::Instance()->ChangeGameMode(GameMode::OffLineGame);
    ASSERT_TRUE(current.SetStageIndex(CommonDefine::cstDefaultStage));
    EXPECT_EQ(current.CurrentStageMaxFrame(), 5);
    EXPECT_EQ(Name(true), "DefaultStage");
    EXPECT_EQ(WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(CommonDefine::cstDefaultChallengeID), 50);
    EXPECT_EQ(HurdleInfoManager::Instance()->GetHurdleInfo(0)->pinCount, 10);

    const EquipmentManager& mine = *EquipmentManager::Instance();
    // Ball, pins and lane of a player who owns nothing else.
    EXPECT_EQ(std::tuple(mine.CurrentBallId(), mine.CurrentPinId(), mine.CurrentLaneId()), std::tuple(1001, 2001, 3001));
    EXPECT_TRUE(mine.IsMyPin(2001) && mine.IsMyLane(3001));
    EXPECT_EQ(mine.CurrentBallInfo()->throwPowerMax, 800);
}

// ---- question boxes ------------------------------------------------------------------------------------------------

TEST_F(Stages, TheBallPicksABoxUpOnce) {
    QuestionBoxInfoManager::Instance()->Load();
    QuestionBoxManager& boxes = *QuestionBoxManager::Instance();
    const auto          box   = Prefabs().bowlingQuestionBox();
    // Frame 1 has a box, frame 3 names one that is not in the table, and frame 4 has none.
    boxes.StartGame({{1, 1}, {2, 5}, {3, 99}});
    AccountManager::Instance()->Chip = 0;
    boxes.PlayFrame(1, true);
    EXPECT_FALSE(box->IsActive()) << "not for players without chips";
    AccountManager::Instance()->Chip = 1;
    // No box on the opponent's turn, for the unknown 99 or in a frame without one. The case that
    // shows it comes last, because the rest of the test needs the box standing.
    for (const auto& [frame, isMine, isShown] :
         {std::tuple{1, false, false}, {3, true, false}, {4, true, false}, {1, true, true}}) {
        boxes.PlayFrame(frame, isMine);
        EXPECT_EQ(box->IsActive(), isShown) << frame;
    }
    EXPECT_EQ(box->_position(), Vec3(0, 0, -15));

    Object* thing = Object::Create("thing");
    thing->SetPosition({0, 0.3f, -12});
    thing->Add<SphereCollider>()->radius = 0.23f;
    auto* body                           = thing->Add<Body>();
    // Without gravity the thing keeps its height of 0.3 and flies straight through the box.
    body->gravity                        = false;
    body->SetVelocity({0, 0, -10});
    // From -12 at 10 a second it reaches -17, so it has passed the box at -15. It has no ball tag
    // yet and must pick nothing up.
    RunFor(0.5f);
    EXPECT_EQ(boxes.CurrentGamePlayItemCount(), 0) << "only balls";
    thing->SetTag(CommonDefine::tag_ball);
    body->SetVelocity({0, 0, 10});
    // Emptied just before the flight back, so that the log holds only the sounds of the pick-up.
    SoundDevice::TakeLog();
    // Back from -17 to -8, through the box again, now as a ball. The box must count once and
    // vanish.
    RunFor(0.9f);
    ASSERT_EQ(boxes.CurrentGamePlayItemCount(), 1);
    EXPECT_EQ(boxes.GetCurrentGamePlayQuestionBoxInfos()[0]->amount, 100);
    EXPECT_FALSE(box->IsActive());
    // The ball meets the box about 0.2 s into the flight back and the second sound follows a
    // second later, so 0.9 and 0.6 s together hold both.
    RunFor(0.6f);
    const auto sounds = SoundDevice::TakeLog();
    ASSERT_EQ(sounds.size(), 2u);
    EXPECT_NEAR(sounds[1].time - sounds[0].time, 1, 0.05f);
}

// ---- the tables that ship ------------------------------------------------------------------------------------------

TEST_F(Stages, TablesNameOnlyWhatThereIs) {
    const auto& assets = *DownloadAssetManager::Instance();
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos()) {
        EXPECT_LT(stage->id, 256) << "travels as a byte";
        EXPECT_GT(stage->maxFrame, 0) << stage->id;
        EXPECT_TRUE(assets.GetAsset<Template>(stage->assetID, "stage")) << stage->id;
    }
    // An obstacle needs a template that bears its number. From NewHurdleIndexStart on it also
    // needs a row in the table of new hurdles. The second number only tells in the message who
    // uses it.
    const auto expectSet = [&](int id, int user) {
        EXPECT_TRUE(assets.GetAsset<Template>("Hurdle", "Hurdle" + std::to_string(id))) << id << " of " << user;
        EXPECT_TRUE(id < CommonDefine::NewHurdleIndexStart || HurdleInfoManager::Instance()->GetNewHurdleInfo(id)) << id;
    };
    HurdleInfoManager::Instance()->Load();
    WeeklyChallengePos::Instance()->Load();
    // One loop over the ids for presets, weekly challenges and trick shots. An id that a table
    // does not have is skipped.
    for (int id = 0; id < 100; ++id) {
        const auto preset = HurdleInfoManager::Instance()->GetHurdleInfo(id);
        // A preset without saved throws may name another set of obstacles; one with them must
        // carry its own id.
        EXPECT_TRUE(!preset || !preset->isSave || preset->hurdleId == id)
            << id << ": saved throws are looked up by their obstacles";
        if (const auto* places = WeeklyChallengePos::Instance()->GetWeeklyChallengePos(id))
            for (const auto& place : *places) expectSet(place.nObstaclePresetID, id);
        if (const auto layout = TrickShotInfoManager::Instance()->GetTrickShotInfo(id))
            for (size_t i = 0; i < layout->Obstacle.size(); ++i) {
                expectSet(layout->Obstacle[i], id);
                // A free place, obstacle 0, may have place 0; a real one may not, or its touches
                // would not reach the other player.
                EXPECT_TRUE(layout->Obstacle[i] == 0 || layout->ObstaclePos[i] > 0) << "place 0 sends no events";
            }
    }
    // Each ball needs both its model and its icon, whose name is made from the same asset id.
    for (const auto& ball : EquipmentInfoManager::Instance()->BallInfos())
        EXPECT_TRUE(assets.GetAssetNotDefalut<Template>("Ball", ball->assetId) &&
                    assets.GetAssetNotDefalut<Texture>("Ball", AssetBundleDefine::BallIconAssetBundleName(ball->assetId)))
            << ball->id;
    for (int id = 5001; id <= 5007; ++id)
        EXPECT_TRUE(assets.IsAsset(EquipmentInfoManager::Instance()->GetInteriorInfo(id)->AssetID)) << id;
}

}  // namespace
}  // namespace bowling
