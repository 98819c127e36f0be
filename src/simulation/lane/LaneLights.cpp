/*
 * Compares the cleared state of the lane at each step with that of the step before. Step gives
 * every gutter the same glow and acts further only on the change to cleared, when it plays
 * confetti and may run SlowDown. SlowDown and OnDisabled both end the slow pace through Hasten.
 */
#include "core/SceneComponent.h"
#include "engine/draw/Model.h"
#include "engine/draw/Particles.h"
#include "engine/loop/Time.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

/// The gutters glow in the colour of the player whose turn it is. When the last pin falls the lane celebrates, and for a
/// strike time holds its breath.
class LaneLights final : public SceneComponent {
    using Glow                      = std::shared_ptr<Material>;
    static constexpr float SlowTime = 0.35f, SlowFor = 0.4f;

    void Step() override {
        const bool isCleared = IsCleared();
        const bool isMine    = BowlingPlayerManager::Instance()->CurrentPlayer()->IsMine();
        for (const Ref<Model>& gutter : gutterObjects) gutter->material = isCleared ? strike : isMine ? mine : rival;
        // The exchange stores the new state before the early return, so the celebration starts
        // once for each clearing and not again at each step while the lane stays empty.
        if (std::exchange(m_isCleared, isCleared) == isCleared || !isCleared) return;
        if (confetti) confetti->Play();
        const auto& stood = BowlingGameSystem::Instance()->PinStates();
        if (std::find(stood.begin(), stood.end(), false) == stood.end()) Run(SlowDown());
    }
    void OnDisabled() override { Hasten(); }

    static bool IsCleared() {
        const auto ball = Prefabs().bowlingBall();
        const auto pins = Prefabs().bowlingPins();
        return ball && pins && ball->IsCollisionPin() && pins->CurrentNoFallCount() == 0;
    }

    Routine SlowDown() {
        const float end = Time::Real() + SlowFor;
        if (Time::Scale() == 1) Time::SetScale(SlowTime);
        // The wait counts real time, as game time itself is slowed. A scale of 0 is waited out
        // too: Hasten would leave it alone, and a pause that put 0.35 back afterwards would leave
        // the game slow.
        co_await Until([&] { return Time::Real() >= end && Time::Scale() != 0; });
        Hasten();
    }
    /// Whoever has set another pace meanwhile keeps it.
    static void Hasten() {
        if (Time::Scale() == SlowTime) Time::SetScale(1);
    }

    std::vector<Ref<Model>> gutterObjects;
    Ref<Particles>          confetti;
    Glow                    mine, rival, strike;
    bool                    m_isCleared = false;

    FIELDS(gutterObjects, OPTIONAL(confetti), mine, rival, strike)
};
COMPONENT(LaneLights, Component)

}  // namespace bowling
