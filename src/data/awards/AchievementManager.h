// What the player has achieved, and how far the rest has come.
#pragma once

#include "core/define/Player.h"
#include "data/awards/AchievementInfoManager.h"

#include <span>

namespace bowling {

/// The server decides what is achieved. Between its notices the game counts along, so that lists are up to date.
class AchievementManager : public OVSingleton<AchievementManager> {
public:
    using Achievement = AchievementInfoManager::Achievement;
    using Type        = CommonDefine::AchievementType;

    // ---- what the server tells
    /// Ids with as many numbers: lists of different lengths leave nothing in progress.
    void LoadProgressAchievementList(std::span<const int> listId, std::span<const int> listProgress);
    void LoadCompleteAchievementList(std::span<const int> listId);  ///< the newest first
    void ClearAchievement(int id);
    void SetOpponentClearInfo(int count, std::span<const int> list);
    void Logout();

    // ---- what the player does
    /// Told to the server, while there is something to achieve by it.
    void NotifyAchievement(Type type);
    void PlayAtStage(int stageId);
    void EndGame(bool isWin, int winCount, int winStreak);
    void PlayToTheEnd() { Set(Type::PlayAtStage1, 1); }  ///< a match, in whatever hall
    void PlayToday();
    void Gutter() { Add(Type::Gutter); }
    void FalledPin(int count) { Add(Type::FallenPin, count); }
    void PlayWithFriend() { Add(Type::PlayWithFriend); }
    void PlayWithFriend_Win() { Add(Type::PlayWithFriend_Win); }
    void Rematch() { Add(Type::Rematch); }
    void UseCSItem() { Add(Type::UseCSItem); }
    void PurchaseBall(int count) { Add(Type::OwnedBall, count); }
    void CollectChip(bool isEarly) { Add(isEarly ? Type::CollectChipBeforeCoolTime : Type::CollectChip); }
    void EndTournamentMatch(bool isWin);
    void SM_BigWin() { Add(Type::SM_BigWin); }
    void SM_MegaWin() { Add(Type::SM_MegaWin); }

    // ---- the account's totals
    void Strike(int strikeCount);
    void Spare(int spareCount);
    void StrikeCombo(int combo);
    void Score(int score) { Set(Type::Score, score); }
    void TotalWinning(int64_t chip) { Set(Type::TotalWinning, chip); }
    void LevelUp(int level) { Set(Type::LevelUp, level); }
    void SetPlayTime(int time_hour) { Set(Type::PlayTime, time_hour); }

    // ---- what screens show
    bool                     IsLogin() const { return m_isLoadCompleteAchievementList && m_isLoadProgressAchievementList; }
    bool                     IsAllClear(Type type) const;
    bool                     IsClear(const std::string& id) const;
    int                      GetCurrentProgress(const std::string& id) const;
    int                      ClearCount() const { return static_cast<int>(m_listClearInfo.size()); }
    std::vector<Achievement> GetLatestCompleteInfo() const { return LatestOf(m_listClearInfo); }  ///< five at most
    int                      OpponentClearCount() const { return m_opponentClearCount; }
    std::vector<Achievement> GetOpponentLatestCompleteInfo() const { return LatestOf(m_listOpponentClearInfo); }

    // ---- the table has changed
    void RemoveAchievement(const std::string& idnr) { m_dictCheckInfo.erase(idnr); }
    void RefreshProgressAchievementList();

private:
    void                            Set(Type type, int64_t value);
    void                            Add(Type type, int count = 1);
    static std::vector<Achievement> LatestOf(const std::vector<std::string>& ids);

    bool                               m_isLoadCompleteAchievementList = false, m_isLoadProgressAchievementList = false;
    std::vector<std::string>           m_listClearInfo;  // the newest first
    std::map<std::string, Achievement> m_dictCheckInfo;  // in progress
    std::vector<std::string>           m_listOpponentClearInfo;
    int                                m_opponentClearCount = 0;
};

}  // namespace bowling
