/*
 * Covers the screen with one effect at a time, together with its sound. PlayEffect picks the
 * clips, plays `In` and, given a duration, leaves the rest to LeaveAfter, which plays `Out` and
 * hides everything through StopEffect.
 */
#include "match/score/PanelSkillEffect.h"

#include "engine/clips/ClipPlayer.h"

namespace bowling {

COMPONENT(PanelSkillEffect, Component)

void PanelSkillEffect::PlayEffect(CommonDefine::eNewHurdleEffectType type, float duration) {
    using enum CommonDefine::eNewHurdleEffectType;
    // Ends a LeaveAfter still waiting from an earlier effect, which would otherwise cut the new
    // one short.
    StopEffect();
    const AudioManager::Clip* sound = nullptr;
    if (type == Octopus)
        m_shown = m_AnimInkSkill, sound = &m_InkAudio;
    else if (type == KetchuoCooker)
        m_shown = m_AnimKetchupSkill, sound = &m_KetchupAudio;
    else if (type == PizzaCooker)
        m_shown = m_AnimPizzaSkill, sound = &m_PizzaAudio;
    // For other types the panel stays hidden, as StopEffect left it.
    if (!sound) return;
    SetActive(true);
    m_shown->SetActive(true);
    m_shown->Play("In");
    AudioManager::Instance()->PlayAudioClip(*sound, AudioType::Effect);
    if (duration > 0) Run(LeaveAfter(duration));
}

Routine PanelSkillEffect::LeaveAfter(float duration) {
    co_await Seconds(duration);
    m_shown->Play("Out");
    co_await Until([this] { return !m_shown->IsPlaying(); });
    StopEffect();
}

void PanelSkillEffect::StopEffect() {
    StopAll();
    if (m_shown) m_shown->SetActive(false);
    m_shown = nullptr;
    SetActive(false);
}

}  // namespace bowling
