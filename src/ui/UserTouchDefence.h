// A blocker above everything: swallows all touches while a screen waits for an answer.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Widget;
}

namespace bowling {

class UserTouchDefence final : public SceneComponent {
public:
    void Init();
    void SetCollider(bool bSW);
    void SetBlackBack(bool bSW);
    void SetDefaultColor();
    /// The lighter background behind a video, an offer wall or a sign-in that is being prepared.
    void SetRewardCenterVideo();

private:
    Ref<Object> m_goCollider, m_goBlackBack;
    Ref<Widget> Back;
    Color       m_ColorDefault{0, 0, 0, 1}, m_ColorRewardCenterVideo{0, 0, 0, 180 / 255.f};

    FIELDS(m_goCollider, m_goBlackBack, Back, m_ColorDefault, m_ColorRewardCenterVideo)
};

}  // namespace bowling
