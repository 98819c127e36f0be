#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Shows beginners where their first match begins.
class PanelMainMenuTutorial final : public SceneComponent {
public:
    void Play();
    void Stop() { SetActive(false); }
};

}  // namespace bowling
