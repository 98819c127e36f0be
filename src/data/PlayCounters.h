// What the player did, counted at three lifetimes: since the sign-in, on this device, and for the introductions.
#pragma once

#include "data/Shown.h"

#include <cstdint>

namespace bowling {

/// Tells tutorials, adverts and offers when it is their turn.
class PlayCounters {
public:
    // ---- since the sign-in
    int GamePlayCount = 0, ChallengeModePlayCount = 0, GameWinCount = 0;
    int InterstitialsAdCount = 0, ChallengeModeInterstitialsAdCount = 0;

    // ---- on this device, kept from one run to the next
    int  ConnectCount     = 0;      ///< sign-ins
    bool IsNewInstaller   = false;  ///< began with a new account and has not left it since
    int  AllGamePlayCount = 0, AllChallengePlayCount = 0;
    int  SingleJumpHurdleCount = 0;
    int  DailyUrgentMessageDay = 0;     ///< day of the month
    bool IsDailyUrgentMessage  = true;  ///< cleared by the first sign-in of a day
    int  TutorialPlayCount = 0, SingleTutorialPlayCount = 0, BowlingRushPlayCount = 0;
    int  PurchaseCount = 0, SubscribePopupCount = 0;

    // ---- introductions, as the game server knows them
    int  BeginnerTutorialCount  = 0;  ///< games on the beginners' stage
    int  ChallengeTutorialCount = 0;  ///< and on the first one of the challenges
    bool IsTutorialWin          = false;
    bool ClearBeginnerTutorial  = false;  ///< stays set while that player plays
    bool IsBeginner() const { return IsNewInstaller && !ClearBeginnerTutorial; }

    void SetTutorialCount(int nTutorialA, int nTutorialB, bool bIsMathingPlayWin);
    void CheckBeginnerStageTutorial();
    /// Somebody else plays: he knows nothing yet.
    void ForgetIntroductions() {
        BeginnerTutorialCount = ChallengeTutorialCount = 0;
        IsTutorialWin = ClearBeginnerTutorial = false;
    }
    void OnTutorialWin() { IsTutorialWin = true; }

    /// At begin and end of each game.
    void PlayGame();
    void EndGame();

    void SetOldInstaller();
    void AddInterstitialsAd() { ++InterstitialsAdCount; }
    void AddChallengeModeInterstitialsAd() { ++ChallengeModeInterstitialsAdCount; }
    void PlayTutorial();
    void PlaySingleTutorial();
    void PlayBowlingRushTutorial();
    void AddPurchaseCount();
    void AddSubscribePopupCount();
    void OnSingleJumpHurdleCount();

    void UpdatePurchaseDate();
    /// In the form that preferences keep; ten days ago if nobody ever bought.
    int64_t GetPurchaseDate();

protected:
    PlayCounters();
    void StartRun();
    /// At each web sign-in. Whoever has bought before counts with one purchase at least.
    void CountSignIn(bool isNewUser, bool hasPurchased);
};

}  // namespace bowling
