#include "core/SceneComponent.h"
#include "engine/loop/Loop.h"

namespace bowling {

/// Ends the game from a scene of its own, so that everything else has ended before.
class Quit final : public SceneComponent {
    static constexpr float quitDelayTime = 0.2f;

    void Start() override { CallLater<&Quit::End>(quitDelayTime); }
    void End() { engine::Quit(); }
};
COMPONENT(Quit, Component)

}  // namespace bowling
