// What obstacles throw at the screen: ink, ketchup, pizza.
#pragma once

#include "core/AudioManager.h"
#include "core/define/Modes.h"

namespace bowling {

/// One at a time. Each object of the template has its clips `In` and `Out`.
class PanelSkillEffect final : public SceneComponent {
public:
    /// Without a duration it stays until it is stopped. Obstacles that leave the screen alone do nothing.
    void PlayEffect(CommonDefine::eNewHurdleEffectType type, float duration);
    void StopEffect();

private:
    Routine LeaveAfter(float duration);

    Ref<ClipPlayer>    m_AnimInkSkill, m_AnimKetchupSkill, m_AnimPizzaSkill;
    AudioManager::Clip m_InkAudio, m_KetchupAudio, m_PizzaAudio;
    Ref<ClipPlayer>    m_shown;

    FIELDS(m_AnimInkSkill, m_AnimKetchupSkill, m_AnimPizzaSkill, m_InkAudio, m_KetchupAudio, m_PizzaAudio)
};

}  // namespace bowling
