#include "engine/sound/Sound.h"

#include "engine/log/Log.h"
#include "engine/loop/Time.h"
#include "engine/templates/Resources.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <sndfile.h>

namespace engine {

COMPONENT(Source, Component)

// ---- clips ---------------------------------------------------------------------------------------------------------

static const bool loaderIsSet = [] {
    Resources::SetLoader<Sound>([](const std::string& path) -> std::shared_ptr<void> {
        const auto file = Resources::FindFile(path, {".ogg", ".wav"});
        if (!file) return nullptr;
        SF_INFO  info{};
        SNDFILE* opened = sf_open(file->c_str(), SFM_READ, &info);
        if (!opened) {
            LogWarning(*file, " is no sound: it stays silent");
            return nullptr;
        }
        sf_close(opened);
        auto sound    = std::make_shared<Sound>();
        sound->name   = path.substr(path.rfind('/') + 1);
        sound->length = static_cast<float>(info.frames) / static_cast<float>(info.samplerate);
        sound->file   = *file;
        return sound;
    });
    return true;
}();

std::shared_ptr<Sound> Sound::Load(std::string_view path) { return Resources::Load<Sound>(path); }

// ---- the device ----------------------------------------------------------------------------------------------------

namespace SoundDevice {

static ALCdevice*            device  = nullptr;
static ALCcontext*           context = nullptr;
static std::vector<unsigned> freeVoices;
static std::vector<Started>  started;

void Open() {
    if (device) return;
    device  = alcOpenDevice(nullptr);
    context = device ? alcCreateContext(device, nullptr) : nullptr;
    if (!context || !alcMakeContextCurrent(context)) {
        LogWarning("no sound device: the game plays silently");
        return Close();
    }
    freeVoices.resize(48);
    alGenSources(static_cast<ALsizei>(freeVoices.size()), freeVoices.data());
}

void Close() {
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
    device  = nullptr;
    context = nullptr;
    freeVoices.clear();
}

std::vector<Started> TakeLog() { return std::exchange(started, {}); }

static void Log(const Source& source) {
    constexpr size_t Kept = 1000;  // nobody looks at it in an ordinary game
    if (started.size() >= Kept) started.erase(started.begin(), started.begin() + Kept / 2);
    started.push_back({Time::Real(), source.clip->name, source.Volume(), source.Pitch()});
}

static unsigned BufferOf(const Sound& sound) {
    if (sound.buffer) return sound.buffer;
    SF_INFO            info{};
    SNDFILE*           file = sf_open(sound.file.c_str(), SFM_READ, &info);
    std::vector<short> samples(static_cast<size_t>(info.frames * info.channels));
    if (!file || sf_readf_short(file, samples.data(), info.frames) <= 0) samples.assign(1, 0);
    sf_close(file);
    alGenBuffers(1, &sound.buffer);
    alBufferData(sound.buffer, info.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof(short)), info.samplerate);
    return sound.buffer;
}

}  // namespace SoundDevice

// ---- sources -------------------------------------------------------------------------------------------------------

void Source::OnEnabled() {
    if (autoPlay) Play();
}

float Source::Position() const { return running ? position + (Time::Real() - since) * pitch : position; }

bool Source::IsPlaying() const {
    if (!running || !heard || loop || Position() < heard->length) return running && heard;
    running  = false;  // for good: a loop that is switched on later does not bring it back
    position = 0;
    return false;
}

void Source::Play() {
    if (!clip || IsPlaying()) return;
    const bool goesOn = !running && heard == clip && position > 0;
    if (!goesOn) position = 0;
    heard   = clip;
    running = true;
    since   = Time::Real();
    if (!goesOn) SoundDevice::Log(*this);
    if (!voice && !SoundDevice::freeVoices.empty()) {
        voice = SoundDevice::freeVoices.back();
        SoundDevice::freeVoices.pop_back();
    }
    if (!voice) return;
    if (!goesOn) {
        alSourceStop(voice);
        alSourcei(voice, AL_BUFFER, static_cast<ALint>(SoundDevice::BufferOf(*heard)));
    }
    Refresh();
    alSourcePlay(voice);
}

void Source::Pause() {
    if (!IsPlaying()) return;
    position = heard->length > 0 ? std::fmod(Position(), heard->length) : 0;
    running  = false;
    if (voice) alSourcePause(voice);
}

void Source::Stop() {
    running  = false;
    position = 0;
    if (!voice) return;
    alSourceStop(voice);
    alSourcei(voice, AL_BUFFER, 0);
    SoundDevice::freeVoices.push_back(std::exchange(voice, 0));
}

void Source::SetVolume(float newVolume) {
    volume = newVolume;
    Refresh();
}

void Source::SetPitch(float newPitch) {
    position = Position();
    since    = Time::Real();
    pitch    = std::max(newPitch, 0.01f);
    Refresh();
}

void Source::Refresh() {
    if (!voice) return;
    alSourcef(voice, AL_GAIN, std::max(volume, 0.f));
    alSourcef(voice, AL_PITCH, pitch);
    alSourcei(voice, AL_LOOPING, loop);
}

}  // namespace engine
