// The way into the weekly challenge, and how far a beginner is on it.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Opens and closes the map with the bar above it and the back button.
class WeeklyChallengeUI final : public SceneComponent, public SceneSingleton<WeeklyChallengeUI> {
public:
    inline static bool LockChallenge          = false;  ///< until the first match is won
    inline static bool OpenTutorialChallenge  = false;  ///< the lobby shows the way there
    inline static bool EndTutorialChallenge   = false;  ///< the game just played was the one for learning
    inline static bool TutorialChallengeClear = false;

    /// Another player, who may have the first steps before him.
    static void OnSignIn();
    /// Is the map on the screen?
    static bool IsOpen();
    static void OpenWeeklyChallenge();
    /// The same by the player's own hand: a beginner comes to the game for learning.
    static void ClickOpenWeeklyChallenge();
    /// The game for learning, which belongs to no week.
    static void OkTutorialChallenge();
    /// Is that the one being played? A beginner can also come to the map.
    static bool IsFirstSteps();
    /// Leaves the lobby for a game.
    static void Play(int nChallengeID, int nStageID, int nMissionID);
    /// Out of the challenges, to the menu.
    void BackBtnClick();

private:
    void        Wake() override { Register(this); }
    static bool IsLearning();
    void        Close();
};

}  // namespace bowling
