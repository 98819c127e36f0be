/*
 * Puts the bonus box on the lane and hands its bonus to QuestionBoxManager when the ball touches
 * it. Play stores the bonus and shows the box; the trigger uses it and hides the box until the
 * next Play.
 */
#include "modes/obstacles/BowlingQuestionBox.h"

#include "core/AudioManager.h"
#include "core/define/Lane.h"
#include "engine/draw/Particles.h"
#include "engine/physics/Collider.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "simulation/BowlingDefine.h"

namespace bowling {

COMPONENT(BowlingQuestionBox, Component)

/// The burst goes on when the box is gone.
void BowlingQuestionBox::Wake() {
    if (boxPriticle) boxPriticle->Owner()->SetParent(Owner()->Parent());
}

void BowlingQuestionBox::Play(const std::shared_ptr<QuestionBoxInfo>& info) {
    m_questionBoxInfo    = info;
    const HurdleSet* set = HurdleSetManager::Instance()->GetQuestionBoxHurdleSet();
    // A hurdle set may place the box itself; without one the default position is used.
    SetPosition(set ? set->GetQuestionBoxPosition() : BowlingDefine::default_questionbox_position);
    if (boxPriticle) boxPriticle->Stop();
    SetActive(true);
}

void BowlingQuestionBox::OnTriggerEnter(Collider& other) {
    if (other.Tag() != CommonDefine::tag_ball || !m_questionBoxInfo) return;
    AudioManager::Instance()->PlayAudioClip(playItemAudioClip, AudioType::Effect);
    QuestionBoxManager::Instance()->PlayQuestionBoxItem(m_questionBoxInfo);
    if (boxPriticle) {
        // The burst no longer hangs under the box, so it has to be moved there before playing.
        boxPriticle->Owner()->SetPosition(_position());
        boxPriticle->Play();
    }
    SetActive(false);
}

}  // namespace bowling
