/*
 * Plays or stops a list of particle systems together, or restarts one of them per call in
 * rotation. A second component fires its own list a set time after a click on its widget. Empty
 * references in either list are skipped.
 */
#include "ui/MultiParticlSystem.h"

#include "engine/draw/Particles.h"
#include "engine/widgets/Widget.h"

namespace bowling {

COMPONENT(MultiParticlSystem, Component)

static void Restart(Particles& particles) {
    particles.Clear();
    particles.Play();
}

void MultiParticlSystem::Play() {
    for (const Ref<Particles>& one : particle) {
        if (!one) continue;
        one->SetActive(true);
        Restart(*one.Get());
    }
}

void MultiParticlSystem::Stop() {
    for (const Ref<Particles>& one : particle) {
        if (!one) continue;
        one->SetActive(false);
        one->Stop();
    }
}

void MultiParticlSystem::TurnPlay(float) {
    if (particle.empty()) return;
    // Wrapped before use, so an index past the end is fine: with 3 systems a Count of 3 becomes 0,
    // and 1 is kept for the next call. An empty reference still uses up its turn.
    Count = static_cast<int>(static_cast<size_t>(Count) % particle.size());
    if (const Ref<Particles>& one = particle[static_cast<size_t>(Count++)]) Restart(*one.Get());
}

/// Fires particles a moment after its button was pressed.
class UIButtonParticle final : public SceneComponent {
    void Start() override {
        if (Widget* button = Owner()->Get<Widget>()) button->click += Bind<&UIButtonParticle::OnClick>(this);
    }
    void OnClick() {
        // Another click during the delay starts the wait anew.
        Cancel<&UIButtonParticle::Play>();
        CallLater<&UIButtonParticle::Play>(delayTime);
    }
    void Play() {
        for (const Ref<Particles>& one : particles)
            if (one) one->Play();
    }

    std::vector<Ref<Particles>> particles;
    float                       delayTime = 0;
    FIELDS(particles, delayTime)
};
COMPONENT(UIButtonParticle, Component)

}  // namespace bowling
