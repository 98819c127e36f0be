/*
 * Drives the one shared play recorder through whole games and compares what it sends with short
 * summaries such as "3015 23 ". A link object takes the uploads: it parses each message, keeps the
 * latest and adds a number for each frame to a running string. The fixture starts a game, then
 * frames and throws, and StopGame sends what is left over. Since the managers outlive a test, the
 * fixture puts values back afterwards. The last test records moving bodies instead and plays them
 * again.
 */
#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "engine/formats/Json.h"
#include "engine/loop/Loop.h"
#include "engine/physics/Body.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/templates/Template.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "modes/stages/StageManager.h"
#include "simulation/BowlingDefine.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/paths/PathLink.h"
#include "simulation/paths/RecordObject.h"

#include <gtest/gtest.h>

using namespace bowling;
using CommonDefine::GameMode;

namespace {

/// Keeps what is uploaded.
class Shelf final : public PathLink {
public:
    Shelf() { Use(); }
    void SendFrameInfo_Test(const std::string& text) override { Add(text, "3015 "); }
    void SendFrameInfo_PinExpansion(const std::string& text) override { Add(text, "3108 "); }

    Json        last;    ///< the message
    std::string counts;  ///< how many frames and throws the messages held

private:
    // Writes the message number, then the throws of each frame without a gap, then a space: a
    // frame of two and one of three throws add "3015 23 ". This stays readable while a frame has
    // fewer than ten throws.
    void Add(const std::string& text, const char* number) {
        last = *Json::Parse(text);
        counts += number;
        for (const Json& frame : last["frames"].Items()) counts += std::to_string(frame["rounds"].Items().size());
        counts += ' ';
    }
};

class PlayRecorderTest : public testing::Test {
protected:
    // The members below are built before this body runs. The limit of 30000 is what the forty
    // second throw exceeds, and 7 is one of the two numbers TimeOut is tried with.
    PlayRecorderTest() {
        Files::UseScratchFolders();
        HurdleInfoManager::Instance()->Load();
        ShardConfigInfo::Instance()->SetValue("RoundLimitPeriod", "30000");
        AccountManager::Instance()->PID = 7;
    }
    ~PlayRecorderTest() {
        AccountManager::Instance()->SendFrameDelayTime = AccountManager::Instance()->PID = 0;
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
        BowlingDefine::defaultPinCount = 10;
        ResetEngine();
    }
    // The counts are cleared after PlayGame, so they cover this game alone; last keeps an earlier
    // game's message until a new one comes.
    void Begin(GameMode mode = GameMode::OneOnOne) {
        GameManager::Instance()->ChangeGameMode(mode);
        recorder.PlayGame();
        shelf.counts.clear();
    }
    // The path runs from 0 to the given seconds and so sets the length of the throw. The 200
    // entries are there to be cut down: the hundred-pin test finds 100 places.
    void Throw(float seconds = 3) {
        recorder.PlayRound();
        recorder.SendBallPath(0, *ball);
        recorder.SendBallPath(seconds, *ball);
        recorder.SendPinPath(0, std::vector<Object*>(200, ball));  // more than a rack has
        recorder.StopRound(7, {true, false}, false, true, 5, 12);
    }
    void Frame(int throws = 2, int preset = 0) {
        recorder.PlayFrame(preset);
        for (int i = 0; i < throws; ++i) Throw();
    }

    BowlingPlayRecorder& recorder = *BowlingPlayRecorder::Instance();
    Shelf                shelf;
    Object*              ball = Object::Create("ball");
};

// Eleven frames of two throws leave as five, five and one; the frame of three joins the last of
// them when StopGame sends the rest, hence "23". The unknown preset, the empty frame, the overlong
// throw, the timed-out one and the unfinished one leave no digit.
TEST_F(PlayRecorderTest, UploadsWhatMayBeShownAgain) {
    Begin();
    for (int i = 0; i < 11; ++i) Frame();
    Frame(3);
    Frame(2, 999);  // a preset that nobody knows
    Frame(0);
    recorder.PlayFrame(0);
    Throw(40);  // too long
    recorder.PlayFrame(0);
    recorder.PlayRound();
    recorder.TimeOut(8);
    recorder.TimeOut(7);
    recorder.StopRound(0, {}, true, false, 0, 1);
    recorder.PlayFrame(0);
    recorder.PlayRound();  // the game ends in the middle of it
    recorder.StopGame();
    EXPECT_EQ(shelf.counts, "3015 22222 3015 22222 3015 23 ");

    // The latest message is the "23" one, so this is a throw of the eleventh frame. Its keys do
    // not include isbonusgame, which the hundred-pin test finds on a third throw sent alone.
    const Json& frame = shelf.last["frames"].Items()[0];
    const Json& round = frame["rounds"].Items()[0];
    std::string keys;
    for (const auto& [key, value] : round.Members()) keys += key + " ";
    EXPECT_EQ(keys, "ballpath pinpath pinfallcount isgutter isuseitem roundtime ballid pinstate ");
    EXPECT_EQ(round["pinstate"].Write(), "[true,false]");
    EXPECT_NEAR(round["roundtime"].To<float>(), 5.2f, 1e-5f);
    const auto pins =
        BowlingPlayRecorder::PinPathDataDeserialize(false, *BowlingPlayRecorder::DecodePath(round["pinpath"].Text()));
    EXPECT_TRUE(pins && pins->size() == 1);
}

// With a delay of 600, a game 500 after the last upload sends nothing, while one at 600 does.
// TrickShot sends nothing even with a last time of 0. The stored time may change just when
// something was sent.
TEST_F(PlayRecorderTest, OnlyOnceInAWhileAndNotInEveryMode) {
    const int now                                  = Utility::CurrentUtcTime();
    AccountManager::Instance()->SendFrameDelayTime = 600;
    struct Case {
        GameMode    mode;
        int         lastTime;
        const char* sent;
    };
    for (const auto& [mode, lastTime, sent] : {Case{GameMode::OneOnOne, now - 500, ""},
                                               {GameMode::OneOnOne, now - 600, "3015 2 "},
                                               {GameMode::TrickShot, 0, ""},
                                               {GameMode::Quickfire, 0, "3015 2 "}}) {
        Preferences::Set("recordtime", lastTime);
        Begin(mode);
        Frame();
        recorder.StopGame();
        EXPECT_EQ(shelf.counts, sent) << static_cast<int>(mode);
        EXPECT_EQ(Preferences::Get("recordtime", 0) == lastTime, !*sent);
    }
    EXPECT_EQ(shelf.last["stagetype"].Text(), "eStageType_QuickFire");
    EXPECT_NEAR(shelf.last["frames"].Items()[0]["rounds"].Items()[0]["roundtime"].To<float>(), 3.5f, 1e-5f);
}

// On this stage each frame leaves in a message of its own, and the third throw of a frame is split
// off: frames of two and three throws give 2, 2 and 1.
TEST_F(PlayRecorderTest, AHundredPinsGoElsewhereAndABonusThrowAlone) {
    DownloadAssetManager::Instance()->Preload();
    StageInfoManager::Instance()->Load();
    StageManager::Instance()->SetStageIndex(9);
    Begin();
    Frame();
    Frame(3);
    recorder.StopGame();
    EXPECT_EQ(shelf.counts, "3108 2 3108 2 3108 1 ");
    const Json& bonus = shelf.last["frames"].Items()[0]["rounds"].Items()[0];
    EXPECT_TRUE(bonus["isbonusgame"].To<bool>());
    const auto pins =
        BowlingPlayRecorder::PinPathDataDeserialize(false, *BowlingPlayRecorder::DecodePath(bonus["pinpath"].Text()));
    EXPECT_TRUE(pins && (*pins)[0].places.size() == 100);
    // The fixture does not put the stage back, so this line has to be reached; EXPECT goes on
    // after a failure, where ASSERT would leave the test early.
    StageManager::Instance()->SetStageIndex(2);
}

// ---- the tools -----------------------------------------------------------------------------------------------------

TEST(RecordingTools, ShowThrowsAgain) {
    const auto things = Template::Parse(R"(<object name="all" class="BowlingRecordObject">
        <body name="recordObjectBall" class="RecordObject" gravity="no"/>
        <body name="recordObjectPins0" class="RecordObject" gravity="no"/>
    </object>)",
                                        "tools");
    auto*      all    = things->Copy<BowlingRecordObject>();
    Object *   ball = all->Owner()->Child("recordObjectBall"), *pin = all->Owner()->Child("recordObjectPins0");

    all->StartRecord();
    ball->Get<Body>()->SetVelocity({0, 0, -10});
    RunFor(1);
    EXPECT_EQ(pin->Get<RecordObject>()->GetRecordData().size(), 2u) << "of a body at rest the first and the latest";
    const size_t count = ball->Get<RecordObject>()->GetRecordData().size();
    EXPECT_NEAR(static_cast<float>(count), 11, 1);
    all->StopRecord();

    const std::string saved = all->GetJsonRecordData();
    all->SetSaveData("no data");
    EXPECT_FALSE(all->PlayNext());
    all->SetSaveData(saved);
    EXPECT_EQ(all->GetJsonRecordData(), saved);
    // Time between loading and PlayNext does not count: half a second after the start the ball is
    // at -5, half of its ten units.
    RunFor(1);
    EXPECT_TRUE(all->PlayNext());
    EXPECT_FALSE(all->PlayNext());
    RunFor(0.5f);
    EXPECT_NEAR(ball->Position().z, -5, 0.5f);
    EXPECT_TRUE(ball->Get<RecordObject>()->IsPlaying());
    RunFor(0.6f);
    EXPECT_FALSE(ball->Get<RecordObject>()->IsPlaying());

    auto* player             = pin->Add<RecordPlayerObject>();
    pin->Get<Body>()->freeze = Freeze::All;
    // The pin waits at x = 1 until the second entry is due, without gliding towards it. From there
    // its speed of 3 carries it on, 2 + 3 * 0.5 = 3.5 at 1.5 seconds, though its body is frozen on
    // every axis.
    player->Play({{0, {1, 0, 0}}, {1, {2, 0, 0}, {}, {3, 0, 0}}});
    RunFor(0.5f);
    EXPECT_EQ(pin->Position().x, 1);
    RunFor(1);
    EXPECT_NEAR(pin->Position().x, 3.5f, 0.1f) << "it flies on";
    ResetEngine();
}

}  // namespace
