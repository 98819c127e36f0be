// An obstacle that does something to the ball that enters it.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"

namespace bowling {

class NewHurdleBase : public SceneComponent {
public:
    CommonDefine::eNewHurdleEffectType EffectType = CommonDefine::eNewHurdleEffectType::None;

    /// How strong and how long; 0 for what its row does not say.
    float GetEffectValue(int index) const { return At(m_values, index); }
    float GetEffectTime(int index) const { return At(m_times, index); }
    /// Its place on the stage; below 1 it has none.
    int GetHurdleInfoPosID() const { return m_PosID; }

    void SetVisibleModel(bool visible) { (void)visible; }
    void SetVisibleEffect(bool visible, int index) { (void)visible, (void)index; }
    void PlayAnimation() {}
    void CollisonAudioPlay(int index, bool bgm_off) { (void)index, (void)bgm_off; }
    void CollisonAudioPlayAll(bool bgm_off) { (void)bgm_off; }

private:
    static float At(const std::vector<float>& list, int index) {
        return index >= 0 && index < static_cast<int>(list.size()) ? list[static_cast<size_t>(index)] : 0;
    }

    std::vector<float> m_values, m_times;
    int                m_PosID = 0;

    FIELDS(EffectType, m_values, m_times, m_PosID)
};

}  // namespace bowling
