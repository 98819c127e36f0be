// The list of best scores and the awards that the machine's own games service keeps.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class GameCenterManager : public OVSingleton<GameCenterManager> {
public:
    bool IsSupported() const;
    bool IsLogin() const;
    /// At the start: signs in whoever did so the last time.
    void Init();
    /// He has signed out there, and means it: the next start leaves him alone.
    void OnGpgLogout();

    /// The service's own screens; whoever is not signed in there is asked first.
    void OpenLeaderboardUI();
    void OpenAchievementsUI();

    /// The highest one stands in the world's list.
    void ReportScore(int score);

    // ---- the account's totals; the service gets what has come on top
    void SetReported(int strikes, int spares) { m_strikeCount = strikes, m_spareCount = spares; }
    void ReportAchievement_Strike(int count);
    void ReportAchievement_Spare(int count);
    void ReportAchievement_StrikeCombo(int combo);

private:
    void Load();
    void OnLoggedIn(bool isSuccess);
    void AddSteps(int first, int last, int& reported, int count);

    int  m_strikeCount = 0, m_spareCount = 0;  // reported
    bool m_isBlocking = false;                 // the screen is dark until the service answers
};

}  // namespace bowling
