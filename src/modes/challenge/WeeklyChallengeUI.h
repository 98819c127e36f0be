// How far a beginner is on the way into the weekly challenge.
#pragma once

namespace bowling::WeeklyChallengeUI {

inline bool LockChallenge          = false;  ///< until the first match is won
inline bool OpenTutorialChallenge  = false;  ///< the lobby shows the way there
inline bool EndTutorialChallenge   = false;  ///< the game just played was the one for learning
inline bool TutorialChallengeClear = false;

/// Is the map on the screen?
bool IsOpen();
void OpenWeeklyChallenge();
/// The same by the player's own hand.
void ClickOpenWeeklyChallenge();

}  // namespace bowling::WeeklyChallengeUI
