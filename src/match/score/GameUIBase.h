// Turns what happens in a match into work for its screens: top bar, pause button, pause popups, hints.
#pragma once

#include "core/AudioManager.h"

namespace bowling {

struct QuestionBoxInfo;
enum class eEffectSkillType;

/// Every phase of a match has one, and tells it what happens.
class GameUIBase : public SceneComponent {
public:
    void Play() { OnPlay(); }
    /// Once more does no harm.
    void Stop() { OnStop(); }
    void PlayIntro() { OnPlayIntro(); }
    /// The back key, or the game is put aside.
    virtual void OnPausePopup() {}

    void PlayRound();
    void RollBall();
    void ProcessedBall();
    void StopPlayer();
    void PlayExtraRound();
    void PlayItem(int itemId);
    void PlaySkill(eEffectSkillType eType);
    void PlayQuestionBox(const QuestionBoxInfo& info);
    void StopQuestionBox();
    void SetActivePauseBtn(bool bActive);
    /// The hint for the throw, while the player is new to it.
    void PlayPlayingTutorial();

protected:
    virtual void OnPlay() {}
    virtual void OnStop() {}
    virtual void OnPlayIntro() {}

    /// Shows the top bar with the pause button, and says what that and leaving do.
    void Show(const Action<>& pause, const Action<>& leaveFromPause, const Action<>& leave);
    void Hide();

private:
    void Step() override;

    AudioManager::Clip sizeUpAudioClip, rewindAudioClip;
    FIELDS(sizeUpAudioClip, rewindAudioClip)
};

/// Of matches against somebody: first the pause popup, then the warning.
class GameUI : public GameUIBase {
public:
    void OnPausePopup() override { OnClickPause(); }

protected:
    virtual void OnClickLeaveGameWarningPopup();

private:
    void    OnPlay() override;
    void    OnStop() override;
    void    OnClickPause();
    void    OnClickLeaveGamePausePopup();
    Routine UpdateRivalTurn();
};

class TournamentUI final : public GameUI {
    void OnClickLeaveGameWarningPopup() override;
};

/// Of games alone: an intro, and the warning at once.
class SingleGameUI final : public GameUIBase {
public:
    void OnPausePopup() override;
    /// Do the frame's obstacles include one to jump over? Beginners get a hint.
    void CheckSingleHurdle(int nhurdleId);

private:
    void OnPlay() override;
    void OnStop() override;
    void OnPlayIntro() override;
    void OnClickLeaveGameWarningPopup();
};

}  // namespace bowling
