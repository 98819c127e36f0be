// The course of every match, throw by throw.
#pragma once

#include "core/AudioManager.h"
#include "core/PhaseBase.h"

namespace bowling {

class BowlingPlayer;
class GameUIBase;
class GameUIScoreBase;

/// Hands the ball to the player whose turn it is, waits for ball and pins, and ends the throw. The phases of the modes
/// derive from it and say what a finished throw means: the server decides, or the phase itself.
class PhaseMatch : public PhaseBase {
public:
    /// The server, or the phase in its place, has decided who throws next.
    void OnNotifyNextPlayer(int nTargetPID);

protected:
    void OnInit() override {}
    /// At the end of a phase's own OnEnter and the beginning of its OnLeave.
    void BeginMatch();
    void LeaveMatch();

    void PlayRound(bool isResetFrame);
    /// Gives the turn to whoever comes next, or leaves it where it is.
    void PassTurn(bool isNextPlayer, bool isResetFrame);

    // ---- a frame and its throws, for whoever plays them otherwise
    virtual void OpenFrame();
    virtual void AnnounceFrame();  ///< the score boards show what has happened
    virtual void AnnounceThrow();  ///< the player gets the ball
    virtual void CountThrow(int pinFallCount, bool isGutter);

    /// A new frame stands, and nobody has the ball yet.
    virtual void OnFrame() {}
    /// The player is about to get the ball, after the camera has shown the frame.
    virtual void OnTurn() {}
    /// A throw is over and the pins lie still.
    virtual void EndRound() = 0;

    /// The part of EndRound that is common to all: counts the pins and takes the ball away. True for a gutter ball.
    bool StopThrow();
    /// The throw is decided, by whomever: it goes on the board, and whatever was still to end has ended.
    void RecordThrow(int pinFallCount, const std::vector<bool>& pinStates, bool isGutter);

    void OnAppPaused(bool paused) override;

    Ref<GameUIBase>      gameUI;
    Ref<GameUIScoreBase> gameUIScore;
    AudioManager::Clip   bgmAudioClip;
    Ref<Object>          m_ObjLoading;

    Ref<BowlingPlayer> m_currentPlayer;
    bool               m_isAllPlayed = false, m_isPlayItem = false;
    int                m_nPlayItemid = 0;
    bool               m_bIsTutorial = false;  // the obstacles stand where a beginner can learn from them

private:
    void Step() override;
    void PlayIntro(bool isResetFrame);
    void NextRoundProcess();
    void OnBallRolls();
    void OnBallEnded();
    void UpdateQuestionBox();
    void NextPlayer();
    void ResumeMusic();

    std::vector<bool> m_nextPinStates;  // what stands for the next throw of the frame
    bool              m_isRounding               = false;
    double            m_endRoundTime             = 0;  // in game time; 0 for none
    int               m_currentQuestionItemCount = 0;

    FIELDS(gameUI, OPTIONAL(gameUIScore), bgmAudioClip, OPTIONAL(m_ObjLoading))
};

}  // namespace bowling
