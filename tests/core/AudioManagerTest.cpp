/*
 * Takes the shared AudioManager through one long story in which each step builds on the state left
 * by the last. The effect pool is filled first, then the effect switch is turned back on, and then
 * music is started, paused and resumed. Initialize must silence what is left, and ResetEngine
 * clears up at the end.
 */
#include "core/AudioManager.h"
#include "engine/loop/Loop.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

TEST(AudioManager, PoolsSwitchesAndMusic) {
    AudioManager* audio = AudioManager::Instance();
    const auto    make  = [](const char* name) { return std::make_shared<Sound>(Sound{.name = name, .length = 10}); };
    const auto    pin = make("pin"), song = make("song"), other = make("other");

    audio->EffectOnOff(false);
    for (int i = 0; i < 10; ++i) EXPECT_TRUE(audio->PlayAudioClip(pin, false, AudioType::Effect, 0.5f));
    EXPECT_FALSE(audio->PlayAudioClip(pin, false, AudioType::Effect));  // an eleventh is dropped
    // Switched-off effects still take a source and count as playing, only at volume 0. That is how
    // ten silent clips can fill the pool.
    EXPECT_EQ(audio->GetVolume(pin), 0);
    EXPECT_TRUE(audio->IsPlaying(pin));
    // The 0.9 set while effects are off does not last: switching them on brings back the 0.5 the
    // clips were started with.
    audio->SetVolume(pin, 0.9f);
    audio->EffectOnOff(true);
    EXPECT_EQ(audio->GetVolume(pin), 0.5f);

    audio->PlayIngameBGMClip(song, true);
    audio->PlayIngameBGMClip(other, true);
    EXPECT_TRUE(audio->IsPlaying(song));
    // Pausing by clip leaves other music alone, while the call without a clip pauses the song that
    // is playing.
    audio->PauseIngameBGM(other);
    EXPECT_TRUE(audio->IsPlaying(song));
    audio->PauseIngameBGM();
    EXPECT_FALSE(audio->IsPlaying(song));
    audio->ResumeIngameBGM(song);
    EXPECT_TRUE(audio->IsPlaying(song));
    audio->PauseIngameBGM();
    audio->PlayIngameBGMClip(other, true);  // a paused source is free
    EXPECT_TRUE(audio->IsPlaying(other));
    audio->Initialize();
    EXPECT_FALSE(audio->IsPlaying(other) || audio->IsPlaying(pin));
    ResetEngine();
}

}  // namespace
}  // namespace bowling
