// What a fast ball leaves behind in the air.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Shows the trail that belongs to the ball's speed: the last one whose speed is reached.
class BowlingBallTrail final : public SceneComponent {
public:
    void ChangeTrail(int idx);

private:
    void Wake() override;
    void Step() override;

    std::vector<Ref<Object>> trails;
    std::vector<float>       speeds;  // ascending, one a trail
    int                      m_currentTrail = -1;

    FIELDS(trails, speeds)
};

}  // namespace bowling
