// The bonus box on the lane.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Particles;
struct Sound;
}  // namespace engine

namespace bowling {

struct QuestionBoxInfo;

class BowlingQuestionBox final : public SceneComponent {
public:
    void Play(const std::shared_ptr<QuestionBoxInfo>& info);
    // Hides the box without sound, burst or bonus.
    void Stop() { SetActive(false); }

    std::shared_ptr<Sound> chipAudioClip, ticketAudioClip, ingameItemAudioClip, tiltReverseAudioClip, playItemAudioClip;

private:
    void Wake() override;
    void OnTriggerEnter(Collider& other) override;

    // May be left unset, so it is checked before each use.
    Ref<Particles>                   boxPriticle;
    // Null until the first Play, and until then a touch by the ball does nothing.
    std::shared_ptr<QuestionBoxInfo> m_questionBoxInfo;

    FIELDS(chipAudioClip, ticketAudioClip, ingameItemAudioClip, tiltReverseAudioClip, playItemAudioClip, OPTIONAL(boxPriticle))
};

}  // namespace bowling
