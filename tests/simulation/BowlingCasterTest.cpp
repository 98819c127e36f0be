/*
 * Lets a commentator speak and compares the names of the clips that reached the sound device. The
 * fixture writes a short sound file for every VoiceMoment name and builds a caster whose lines
 * point to them, so a clip's name tells which moment was voiced. Hear runs the clock and then
 * empties the device's log, so each call reports just what was said since the one before and the
 * order of calls is part of each test. One test plays throws through the game system, one moves
 * the rival's ball by hand, and one gives the caster lines directly to see which of them wins.
 */
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"
#include "engine/templates/Template.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "simulation/throw/BowlingCaster.h"
#include "ui/PrefabManager.h"

#include <gtest/gtest.h>

using namespace bowling;
using CommonDefine::GameMode;
using Priority = VoicePriority;

namespace {

/// Each moment has one clip of its own name.
class BowlingCasterTest : public testing::Test {
protected:
    BowlingCasterTest() {
        // The same number as the first player in the roster, which makes that player the account's
        // own; the rival is 8.
        AccountManager::Instance()->PID = 7;
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
        Files::UseScratchFolders();
        // Must come before the caster is parsed, since its audioClips are named by paths under
        // "Voices".
        Resources::Mount("Voices", Files::CacheFolder());
        std::string        xml = R"(<object name="caster" class="BowlingCaster">)";
        std::istringstream names(std::string(EnumNames(VoiceMoment::playGame)));
        // EnumNames gives one text with commas between the names; std::ws drops blanks in front of
        // each, which would otherwise end up in file names.
        for (std::string name; std::getline(names >> std::ws, name, ',');) {
            Files::WriteAtomic(Files::CacheFolder() + "/" + name + ".wav", TenthOfASecond());
            xml += "<voices moment=\"" + name + "\" audioClips=\"Voices/" + name + "\"/>";
            moments.insert(name);
        }
        caster = Template::Parse(xml + "</object>", "caster")->Copy<BowlingCaster>();
        // Whatever sounded during the set-up is thrown away, so the first Hear of a test starts
        // from nothing.
        SoundDevice::TakeLog();
    }
    ~BowlingCasterTest() {
        AccountManager::Instance()->PID = 0;
        ResetEngine();
    }

    static std::string TenthOfASecond() {
        using namespace std::string_literals;
        // The s suffix is needed: the header contains zero bytes, and a plain literal turned into
        // a string would end at the first of them.
        return "RIFF\x44\x03\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x40\x1f\0\0\1\0\x08\0data\x20\x03\0\0"s +
               std::string(800, '\x80');
    }
    /// What was said; the ball and the pins make sounds too.
    std::string Hear(float seconds) {
        RunFor(seconds);
        std::string said;
        // Sounds with other names are dropped, but they have left the log too and cannot be heard
        // by a later call.
        for (const auto& sound : SoundDevice::TakeLog())
            if (moments.contains(sound.clip)) said += sound.clip + " ";
        return said;
    }
    // A line made in memory, with clips one second long and no files. The name goes behind the
    // others, so Line("OV_V041", p, {"OV_V043"}) holds OV_V043 first. Each name also joins
    // moments, or Hear would pass over it.
    BowlingCaster::VoiceInfo Line(const char* name, Priority priority, std::vector<const char*> others = {}) {
        BowlingCaster::VoiceInfo line{.priority = priority};
        others.push_back(name);
        for (const char* clip : others) {
            line.audioClips.push_back(std::make_shared<Sound>(Sound{.name = clip, .length = 1}));
            moments.insert(clip);
        }
        return line;
    }

    BowlingCaster*        caster = nullptr;
    std::set<std::string> moments;
};

TEST_F(BowlingCasterTest, TalksOfThrowsAndOfTheScore) {
    BowlingPlayerManager& roster = *BowlingPlayerManager::Instance();
    BowlingGameSystem&    game   = *BowlingGameSystem::Instance();
    PrefabManager&        scene  = *PrefabManager::Instance();
    EquipmentInfoManager::Instance()->LoadOffLine();
    ASSERT_TRUE(scene.bowlingRail() && scene.bowlingPins() && scene.bowlingBall());
    roster.SetPlayerInfo({.PID = 7});
    roster.SetPlayerInfo({.PID = 8});
    roster.PlayGame(true, 0);
    for (BowlingPlayer* player : roster.Players()) player->ScoreBoard().InitGame(10);
    game.PlayGame();
    EXPECT_EQ(Hear(0.5f), "playGame ");

    // One throw, returned as everything said from half a second before the ball leaves until 2.1
    // seconds after it is processed. A new frame needs PlayFrame and a fresh pin set first; a
    // second throw keeps both, so it can be judged as a spare or a miss. UpdatePins precedes
    // EndRound so that the count handed over is that of this throw.
    const auto play = [&](Vec3 push, bool isNewFrame) {
        BowlingPlayer& player = *roster.CurrentPlayer();
        if (isNewFrame) player.PlayFrame(10), scene.bowlingPins()->SetPinSet(0);
        scene.bowlingPins()->Reset(isNewFrame);
        player.Play();
        game.PlayRound();
        std::string said = Hear(0.5f);
        scene.bowlingBall()->StartBall(push, {});
        RunUntil([&] { return scene.bowlingBall()->IsProcessed(); }, 8);
        said += Hear(2.1f);
        scene.bowlingPins()->UpdatePins();
        player.EndRound(scene.bowlingPins()->FallCount(), scene.bowlingBall()->IsResultGutter());
        game.SetLastRoundInfo(&player);
        player.Stop();
        return said;
    };
    EXPECT_EQ(play({0, 0, -900}, true), "rollBallFirst playPinCheckPinHit7to9 ");
    // The sideways push takes the ball into the gutter; as the frame goes on, the pins left from
    // the first throw make this a failed spare as well.
    EXPECT_EQ(play({-90, 0, -900}, false), "rollBall playGutter playPinCheckSpareFail ");
}

TEST_F(BowlingCasterTest, NoticesTheRivalsGutterBallToo) {
    BowlingPlayerManager& roster = *BowlingPlayerManager::Instance();
    const auto            ball   = Prefabs().bowlingBall();
    ASSERT_TRUE(Prefabs().bowlingRail() && Prefabs().bowlingPins() && Prefabs().bowlingCaster());
    roster.SetPlayerInfo({.PID = 8});
    // With false the rival begins, so the ball moved below counts as the rival's.
    roster.PlayGame(false, 0);
    BowlingGameSystem::Instance()->PlayGame();
    roster.CurrentPlayer()->PlayFrame(10);
    Prefabs().bowlingPins()->SetPinSet(0);
    // The ball is placed, not thrown: two spots at the side of the lane, with two frames at each
    // so that its passing can be noticed.
    for (const float z : {-20.f, -38.5f}) ball->SetPosition({1.385f, 0.05f, z}), RunFrames(2);
    // Replaces the whole set: just this clip counts now, and whatever else is said in the five
    // seconds is ignored.
    moments = {"OV_V080"};
    EXPECT_EQ(Hear(5), "OV_V080 ");
}

TEST_F(BowlingCasterTest, OneLineWaitsAndTheMoreImportantOneWins) {
    struct Case {
        Priority    first, second;
        const char* said;
    };
    // Both lines arrive before a frame has run, so they compete for one place. Equal priority
    // favours the later line, a lower one does not displace the first, and PlayOnlyNoVoice loses
    // to Low in either order.
    for (const auto& [first, second, said] : {Case{Priority::PriorityNormal, Priority::PriorityNormal, "b "},
                                              {Priority::PriorityNormal, Priority::PriorityHigh, "b "},
                                              {Priority::PriorityNormal, Priority::PriorityLow, "a "},
                                              {Priority::PriorityLow, Priority::PlayOnlyNoVoice, "a "},
                                              {Priority::PlayOnlyNoVoice, Priority::PriorityLow, "b "},
                                              {Priority::PriorityHigh, Priority::PlayNow, "b "}}) {
        caster->PlayVoice(Line("a", first));
        caster->PlayVoice(Line("b", second));
        EXPECT_EQ(Hear(3), said);
    }
    caster->PlayVoice(Line("long", Priority::PriorityHigh));
    // A tenth of a second starts the clip but leaves most of its one second, so the next line
    // meets a caster that is still speaking.
    EXPECT_EQ(Hear(0.1f), "long ");
    caster->PlayVoice(Line("after", Priority::PriorityLow));
    EXPECT_EQ(Hear(0.1f), "");
    caster->PlayVoice(Line("now", Priority::PlayNow));  // cuts in, and nothing waits any longer
    EXPECT_EQ(Hear(3), "now ");

    GameManager::Instance()->ChangeGameMode(GameMode::Quickfire);
    // Repeated because a line has several clips to choose from: an even pick between two would get
    // through all eight rounds just once in 256.
    for (int i = 0; i < 8; ++i) {
        caster->PlayVoice(Line("OV_V041", Priority::PriorityNormal, {"OV_V043"}));
        EXPECT_EQ(Hear(2), "OV_V043 ");
    }
    // With no second clip to fall back on, the line stays silent in this mode.
    caster->PlayVoice(Line("OV_V061", Priority::PriorityNormal));
    EXPECT_EQ(Hear(2), "");
}

}  // namespace
