#include "engine/widgets/Label.h"
#include "simulation/BowlingGameSystem.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Comforts who has lost: "So close!" only if it was.
class PanelLose final : public UIPopupPanel {
    void OnIn(bool) override {
        const BowlingGameSystem& game    = *BowlingGameSystem::Instance();
        const bool               isClose = game.LastMyScore() * 5 >= game.LastRivalScore() * 4;
        banner->SetKey(isClose ? "YouLose" : "NextTime");
    }

    Ref<Label> banner;

    FIELDS(banner)
};
COMPONENT(PanelLose, UIPopupPanel)

}  // namespace bowling
