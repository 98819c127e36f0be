// The lobby.
#pragma once

#include "core/CommonDefine.h"
#include "core/PhaseBase.h"

namespace bowling {

/// Its rooms open when no popup is in the way.
class PhaseMainmenu final : public PhaseBase {
public:
    enum class State {
        None = -1,
        Menu,
        StageSelect,
        Minigame,
        WeeklyChallenge,
        TournamentStageSelect,
        StageSelect_TrickShot,
        ChallengeMenu,
        ChallengeSagaMap,
        StatgeSelect_QuickFire
    };
    static void SetState(State state) { s_nextState = state; }

private:
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase phase) override;

    inline static State s_nextState = State::None;
};

}  // namespace bowling
