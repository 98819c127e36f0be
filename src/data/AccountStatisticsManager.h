// What the player has done in all games, and how ball and pins behave in each kind of match.
#pragma once

#include "core/SceneComponent.h"
#include "simulation/pins/RackModel.h"

#include <deque>

namespace engine {
class Json;
}

namespace bowling {

enum class eGameMode;
struct CGameRecordForProfile;

/// What the player has done, and what ball and pins are made of in his matches. The game server reports the totals; the last
/// games and the day's counts are kept on this device.
class AccountStatisticsManager : public OVSingleton<AccountStatisticsManager> {
public:
    // ---- ball and pins; the web API may send other values
    PhysicsSet physics, physicsTrickShot, physics100{.pinMass = LightPinMass}, physicsJackpotking{.pinMass = LightPinMass};
    float      PinBounciness_Challenge = 1;
    /// For the present kind of match.
    PhysicsSet CurrentPhysics() const;

    // ---- the account's life
    void ChangeAccount();
    void Login(int winsInARow = 0);
    /// The account holds the new balance already.
    void ChangeChip(int64_t changedChip);

    // ---- totals, as the game server reports them
    void SetPlayTime(float fPlayTime) { m_playTime = fPlayTime; }
    void SetPlayRecordData(int strikeCount, int strikeCombo, int spareCount);
    void SetGameRecordData(int rematchCount, int maxWinStreak, int64_t totalWinning) {
        RematchCount = rematchCount, MaxWinStreak = maxWinStreak, TotalWinningChip = totalWinning;
    }
    void SetGameRecordData(eGameMode game_mode, int totalWinCnt, int totalPlayCnt);
    void SetGameRecordForProfile(const std::vector<CGameRecordForProfile>& records);

    // ---- games
    void Strike(int currentStrikeCombo) { ++StrikeCount, StrikeCombo = std::max(StrikeCombo, currentStrikeCombo); }
    void Spare() { ++SpareCount; }

    struct LatestGameInfo {
        bool        isFacebookLogin = false;
        std::string facebookId, name;  ///< the opponent's
        int         isWin = -1;        ///< 1 won, 0 a draw, -1 lost, and until it ends
    };
    /// A game that is never ended counts as lost.
    void PlayGame(bool isRivalFacebookLogin, const std::string& rivalFacebookId, const std::string& rivalName);
    void EndGame(bool isRematch, bool isWin, bool isDraw, bool isPerfect, int64_t winChip, bool isRivalFacebookLogin,
                 const std::string& rivalFacebookId, const std::string& rivalName);
    void UpdateWinStreak(bool isWin);

    int64_t TodayChip() const { return m_todayChip; }  ///< won less lost
    int     AllinCount() const { return m_allinCount; }
    /// The last five, the oldest first.
    const std::deque<LatestGameInfo>& LatestGameInfos() const { return m_qLatestGameInfo; }

    float PlayTime() const { return m_playTime + CurrentPlayTime(); }  ///< seconds in all
    float CurrentPlayTime() const;                                     ///< since the sign-in

    int     StrikeCount = 0, StrikeCombo = 0, SpareCount = 0;  ///< the longest run
    int     PerfectCount = 0, RematchCount = 0, MaxWinStreak = 0, CurrentWinStreak = 0, CurrentLoseStreak = 0;
    int64_t TotalWinningChip = 0;

    int TotalWinCount = 0, TotalPlayCount = 0;  ///< one on one
    int TournamentPlayCnt = 0, TournamentWonCnt = 0, TrickShotPlayCnt = 0, TrickShotWonCnt = 0;
    int Pin100PlayCnt = 0, Pin100WonCnt = 0, QuickFirePlayCnt = 0, QuickFireWonCnt = 0;
    /// All matches against somebody.
    int PlayCount() const { return TotalPlayCount + TournamentPlayCnt + TrickShotPlayCnt + Pin100PlayCnt + QuickFirePlayCnt; }

    float WinPercent() const { return Percent(TotalWinCount, TotalPlayCount); }
    float TournamentWinPercent() const { return Percent(TournamentWonCnt, TournamentPlayCnt); }
    float TrickShotWinPercent() const { return Percent(TrickShotWonCnt, TrickShotPlayCnt); }
    float Pin100WinPercent() const { return Percent(Pin100WonCnt, Pin100PlayCnt); }
    float QuickFireWinPercent() const { return Percent(QuickFireWonCnt, QuickFirePlayCnt); }

private:
    static float Percent(int won, int played) {
        return played > 0 ? 100 * static_cast<float>(won) / static_cast<float>(played) : 0;
    }

    struct Record {
        int *won = nullptr, *played = nullptr;
    };
    Record RecordOf(eGameMode mode);
    Record CurrentRecord();
    void   BeginDay(int today);
    void   AddGame(LatestGameInfo game);
    void   SaveGames() const;

    int                        m_lastSaveDayCount = 0, m_allinCount = 0;
    int64_t                    m_todayChip = 0;
    std::deque<LatestGameInfo> m_qLatestGameInfo;
    float                      m_playTime = 0, m_loginTime = 0;
};

}  // namespace bowling
