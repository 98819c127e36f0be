/*
 * Runs a single obstacle that acts on the ball: its clip, its model with the colliders, a delayed
 * effect and its sounds. SetData fills it from a table row and registers it with HurdleManager,
 * which must come before the effect values and the chosen clip are of use. During a throw the
 * model may be hidden, the clip played and each collision sound heard once; InitHurdle then takes
 * all of that back. The flag m_isPlayBGM says whether this obstacle hums, and StopBGM asks the
 * other obstacles before it silences a shared sound.
 */
#include "modes/obstacles/NewHurdleBase.h"

#include "core/AudioManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "modes/obstacles/HurdleManager.h"

namespace bowling {

COMPONENT(NewHurdleBase, Component)

void NewHurdleBase::Wake() {
    // Takes only colliders on this very object, not those of its children; SetVisibleModel
    // switches them together with the model.
    for (Component* component : Owner()->Components())
        if (auto* collider = dynamic_cast<Collider*>(component)) m_TriggerCollider.push_back(collider);
    // One flag for each sound: CollisonAudioPlay checks its index against the sounds alone and
    // then uses it for both lists.
    m_isCollisionAudio.assign(m_CollisonAudio.size(), false);
}

void NewHurdleBase::SetData(int posID, const std::shared_ptr<NewHurdleInfo>& info) {
    if (!info) return;
    m_PosID      = posID;
    m_HurdleInfo = info;
    EffectType   = static_cast<CommonDefine::eNewHurdleEffectType>(info->EffectType);
    if (m_Animation) {
        ClipState* state       = m_Animation->At(info->AniIndex);
        // An index without a clip leaves the name empty, and PlayAnimation then does nothing.
        m_SelectAnimationState = state ? state->name : "";
        m_Animation->autoPlay  = info->AniLoop != 0;
        if (info->AniLoop == 0) {
            // A clip that does not loop goes back to its own wrap mode and rests until
            // PlayAnimation is called.
            if (state) state->wrap = state->clip->wrap;
            m_Animation->Stop();
        } else if (state) {
            state->wrap = WrapMode::Loop;
            m_Animation->Play(m_SelectAnimationState);
            // Only looping clips are registered, as only they run by themselves and need to be
            // kept in step.
            HurdleManager::Instance()->AddHurdleLoopAnimation(m_Animation, m_SelectAnimationState);
        }
    }
    PlayBGM();
    if (m_RootTrans) m_RootTrans->SetLocalScale(Vec3(1, 1, 1) * info->ObjScale);
    HurdleManager::Instance()->AddNewHurdleBase(posID, this);
}

static float At(const std::array<float, 3>& values, int index) {
    // The index is tested before the cast, which would turn -1 into a huge number.
    return index >= 0 && index < 3 ? values[static_cast<size_t>(index)] : 0;
}
float NewHurdleBase::GetEffectValue(int index) const { return m_HurdleInfo ? At(m_HurdleInfo->EffectValue, index) : 0; }
float NewHurdleBase::GetEffectTime(int index) const { return m_HurdleInfo ? At(m_HurdleInfo->EffectTime, index) : 0; }

// ---- its look ------------------------------------------------------------------------------------------------------

void NewHurdleBase::SetVisibleModel(bool visible) {
    // Without a change nothing happens, so a hum that is running does not start over.
    if (!IsActive() || !m_ModelObject || m_ModelObject->IsSelfActive() == visible) return;
    for (const auto& collider : m_TriggerCollider)
        if (collider) collider->SetEnabled(visible);
    m_ModelObject->SetActive(visible);
    visible ? PlayBGM() : StopBGM();
}

void NewHurdleBase::SetVisibleEffect(bool visible, int effecttime_index) {
    if (m_EffectObject) Run(ShowEffect(visible, GetEffectTime(effecttime_index)));
}

Routine NewHurdleBase::ShowEffect(bool visible, float delay) {
    // With a delay of 0.2 s and an m_EffectPlayTime of 1.5 s the effect appears at 0.2 s and is
    // gone at 1.7 s.
    if (delay > 0) co_await Seconds(delay);
    m_EffectObject->SetActive(visible);
    if (!visible || m_EffectPlayTime <= 0) co_return;
    co_await Seconds(m_EffectPlayTime);
    m_EffectObject->SetActive(false);
}

void NewHurdleBase::PlayAnimation() {
    if (m_Animation && !m_SelectAnimationState.empty()) m_Animation->Play(m_SelectAnimationState);
}

void NewHurdleBase::StopAnimation(float ani_time) {
    const ClipState* state = m_Animation ? m_Animation->Find(m_SelectAnimationState) : nullptr;
    if (!state) return;
    // A negative time means the present pose. It is read before Stop so that stopping cannot
    // change it.
    const float time = ani_time < 0 ? state->time : ani_time;
    m_Animation->Stop();
    m_Animation->Sample(m_SelectAnimationState, time);
}

void NewHurdleBase::InitHurdle() {
    if (const ClipState* state = m_Animation ? m_Animation->Find(m_SelectAnimationState) : nullptr) {
        // A clip that ends goes back to its first pose. A loop that is still running is left
        // alone, since a restart would break its step with the shared start time in HurdleManager.
        if (state->wrap != WrapMode::Loop)
            StopAnimation(0);
        else if (!m_Animation->IsPlaying())
            PlayAnimation();
    }
    SetVisibleModel(true);
    StopAll();  // an effect that is still to show belongs to the throw before
    // The routine that would have hidden the effect has just been stopped, so it is hidden here.
    if (m_EffectObject) m_EffectObject->SetActive(false);
    InitAudio();
}

// ---- its sounds ----------------------------------------------------------------------------------------------------

void NewHurdleBase::OnDisabled() { StopBGM(); }

void NewHurdleBase::InitAudio() {
    m_isCollisionAudio.assign(m_CollisonAudio.size(), false);
    // SetVisibleModel does nothing if the model was never hidden, so a hum turned off by a
    // collision sound is brought back here.
    if (!m_isPlayBGM) PlayBGM();
}

void NewHurdleBase::PlayBGM() {
    m_isPlayBGM = true;
    if (!m_BgmAudio) return;
    // Stopped first, so that several obstacles with the same sound do not play it on top of each
    // other.
    AudioManager::Instance()->StopAudioClip(m_BgmAudio);
    AudioManager::Instance()->PlayAudioClip(m_BgmAudio, true, AudioType::Effect);
}
/// Others that hum alike go on: the sound is one for all of them.
void NewHurdleBase::StopBGM() {
    // Has to fall before IsHumming is asked, or this obstacle would count itself and the sound
    // would never stop.
    m_isPlayBGM = false;
    // OnDisabled can also run while the game is being torn down, when the audio manager may be
    // gone already.
    if (AudioManager::Existing() && !HurdleManager::Instance()->IsHumming(m_BgmAudio))
        AudioManager::Instance()->StopAudioClip(m_BgmAudio);
}

void NewHurdleBase::CollisonAudioPlay(int index, bool bgm_off) {
    const size_t i = static_cast<size_t>(index);
    if (index < 0 || i >= m_CollisonAudio.size() || !m_CollisonAudio[i] || m_isCollisionAudio[i]) return;
    // Counts as heard even if the sound is already playing for another obstacle and is not started
    // again.
    m_isCollisionAudio[i] = true;
    if (!AudioManager::Instance()->IsPlaying(m_CollisonAudio[i]))
        AudioManager::Instance()->PlayAudioClip(m_CollisonAudio[i], AudioType::Effect);
    if (bgm_off) StopBGM();
}
void NewHurdleBase::CollisonAudioPlayAll(bool bgm_off) {
    // Passes false so that the hum is stopped once, after the loop, and also when there are no
    // sounds at all.
    for (int i = 0; i < static_cast<int>(m_CollisonAudio.size()); ++i) CollisonAudioPlay(i, false);
    if (bgm_off) StopBGM();
}

}  // namespace bowling
