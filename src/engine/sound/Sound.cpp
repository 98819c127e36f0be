/*
 * Plays clips through OpenAL, yet keeps the time of a source by the engine's clock, so the game
 * runs on without a device or a free voice. Source::Play picks a take and a voice, Prepare sees to
 * its buffer, and Begin starts it: at once for short sounds, from TakeIn for long ones read on
 * another thread. Source::Turn, in the Show stage, gives back the voices of ended sounds, updates
 * those with a range and revives playback when a lost device returns.
 */
#include "engine/sound/Sound.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/templates/Resources.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>
#include <sndfile.h>

#include <future>

namespace engine {

COMPONENT(Source, Component)

// ---- clips ---------------------------------------------------------------------------------------------------------

static std::shared_ptr<Sound> Find(const std::string& path) {
    const auto file = Resources::FindFile(path, {".ogg", ".wav"});
    return file ? std::make_shared<Sound>(Sound{.name = path.substr(path.rfind('/') + 1), .file = *file}) : nullptr;
}

static const bool loaderIsSet = [] {
    Resources::SetLoader<Sound>([](const std::string& path) -> std::shared_ptr<void> {
        const auto sound = Find(path);
        // Takes are numbered from 2 without gaps: with hit, hit.2 and hit.4 present, the search
        // stops at hit.3 and hit.4 is not used.
        for (int number = 2; sound; ++number) {
            const auto take = Find(path + "." + std::to_string(number));
            if (!take) break;
            sound->takes.push_back(take);
        }
        return sound;
    });
    return true;
}();

std::shared_ptr<Sound> Sound::Load(std::string_view path) { return Resources::Load<Sound>(path); }

float Sound::Length() const {
    if (length >= 0) return length;
    SF_INFO info{};
    if (SNDFILE* opened = sf_open(file.c_str(), SFM_READ, &info))
        sf_close(opened);
    else
        LogWarning(file, " is no sound: it stays silent");
    // Kept after the first look, failures too: they count as 0 seconds, warn once and make
    // IsPlaying end the sound at once.
    return length = info.samplerate ? static_cast<float>(info.frames) / static_cast<float>(info.samplerate) : 0;
}

// ---- the device ----------------------------------------------------------------------------------------------------

namespace SoundDevice {

static ALCdevice*            device   = nullptr;
static ALCcontext*           context  = nullptr;
// Counts successful openings. A buffer dies with its device, so Store notes this number in the
// sound, and IsStored rejects a buffer from an earlier opening.
static int                   opened   = 0;
static bool                  isWanted = false;
static std::vector<unsigned> freeVoices;
static std::vector<Source*>  busy;  // playing or paused, with or without a voice
static std::vector<Started>  started;

static void IgnoreAlsa(const char*, int, const char*, int, const char*, ...) {}

/// Without a sound card the libraries below would fill the terminal.
static void SilenceLibraries() {
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    void*      alsa = dlopen("libasound.so.2", RTLD_LAZY);
    const auto set  = alsa ? reinterpret_cast<int (*)(decltype(&IgnoreAlsa))>(dlsym(alsa, "snd_lib_error_set_handler")) : nullptr;
    if (set) set(IgnoreAlsa);
}

static bool TryOpen() {
    device  = alcOpenDevice(nullptr);
    context = device ? alcCreateContext(device, nullptr) : nullptr;
    if (!context || !alcMakeContextCurrent(context)) return Close(), false;
    ++opened;
    freeVoices.resize(48);
    alGenSources(static_cast<ALsizei>(freeVoices.size()), freeVoices.data());
    return true;
}

void Open() {
    if (device) return;
    SilenceLibraries();
    if (!TryOpen()) LogWarning("no sound device: the game plays silently until there is one");
    // Set after TryOpen, which on failure goes through Close and so clears it; HasReturned has to
    // do the same.
    isWanted = true;
}

void Close() {
    // Voice ids end with the context. The sources stay in busy and keep their clocks, so Turn can
    // give them new voices later.
    for (Source* source : busy) source->voice = 0;
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
    device  = nullptr;
    context = nullptr;
    freeVoices.clear();
    isWanted = false;
}

/// Nobody wants to hear a game that he has put aside. It plays on meanwhile.
static void HushWhileAside() {
    if (context) alListenerf(AL_GAIN, Input::IsAppPaused() ? 0.f : 1.f);
}

/// Headphones are unplugged, servers restart. True when there is a device again.
static bool HasReturned() {
    constexpr float Every = 2;  // seconds
    static double   next  = 0;
    // Looks about once in two seconds. The second comparison helps if the clock has gone back:
    // with next at 102 and now at 50, waiting would last 52 seconds, so it looks at once.
    if (!isWanted || (Time::Real() < next && Time::Real() > next - Every)) return false;
    next            = Time::Real() + Every;
    int isConnected = 0;
    if (device && alcIsExtensionPresent(device, "ALC_EXT_disconnect")) {
        alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
        if (isConnected) return false;
        LogWarning("the sound device is gone: the game plays silently until there is one again");
        Close();
    } else if (device) {
        return false;
    }
    const bool hasReturned = TryOpen();
    isWanted               = true;
    return hasReturned;
}

std::vector<Started> TakeLog() { return std::exchange(started, {}); }

static void Log(const Source& source) {
    constexpr size_t Kept = 1000;  // nobody looks at it in an ordinary game
    if (started.size() >= Kept) started.erase(started.begin(), started.begin() + Kept / 2);
    started.push_back({Time::Real(), source.clip->name, source.Volume(), source.Pitch()});
}

struct Samples {
    SF_INFO            info{};
    std::vector<short> values;
};

static Samples Read(const std::string& path) {
    Samples  read;
    SNDFILE* file = sf_open(path.c_str(), SFM_READ, &read.info);
    read.values.resize(static_cast<size_t>(read.info.frames * read.info.channels));
    if (!file || sf_readf_short(file, read.values.data(), read.info.frames) <= 0) read.values.assign(1, 0);
    sf_close(file);
    return read;
}

static bool IsStored(const Sound& sound) { return sound.buffer && sound.device == opened; }

static void Store(const Sound& sound, const Samples& read) {
    if (IsStored(sound)) return;
    sound.device = opened;
    alGenBuffers(1, &sound.buffer);
    alBufferData(sound.buffer, read.info.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, read.values.data(),
                 static_cast<ALsizei>(read.values.size() * sizeof(short)), read.info.samplerate);
}

/// Music takes as long to read as three frames do to draw: that happens beside the game, and then it joins in.
struct Coming {
    std::shared_ptr<Sound> sound;
    Ref<Source>            source;
    std::future<Samples>   samples;
};
static std::vector<Coming> coming;

constexpr float Long = 8;  // seconds

/// Music takes megabytes: what nobody plays any more is read again the next time.
static void Forget(const Sound& sound) {
    if (sound.Length() < Long || !IsStored(sound)) return;
    alGetError();
    alDeleteBuffers(1, &sound.buffer);
    if (alGetError() == AL_NO_ERROR) sound.buffer = 0;  // else another source still plays it
}

/// Is it there already? Otherwise the source is called when it is.
static bool Prepare(const std::shared_ptr<Sound>& sound, Source& source) {
    if (IsStored(*sound)) return true;
    if (sound->Length() < Long) return Store(*sound, Read(sound->file)), true;
    // Read touches only the file and its own result, so it may run on another thread; OpenAL waits
    // for TakeIn.
    coming.push_back({sound, &source, std::async(std::launch::async, Read, sound->file)});
    return false;
}

static void TakeIn() {
    for (size_t i = 0; i < coming.size(); ++i) {
        if (coming[i].samples.wait_for(std::chrono::seconds(0)) != std::future_status::ready) continue;
        Coming one = std::move(coming[i]);
        // Stepping back makes the loop look at the entry that moves into this place; at 0 the
        // unsigned index wraps, and ++i brings it back to 0.
        coming.erase(coming.begin() + static_cast<std::ptrdiff_t>(i--));
        Store(*one.sound, one.samples.get());
        if (one.source) one.source->Begin(*one.sound);
    }
}

static const bool hasTurn = (AtStage(Stage::Input, TakeIn), true);

}  // namespace SoundDevice

// ---- sources -------------------------------------------------------------------------------------------------------

void Source::OnEnabled() {
    if (autoPlay) Play();
}

float Source::Position() const { return running ? position + (Time::Real() - since) * pitch : position; }

bool Source::IsPlaying() const {
    // Asking may change state: when the clock reaches the take's length, running and position are
    // reset, which tells Turn to release the source. The clock decides, so this holds without a
    // voice too.
    if (!running || !take || loop || Position() < take->Length()) return running && take;
    running  = false;  // for good: a loop that is switched on later does not bring it back
    position = 0;
    return false;
}

void Source::Play() {
    if (!clip || IsPlaying() || !IsEnabled() || !IsActive()) return;
    const bool goesOn = !running && heard == clip && position > 0;
    if (!goesOn) {
        position          = 0;
        heard             = clip;
        // The counter lives in the clip, so its sources share the rotation: with two takes, turns
        // 0, 1, 2, 3 give clip, .2, .3, clip.
        const size_t turn = clip->turn++ % (clip->takes.size() + 1);
        take              = turn ? clip->takes[turn - 1] : clip;
    }
    running = true;
    since   = Time::Real();
    if (!goesOn) SoundDevice::Log(*this);
    auto& busy = SoundDevice::busy;
    if (std::find(busy.begin(), busy.end(), this) == busy.end()) busy.push_back(this);
    if (goesOn && voice) return alSourcePlay(voice);
    TakeVoice();
}

void Source::TakeVoice() {
    if (!voice && !SoundDevice::freeVoices.empty()) {
        voice = SoundDevice::freeVoices.back();
        SoundDevice::freeVoices.pop_back();
    }
    if (!voice) return;
    // The old take must fall silent first, since Prepare may leave the voice empty while a long
    // file is read.
    alSourceStop(voice);
    alSourcei(voice, AL_BUFFER, 0);
    if (SoundDevice::Prepare(take, *this)) Begin(*take);
}

void Source::Begin(const Sound& ready) {
    // A long file may arrive after the source was stopped or given another take: then it is
    // ignored. One paused meanwhile gets its buffer but waits for Play.
    if (!voice || take.get() != &ready) return;
    alSourcei(voice, AL_BUFFER, static_cast<ALint>(take->buffer));
    if (position > 0 && take->Length() > 0) alSourcef(voice, AL_SEC_OFFSET, std::fmod(position, take->Length()));
    Refresh();
    if (running) alSourcePlay(voice);
}

void Source::Pause() {
    if (!IsPlaying()) return;
    // Position is read before running falls, else the time since Play would be lost. A loop's
    // clock runs past the end: 12 s in a 10 s take is place 2.
    position = take->Length() > 0 ? std::fmod(Position(), take->Length()) : 0;
    running  = false;
    if (voice) alSourcePause(voice);
}

void Source::Stop() {
    running  = false;
    position = 0;
    Release();
}

void Source::Release() {
    std::erase(SoundDevice::busy, this);
    if (!voice) return;
    alSourceStop(voice);
    // Detached before Forget, because OpenAL refuses to delete a buffer that a source still holds.
    alSourcei(voice, AL_BUFFER, 0);
    SoundDevice::freeVoices.push_back(std::exchange(voice, 0));
    if (take) SoundDevice::Forget(*take);
}

/// The eye of the alley: screens have cameras of their own, and so have pictures.
static const Object* Listener() {
    const Camera* ear = nullptr;
    for (const Camera* camera : Camera::All())
        if (!camera->IsOrthographic() && !camera->target && (!ear || camera->order > ear->order)) ear = camera;
    return ear ? ear->Owner() : nullptr;
}

float Source::Loudness() const {
    const Object* listener = range > 0 ? Listener() : nullptr;
    // Full volume up to range, then falling with distance: range 10 at distance 20 gives half.
    return listener ? volume * range / std::max(range, Distance(listener->Position(), Owner()->Position())) : volume;
}

void Source::Turn() {
    SoundDevice::HushWhileAside();
    auto& busy = SoundDevice::busy;
    // From the back, because Release erases the current entry from busy.
    for (size_t i = busy.size(); i-- > 0;) {
        if (!busy[i]->IsPlaying() && busy[i]->position == 0)  // has come to its end
            busy[i]->Release();
        else if (busy[i]->range > 0)
            busy[i]->Refresh();
    }
    if (!SoundDevice::HasReturned()) return;
    for (Source* source : busy) {
        // The time that ran during the silence goes into position, so Begin starts where the sound
        // would be by now. Paused sources get a voice at their next Play.
        source->position = source->Position();
        source->since    = Time::Real();
        if (source->running) source->TakeVoice();
    }
}
static const bool hasTurn = (AtStage(Stage::Show, Source::Turn), true);

void Source::SetVolume(float newVolume) {
    volume = newVolume;
    Refresh();
}

void Source::SetPitch(float newPitch) {
    // The time so far is booked at the old pitch: 4 s at pitch 1 and 3 s at pitch 2 make 10, not
    // 14. The floor of 0.01 keeps the clock moving, so sounds still end.
    position = Position();
    since    = Time::Real();
    pitch    = std::max(newPitch, 0.01f);
    Refresh();
}

void Source::Refresh() {
    if (!voice) return;
    const Object* listener = range > 0 ? Listener() : nullptr;
    const Vec3    side     = listener ? listener->ToLocal(Owner()->Position()).Normalized() : Vec3();
    // OpenAL gives the direction only: its rolloff is 0, and Loudness sets the gain by distance.
    // Without a listener the source sits at the centre; z changes sign because OpenAL looks along
    // negative z.
    alSourcei(voice, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(voice, AL_ROLLOFF_FACTOR, 0);
    alSource3f(voice, AL_POSITION, side.x, side.y, -side.z);
    alSourcef(voice, AL_GAIN, std::max(Loudness(), 0.f));
    alSourcef(voice, AL_PITCH, pitch);
    alSourcei(voice, AL_LOOPING, loop);
}

}  // namespace engine
