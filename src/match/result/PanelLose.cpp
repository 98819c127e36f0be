#include "engine/widgets/Label.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Comforts who has lost: "So close!" only if it was, and not to somebody who has left.
class PanelLose final : public UIPopupPanel {
    void OnIn(bool) override {
        const BowlingGameSystem& game    = *BowlingGameSystem::Instance();
        const bool               isClose = game.LastMyScore() * 5 >= game.LastRivalScore() * 4;
        banner->SetKey(isClose && game.IsLastAllPlayed() && HasPlayedAllFrames() ? "YouLose" : "NextTime");
    }

    /// A match of a cup counts as played out in any case.
    static bool HasPlayedAllFrames() {
        const BowlingPlayer* me = BowlingPlayerManager::Instance()->GetPlayerInfo(true);
        return me && me->ScoreBoard().CurrentFrame() == me->ScoreBoard().MaxFrame();
    }

    Ref<Label> banner;

    FIELDS(banner)
};
COMPONENT(PanelLose, UIPopupPanel)

}  // namespace bowling
