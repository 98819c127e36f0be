// The rack from above: which pins stood when the throw began.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Ten pins or a hundred: as many as the template has, in the order of the rack.
class PanelPinInfo final : public SceneComponent {
    void Step() override;

    std::vector<Ref<Object>> pinCovers;  // of pins that stand
    std::vector<bool>        m_lastPinState;
    FIELDS(pinCovers)
};

}  // namespace bowling
