/*
 * Plays a burst of particles and a sound wherever a finger comes down on the credits.
 */
#include "startup/settings/PanelCredits.h"

#include "core/AudioManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Particles.h"
#include "engine/input/Input.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PanelCredits, UIPopupPanel)

void PanelCredits::OnUpdate() {
    for (const Touch& touch : Input::Touches()) {
        // Only the start of a touch counts, so a finger held or dragged sets off one burst.
        if (touch.phase != Touch::Phase::Began) continue;
        const Vec3 point = Prefabs().UICamera()->ToWorld(touch.position, 0);
        // The depth is kept; only x and y follow the finger.
        touchParticle->Owner()->SetPosition({point.x, point.y, touchParticle->Owner()->Position().z});
        touchParticle->Play();
        AudioManager::Instance()->PlayAudioClip(touchAudioClip, AudioType::Effect);
    }
}

}  // namespace bowling
