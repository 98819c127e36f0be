// Sounds and the sources that play them. Time goes by the real clock, with or without a device.
#pragma once

#include "engine/objects/Component.h"

namespace engine {

namespace SoundDevice {
/// Without it everything plays silently, by the clock.
void Open();
void Close();
}  // namespace SoundDevice

/// A clip, WAV or Ogg Vorbis. Fields of type std::shared_ptr<Sound> are set by path. What is heard often may have several
/// takes, `knock.ogg`, `knock.2.ogg` and so on: they take turns.
struct Sound {
    std::string      name;
    mutable float    length = -1;  ///< in seconds; not known before somebody asks, since opening hundreds of files takes time
    std::string      file;
    mutable unsigned buffer = 0;  ///< the device's copy, made when it is first heard
    mutable int      device = 0;  ///< which of the devices opened so far has it

    std::vector<std::shared_ptr<Sound>> takes;  ///< the other ones
    size_t                              turn = 0;

    static std::shared_ptr<Sound> Load(std::string_view path);
    float                         Length() const;
};

/// Plays one clip at a time. Everything can be changed while it plays. The time scale does not touch it.
class Source final : public Component {
public:
    std::shared_ptr<Sound> clip;
    bool                   loop     = false;
    bool                   autoPlay = false;  ///< whenever it is switched on
    /// How far from the alley's camera it has its full volume; beyond it fades, and comes from its object's side. 0: it is
    /// heard everywhere alike.
    float range = 0;

    float Volume() const { return volume; }
    void  SetVolume(float newVolume);
    float Pitch() const { return pitch; }
    void  SetPitch(float newPitch);

    /// Goes on after a pause, else from the beginning.
    void Play();
    void Pause();
    void Stop();
    /// False when it is paused or has come to its end.
    bool IsPlaying() const;
    /// What is left of the volume at the camera.
    float Loudness() const;

    /// The device's part: positions, sounds that have ended, devices that come and go.
    static void Turn();

    /// Called by the device when it has read the clip.
    void Begin(const Sound& ready);

private:
    friend void SoundDevice::Close();
    void        OnEnabled() override;
    void        OnDisabled() override { Stop(); }
    float       Position() const;  // in the clip, in seconds
    void        Refresh();         // tells the device
    void        TakeVoice();       // plays on it from the present position
    void        Release();         // leaves it to others

    float                  volume = 1, pitch = 1;
    mutable bool           running  = false;  // until somebody sees that it has ended
    mutable float          position = 0;      // at the moment `since`
    double                 since    = 0;      // real time
    unsigned               voice    = 0;      // of the device
    std::shared_ptr<Sound> heard, take;       // the clip, and what the device plays of it

    FIELDS(clip, loop, autoPlay, range, volume, pitch)
};

namespace SoundDevice {

/// What was started since the last look: lets a script check a throw by its sounds.
struct Started {
    double      time = 0;
    std::string clip;
    float       volume = 1, pitch = 1;
};
std::vector<Started> TakeLog();

}  // namespace SoundDevice
}  // namespace engine
