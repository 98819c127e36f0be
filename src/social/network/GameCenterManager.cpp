/*
 * Signs the player in to the platform's games service and passes it his score, his strike and
 * spare totals and his runs of strikes. Load starts a sign-in and takes the account's present
 * totals as the baseline; later reports of totals send only what exceeds it. OnLoggedIn stores the
 * outcome in the preference that Init reads at the next start. Nothing is reported while nobody is
 * signed in.
 */
#include "social/network/GameCenterManager.h"

#include "data/AccountStatisticsManager.h"
#include "engine/services/GamesService.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

constexpr const char* PlayerPrefs_RefuseLogin = "RefuseGameCenterLogin";

// The service's list: awards for strikes, for spares, and one for each run of two to twelve strikes.
constexpr int FirstSpare = 8, FirstStreak = 14, AchievementCount = 25;

static GamesService& Games() { return Service<GamesService>(); }
static std::string   Leaderboard() { return Settings::Text("GamesServiceName") + ".highscore"; }
static std::string AchievementId(int place) { return Settings::Text("GamesServiceName") + ".award." + std::to_string(place + 1); }

bool GameCenterManager::IsSupported() const { return Games().IsSupported(); }
bool GameCenterManager::IsLogin() const { return Games().IsLoggedIn(); }

void GameCenterManager::Init() {
    // The preference defaults to 1, so a player who has never signed in is not asked at the start.
    if (Preferences::Get(PlayerPrefs_RefuseLogin, 1) != 1 && !IsLogin()) Load();
}

/// Who asks for it himself waits behind a dark screen, but not for ever.
void GameCenterManager::Load() {
    constexpr float LongestWait = 10;
    // Init gets here only when the preference is not 1, so its sign-in does not darken the screen.
    m_isBlocking                = Preferences::Get(PlayerPrefs_RefuseLogin, 1) == 1;
    if (m_isBlocking) UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestWait);
    Games().Activate();
    Games().LogIn(Bind<&GameCenterManager::OnLoggedIn>(this));
    SetReported(AccountStatisticsManager::Instance()->StrikeCount, AccountStatisticsManager::Instance()->SpareCount);
}
void GameCenterManager::OnLoggedIn(bool isSuccess) {
    // The exchange clears the flag, so the screen is released once, and only if Load had darkened
    // it.
    if (std::exchange(m_isBlocking, false)) UIPopupPanelManager::Instance()->CloseTouchDefence();
    Preferences::Set(PlayerPrefs_RefuseLogin, isSuccess ? 0 : 1);
}

void GameCenterManager::OnGpgLogout() { Preferences::Set(PlayerPrefs_RefuseLogin, 1); }

void GameCenterManager::OpenLeaderboardUI() { IsLogin() ? Games().ShowLeaderboard(Leaderboard()) : Load(); }
void GameCenterManager::OpenAchievementsUI() { IsLogin() ? Games().ShowAchievements() : Load(); }

// ---- reports -------------------------------------------------------------------------------------------------------

void GameCenterManager::ReportScore(int score) {
    if (IsLogin()) Games().ReportScore(Leaderboard(), score);
}

// `reported` is m_strikeCount or m_spareCount itself. It moves after the loop, so each award gets
// the same difference: 40 reported and 43 now gives 3 steps to each.
void GameCenterManager::AddSteps(int first, int last, int& reported, int count) {
    for (int place = first; place < last; ++place) Games().AddSteps(AchievementId(place), count - reported);
    reported = count;
}
void GameCenterManager::ReportAchievement_Strike(int count) {
    if (!IsLogin() || count <= m_strikeCount) return;
    // Has to come before AddSteps, which raises m_strikeCount above 0.
    if (m_strikeCount == 0) Games().ReportProgress(AchievementId(0), 100);
    AddSteps(0, FirstSpare, m_strikeCount, count);
}
void GameCenterManager::ReportAchievement_Spare(int count) {
    if (IsLogin() && count > m_spareCount) AddSteps(FirstSpare, FirstStreak, m_spareCount, count);
}
void GameCenterManager::ReportAchievement_StrikeCombo(int combo) {
    // A run of 2 is place 14 and one of 12 is place 24; 13 would give 25 and is left out.
    const int place = FirstStreak + combo - 2;
    if (IsLogin() && combo > 1 && place < AchievementCount) Games().ReportProgress(AchievementId(place), 100);
}

}  // namespace bowling
