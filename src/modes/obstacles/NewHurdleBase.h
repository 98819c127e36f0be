// An obstacle that does something to the ball that enters it.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Modes.h"

namespace engine {
struct Sound;
}

namespace bowling {

struct NewHurdleInfo;

class NewHurdleBase : public SceneComponent {
public:
    CommonDefine::eNewHurdleEffectType EffectType = CommonDefine::eNewHurdleEffectType::None;

    /// Its place on the lane, and what it does there.
    void                                  SetData(int posID, const std::shared_ptr<NewHurdleInfo>& info);
    const std::shared_ptr<NewHurdleInfo>& GetHurdleInfo() const { return m_HurdleInfo; }
    int                                   GetHurdleInfoPosID() const { return m_PosID; }
    /// How strong and how long; 0 for what its row does not say.
    float GetEffectValue(int index) const;
    float GetEffectTime(int index) const;

    /// Hidden it is gone for the ball as well.
    void SetVisibleModel(bool visible);
    /// After the effect time of that index.
    void SetVisibleEffect(bool visible, int effecttime_index);
    void PlayAnimation();
    void StopAnimation(float ani_time);
    /// Ready for another throw.
    void InitHurdle();

    void InitAudio();
    void PlayBGM();
    void StopBGM();
    bool IsHumming(const std::shared_ptr<Sound>& bgm) const { return m_isPlayBGM && m_BgmAudio == bgm; }
    /// Once a throw.
    void CollisonAudioPlay(int index, bool bgm_off);
    void CollisonAudioPlayAll(bool bgm_off);

    Object* Model() const { return m_ModelObject; }

private:
    void    Wake() override;
    void    OnDisabled() override;
    Routine ShowEffect(bool visible, float delay);

    Ref<Object>                         m_RootTrans;
    Ref<ClipPlayer>                     m_Animation;
    Ref<Object>                         m_ModelObject, m_EffectObject;
    float                               m_EffectPlayTime = 0;  // how long it shows; 0: it stays
    std::vector<std::shared_ptr<Sound>> m_CollisonAudio;
    std::shared_ptr<Sound>              m_BgmAudio;
    std::vector<bool>                   m_isCollisionAudio;  // heard in this throw
    bool                                m_isPlayBGM = false;
    int                                 m_PosID     = 0;
    std::shared_ptr<NewHurdleInfo>      m_HurdleInfo;
    std::string                         m_SelectAnimationState;
    std::vector<Ref<Collider>>          m_TriggerCollider;

    FIELDS(EffectType, OPTIONAL(m_RootTrans), OPTIONAL(m_Animation), OPTIONAL(m_ModelObject), OPTIONAL(m_EffectObject),
           m_EffectPlayTime, m_CollisonAudio, m_BgmAudio)
};

}  // namespace bowling
