/*
 * Checks how a sound source keeps time, chooses takes, fades with distance and falls silent when
 * the app is put aside. The tests drive the engine by hand with RunFor and RunFrames, then look at
 * IsPlaying, Loudness and the log of SoundDevice. Objects and devices are shared by the whole
 * process, so each test ends with ResetEngine.
 */
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/objects/Object.h"
#include "engine/sound/Sound.h"

#include <AL/al.h>
#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Source, PlaysByTheRealClock) {
    Source* source = Object::Create("horn")->Add<Source>();
    source->Play();
    EXPECT_FALSE(source->IsPlaying());  // nothing to play is no error
    source->clip = std::make_shared<Sound>(Sound{.name = "horn", .length = 1});
    // Game time stands still from here, yet the clip of length 1 runs on. 0.6 and 0.2 are played,
    // the pause of 5 does not count, and the last 0.2 takes 0.4 at half pitch: still heard after
    // 0.3, over after 0.5.
    Time::SetScale(0);
    source->Play();
    RunFor(0.6f);
    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    RunFor(5);
    source->Play();
    RunFor(0.2f);
    EXPECT_TRUE(source->IsPlaying());
    source->SetPitch(0.5f);  // the rest takes twice as long
    RunFor(0.3f);
    EXPECT_TRUE(source->IsPlaying());
    RunFor(0.2f);
    EXPECT_FALSE(source->IsPlaying());
    // Going on after a pause is not logged as a start. Taking the log also empties it, or the
    // count further down would be 2.
    EXPECT_EQ(SoundDevice::TakeLog().size(), 1u);
    source->loop = true;
    source->Play();
    RunFor(10);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(SoundDevice::TakeLog().size(), 1u);  // started anew
    source->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    ResetEngine();
}

TEST(Source, HearsTheTakesOfASoundInTurn) {
    Source* source = Object::Create("pin")->Add<Source>();
    source->clip   = std::make_shared<Sound>(Sound{.name = "short", .length = 0.1f});
    source->clip->takes.push_back(std::make_shared<Sound>(Sound{.name = "long", .length = 1}));
    // The third round wraps around to the first take. The long one has 0.7 left at its pause and
    // 0.4 at the check.
    for (const bool isLong : {false, true, false}) {
        source->Play();
        RunFor(0.3f);
        source->Pause();
        if (isLong) source->Play();  // goes on with the same one
        RunFor(0.3f);
        EXPECT_EQ(source->IsPlaying(), isLong);
        source->Stop();
    }
    ResetEngine();
}

TEST(Source, FadesWithTheWayToTheAlleysCamera) {
    Camera* screens       = Object::Create("screens")->Add<Camera>();
    screens->orthographic = true;
    Object* eye           = Object::Create("eye");
    eye->Add<Camera>();
    Source* saw = Object::Create("saw")->Add<Source>();
    saw->SetVolume(0.8f);
    saw->Owner()->SetPosition({0, 0, -20});
    EXPECT_FLOAT_EQ(saw->Loudness(), 0.8f);  // heard everywhere alike
    saw->range = 5;
    // Beyond the range loudness falls with distance: 0.8 * 5 / 20 = 0.2. At distance 3, within the
    // range, it is full again. The orthographic camera stays 20 away and does not count as the
    // ear.
    EXPECT_FLOAT_EQ(saw->Loudness(), 0.2f);
    eye->SetPosition({0, 0, -17});
    EXPECT_FLOAT_EQ(saw->Loudness(), 0.8f);
    ResetEngine();
}

TEST(Source, IsNotHeardWhileTheGameIsPutAside) {
    // OpenAL Soft reads this when it starts, so it has to be set before Open. The null driver
    // needs no sound hardware.
    setenv("ALSOFT_DRIVERS", "null", 1);
    SoundDevice::Open();
    for (const bool isAside : {false, true, false}) {
        Input::PauseApp(isAside);
        RunFrames(1);
        // No gain is negative, so a query that writes nothing would be noticed.
        float gain = -1;
        alGetListenerf(AL_GAIN, &gain);
        EXPECT_EQ(gain, isAside ? 0 : 1);
    }
    SoundDevice::Close();
    ResetEngine();
}

}  // namespace
}  // namespace engine
