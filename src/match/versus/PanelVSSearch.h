// What fills the place of a rival who has not come yet.
#pragma once

#include "core/AudioManager.h"
#include "simulation/score/BowlingPlayer.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

/// Makes a sound as long as it is shown.
class PanelVSSearch : public SceneComponent {
public:
    virtual void Play();
    virtual void Stop() { SetActive(false); }

protected:
    void StopSound();
    void OnDisabled() override { StopSound(); }

private:
    AudioManager::Clip audioClip;
    FIELDS(audioClip)
};

/// Somebody from anywhere: faces and flags of the whole world fly past.
class PanelVSWorldMap final : public PanelVSSearch {
public:
    void Play() override;
    void Stop() override;

private:
    void NextFace();  // called by the clip that moves them

    std::string              outAnimation;
    Ref<Sprite>              face, flag;
    std::vector<std::string> faces, flags;
    std::optional<Vec3>      m_place;  // its out-clip may move it away

    FIELDS(outAnimation, face, flag, faces, flags)
    OPERATIONS(NextFace)
};

/// A friend who was asked: how long he may still think. Who was asked sees no time.
class PanelVSWaitingResponse final : public PanelVSSearch {
public:
    void Play() override;
    void Stop() override;

private:
    void Step() override;
    void OnAppPaused(bool paused) override;
    void ShowTime(float seconds);
    void OnPicture(bool success, std::shared_ptr<Texture> texture);

    Ref<Picture> texProfile;
    Ref<Label>   labelName, labelTime;
    bool         m_bUpdate = false;

    FIELDS(texProfile, labelName, labelTime)
};

}  // namespace bowling
