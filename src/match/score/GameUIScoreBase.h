// Shows what a throw was worth, the compact score board, and whose turn comes next.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class BowlingPlayer;

/// The companion of GameUIBase. It computes no score: that is the boards' business.
class GameUIScoreBase : public SceneComponent {
public:
    void         Play();
    void         Stop();
    void         PlayRound();
    void         PlayStrikeUpdatePlayer() { UpdateTurn(); }
    void         RollBall();
    void         ProcessedBall() {}
    void         EndRound() { OnEndRound(); }
    virtual void PlayExtraRound() {}

    /// The banner of a throw that has ended since the last call; with `bUpdateScore3Line` the compact board too.
    void UpdateRound(bool bUpdateScore3Line);
    /// A frame was taken back: what is shown for it may come again.
    void UpdateNow() { m_isTurnNew = m_isThrowNew = true; }

protected:
    virtual void OnUpdatePlayer() {}  ///< another throw begins
    virtual void OnStop() {}
    virtual void OnEndRound() {}
    virtual void OnPlayRound() {}
    virtual void OnRollBall() {}

    bool m_hasCheered = false;  // this throw's banner was there as the last pin fell

private:
    void    UpdateTurn();
    void    UpdateScore(bool bUpdateScore3Line);
    Routine CheerForLastPin();
    void    Listen(bool isOn);
    void    OnThrowBegun() { m_isTurnNew = true; }
    void    OnThrowRecorded() { StopAll(), m_isThrowNew = true; }

    bool m_isTurnNew = false, m_isThrowNew = false;  // not shown yet
};

/// Against somebody: whose turn it is, in which frame.
class GameUIScore : public GameUIScoreBase {
protected:
    void OnUpdatePlayer() override;
    void OnStop() override;
    void OnPlayRound() override { UpdateRound(true); }
    void OnRollBall() override;

    static void AnnounceFrame(BowlingPlayer& player);
};

/// Ties are broken by single throws, with a board of their own.
class TournamentUIScore final : public GameUIScore {
public:
    void PlayExtraRound() override;

private:
    void OnUpdatePlayer() override;
    void OnStop() override;
    void OnRollBall() override;
};

/// Alone: a mark with goal and score opens each frame.
class SingleGameUIScore final : public GameUIScoreBase {
    void OnUpdatePlayer() override;
    void OnStop() override;
    void OnEndRound() override { UpdateRound(true); }
    void OnRollBall() override { OnStop(); }
};

}  // namespace bowling
