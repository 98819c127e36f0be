// Several particle systems as one.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Particles;
}

namespace bowling {

class MultiParticlSystem final : public SceneComponent {
public:
    void Play();
    void Stop();
    /// Only the one whose turn it is, from its beginning.
    void TurnPlay(float speed = 1);

private:
    std::vector<Ref<Particles>> particle;
    int                         Count = 0;

    FIELDS(particle, Count)
    OPERATIONS(Play, Stop)
};

}  // namespace bowling
