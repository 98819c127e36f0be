// One pin: whether it has fallen, and how it looks.
#pragma once

#include "core/AudioManager.h"

#include <map>

namespace bowling {

class BowlingPin final : public SceneComponent {
public:
    /// Stands up on its spot, at rest.
    void Reset();
    /// Away until the next full rack; it keeps that it has fallen.
    void Stop();
    void SetPinPos(Vec3 pos) { SetPosition(pos); }

    bool IsFall() const { return m_isFall; }
    void SetFall(bool isFall) { m_isFall = isFall; }
    bool IsEnable() const { return _activeSelf(); }

    /// Shows the design as it looks on that position (1 is the head pin).
    void    SetPin(int pinId, int pinNumber);
    void    UnloadPinAsset();
    Object* CurrentPinAsset() const { return m_currentPinAsset; }

private:
    void Wake() override;
    void Step() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    Object* Load(const std::string& pinAssetId, int pinNumber);
    void    SetPhysic(Object& go);

    Ref<Object>        transformPinUp;  // on its long axis, above the foot
    Ref<Object>        pinAudioArea;    // hears other pins
    float              fallAngle = 15;
    AudioManager::Clip pinAudioClip;

    Vec3                               m_resetPosition;
    Quat                               m_resetRotation;
    std::map<std::string, Ref<Object>> m_dictPinAsset;
    Ref<Object>                        m_currentPinAsset;
    bool                               m_isFall = false, m_isInPinArea = true, m_isPlayPinPinAudio = false;

    FIELDS(OPTIONAL(transformPinUp), OPTIONAL(pinAudioArea), fallAngle, pinAudioClip)
};

}  // namespace bowling
