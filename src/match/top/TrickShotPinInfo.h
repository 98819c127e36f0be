// How many of the ten pins of a trick shot have fallen.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
}

namespace bowling {

class TrickShotPinInfo final : public SceneComponent {
    void OnEnabled() override { m_Score = -1; }
    void Step() override;

    Ref<Label>      m_LabelPoint;
    Ref<ClipPlayer> m_Animation;
    int             m_Score = -1;
    FIELDS(m_LabelPoint, OPTIONAL(m_Animation))
};

}  // namespace bowling
