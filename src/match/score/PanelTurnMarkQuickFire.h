// Ready, and go: opens a quick-fire match.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTurnMarkQuickFire final : public UIPopupPanel {
public:
    void SetStep(bool bGo);
    /// Seconds that the mark to go takes; 0 without one.
    float GetGoAniLenth() const;

private:
    Ref<ClipPlayer> AniGo;
    Ref<Object>     goReady, goGo;
    FIELDS(OPTIONAL(AniGo), goReady, goGo)
};

}  // namespace bowling
