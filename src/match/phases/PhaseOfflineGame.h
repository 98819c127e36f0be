// The game without a network: one player, one stage, a score to reach.
#pragma once

#include "core/CommonDefine.h"
#include "match/phases/PhaseMatch.h"

namespace bowling {

/// Sets everything up, and a moment later the game begins.
class PhaseOfflineGameReady final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase) override {}
    void PlayGame();
};

/// Decides by itself what otherwise the server decides.
class PhaseOfflineGame final : public PhaseMatch {
public:
    /// Loads the offline account and goes to a new game, from wherever the player is.
    static void StartOffline();

private:
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase phase) override;
    void OnFrame() override;
    void EndRound() override;
    void EndGame();
};

/// Was the goal reached?
class PhaseOfflineGameResult final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase phase) override;
};

}  // namespace bowling
