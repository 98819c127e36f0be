/*
 * Plays clips through a fixed set of sources, kept in one pool per audio type. Wake creates the
 * sources, and PlayAudioClip lends out an idle one and notes its clip and volume beside it. The
 * calls that take a clip find its source again through that note, while Switch, Stop, Pause and
 * Resume work on a whole pool.
 */
#include "core/AudioManager.h"

namespace bowling {

COMPONENT(AudioManager, Component)

AudioManager* AudioManager::Instance() {
    // A registered manager comes first, then one placed in the scene, which may not have
    // registered itself yet; the base class is asked last.
    if (AudioManager* existing = Existing()) return existing;
    if (AudioManager* placed = FindFirst<AudioManager>()) return placed;
    return SceneSingleton::Instance();
}

void AudioManager::Wake() {
    Register(this);
    // The sizes limit how many clips of a type can sound at once: one for each kind of music, ten
    // each for effects and voices.
    constexpr std::pair<AudioType, int> sizes[] = {
        {AudioType::IngameBGM, 1}, {AudioType::OutgameBGM, 1}, {AudioType::Effect, 10}, {AudioType::Voice, 10}};
    for (const auto& [type, size] : sizes)
        for (int i = 0; i < size; ++i) PoolOf(type).sources.push_back({Owner()->Add<Source>(), nullptr});
}

void AudioManager::Initialize() {
    for (const AudioType type : {AudioType::IngameBGM, AudioType::OutgameBGM, AudioType::Effect, AudioType::Voice}) Stop(type);
}

// Returns null without a clip or when every source of the type is busy; a playing sound is not cut
// off. With its single source, music must therefore be stopped before another piece can start.
Source* AudioManager::PlayAudioClip(const Clip& clip, bool isLoop, AudioType type, float volume, float pitch) {
    if (!clip) return nullptr;
    Pool& pool = PoolOf(type);
    for (AudioSourceClip& one : pool.sources) {
        if (one.src->IsPlaying()) continue;
        one.volume    = volume;
        one.clip      = clip;
        one.src->clip = clip;
        one.src->loop = isLoop;
        one.src->SetVolume(pool.onOff * volume);
        one.src->SetPitch(pitch);
        one.src->Play();
        return one.src;
    }
    return nullptr;
}

void AudioManager::Switch(AudioType type, bool isOn) {
    Pool& pool = PoolOf(type);
    pool.onOff = isOn ? 1.f : 0.f;
    // The clip's own volume is kept apart from the switch, so one played at 0.5 goes to 0 when
    // switched off and back to 0.5 when switched on.
    for (AudioSourceClip& one : pool.sources) one.src->SetVolume(pool.onOff * one.volume);
}

bool AudioManager::IsOnAudioType(AudioType type) const {
    const auto index = static_cast<size_t>(type);
    return index < m_pools.size() && m_pools[index].onOff > 0;
}

// Returns the first match in the order of types listed. The note outlives the playing, so the
// source found may already be silent.
AudioManager::AudioSourceClip* AudioManager::FindAudioSource(const Clip& clip) {
    for (const AudioType type : {AudioType::IngameBGM, AudioType::OutgameBGM, AudioType::Effect, AudioType::Voice})
        for (AudioSourceClip& one : PoolOf(type).sources)
            if (clip && one.clip == clip) return &one;
    return nullptr;
}

void AudioManager::StopAudioClip(const Clip& clip) {
    if (AudioSourceClip* found = FindAudioSource(clip)) found->src->Stop();
}
bool AudioManager::IsPlaying(const Clip& clip) {
    const AudioSourceClip* found = FindAudioSource(clip);
    return found && found->src->IsPlaying();
}
float AudioManager::GetVolume(const Clip& clip) {
    const AudioSourceClip* found = FindAudioSource(clip);
    return found ? found->src->Volume() : 0;
}
void AudioManager::SetVolume(const Clip& clip, float volume) {
    if (IsPlaying(clip)) FindAudioSource(clip)->src->SetVolume(volume);
}

void AudioManager::Stop(AudioType type) {
    for (AudioSourceClip& one : PoolOf(type).sources) one.src->Stop();
}
void AudioManager::Pause(AudioType type, const Clip& clip) {
    for (AudioSourceClip& one : PoolOf(type).sources)
        if (!clip || one.src->clip == clip) one.src->Pause();
}
void AudioManager::Resume(AudioType type, const Clip& clip) {
    for (AudioSourceClip& one : PoolOf(type).sources)
        if (!clip || one.clip == clip) one.src->Play();
}

}  // namespace bowling
