/*
 * Keeps the player's achievements in two stores that the server fills: m_dictCheckInfo for those
 * in progress and m_listClearInfo for the ids already achieved. Events of the game end up in Set,
 * which raises a count to a total, or in Add, which counts on from where it stands; both touch
 * nothing but entries in progress. Reaching the target achieves nothing by itself:
 * ClearAchievement moves an entry across, and it does so only after both lists have been loaded.
 */
#include "data/awards/AchievementManager.h"

#include "core/define/Rewards.h"
#include "data/AccountManager.h"
#include "data/AccountSwitch.h"
#include "data/Shown.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/storage/Preferences.h"
#include "net/game/OVNetwork.h"
#include "rewards/awards/AchievementUI.h"
#include "social/network/GameCenterManager.h"

namespace bowling {

using Type = CommonDefine::AchievementType;

static constexpr size_t LatestCount = 5;

static std::vector<std::string> Texts(std::span<const int> ids) {
    std::vector<std::string> texts;
    for (const int id : ids) texts.push_back(std::to_string(id));
    return texts;
}

// ---- what the server tells -----------------------------------------------------------------------------------------

void AchievementManager::LoadProgressAchievementList(std::span<const int> listId, std::span<const int> listProgress) {
    // Emptied before the lengths are compared, so that lists that do not match leave no entries of
    // an earlier load behind.
    m_dictCheckInfo.clear();
    if (listId.size() != listProgress.size()) return;
    for (size_t i = 0; i < listId.size(); ++i) {
        const auto achievement = AchievementInfoManager::Instance()->GetAchievement(std::to_string(listId[i]));
        if (!achievement) continue;
        achievement->count               = listProgress[i];
        m_dictCheckInfo[achievement->id] = achievement;
    }
    m_isLoadProgressAchievementList = true;
}

void AchievementManager::LoadCompleteAchievementList(std::span<const int> listId) {
    m_listClearInfo                 = Texts(listId);
    m_isLoadCompleteAchievementList = true;
}

// A notice counts once: the entry leaves m_dictCheckInfo here, so a second notice for the same id
// finds nothing and gives no second ball or banner.
void AchievementManager::ClearAchievement(int id) {
    const auto found = m_dictCheckInfo.find(std::to_string(id));
    if (!IsLogin() || found == m_dictCheckInfo.end() || IsClear(found->first)) return;
    // Taken before the erase, which ends both the iterator and the map's own pointer.
    const Achievement achievement = found->second;
    m_dictCheckInfo.erase(found);
    // In front, since LatestOf takes from the start of the list.
    m_listClearInfo.insert(m_listClearInfo.begin(), achievement->id);
    // The game's own count may lag behind the server, so the gauge is filled here.
    achievement->count = achievement->targetCount;
    if (achievement->rewardType == CommonDefine::RewardCostType::Ball)
        EquipmentManager::Instance()->AddBall(achievement->rewardItemId);
    AchievementUI::Instance()->Play(achievement);
    AccountNews::Changed();
}

void AchievementManager::SetOpponentClearInfo(int count, std::span<const int> list) {
    m_opponentClearCount    = count;
    // The list is cut but the count is not: of 12 ids five stay, while the count still says 12.
    // The min also keeps first() from being asked for more than the span has.
    m_listOpponentClearInfo = Texts(list.first(std::min(list.size(), LatestCount)));
}

void AchievementManager::Logout() {
    // With both flags down IsLogin is false until both lists have come again.
    m_isLoadCompleteAchievementList = m_isLoadProgressAchievementList = false;
    m_listClearInfo.clear();
    m_dictCheckInfo.clear();
}
static const AccountSwitch::AtLogout logout([] { AchievementManager::Instance()->Logout(); });

// ---- what the player does ------------------------------------------------------------------------------------------

/// The best counts: a gauge does not fall back with a lower score, or with the end of a run of wins.
void AchievementManager::Set(Type type, int64_t value) {
    // The value has 64 bits because TotalWinning can pass more than an int holds; the min with the
    // target comes before the cast, so the result fits. At 400 of 1000, a value of 300 changes
    // nothing and 5000000000 gives 1000.
    for (const auto& [id, achievement] : m_dictCheckInfo)
        if (achievement->achievementType == type && achievement->count < value)
            achievement->count = static_cast<int>(std::min<int64_t>(value, achievement->targetCount));
}

void AchievementManager::Add(Type type, int count) {
    // Stops at the target: 8 of 10 and 3 more give 10.
    for (const auto& [id, achievement] : m_dictCheckInfo)
        if (achievement->achievementType == type)
            achievement->count = std::min(achievement->count + count, achievement->targetCount);
}

void AchievementManager::NotifyAchievement(Type type) {
    // Also true while nothing is loaded, so nothing is sent then.
    if (IsAllClear(type)) return;
    OVNetwork::Instance()->NotifyAchievement(type);
    Add(type);
}

void AchievementManager::PlayAtStage(int stageId) { Add(AchievementInfoManager::DeedOfStage(stageId)); }

/// The server has told how long the row of days is. Each day makes it longer once.
void AchievementManager::PlayToday() {
    // The PID in the key keeps the days of several accounts on one device apart.
    const std::string key   = "LastGameDay" + std::to_string(AccountManager::Instance()->PID);
    // Whole days of server time, so the device's clock has no say.
    const int         today = static_cast<int>(OVNetwork::Instance()->ServerTime().Ticks() / TimeSpan::PerDay),
              last          = Preferences::Get(key, 0);
    if (last == today) return;
    Preferences::Set(key, today);
    // If the last day was 100, day 101 adds one. After a gap, or on the first day, Set raises 0 to
    // 1 and leaves a higher count alone.
    last == today - 1 ? Add(Type::Continuousattendance) : Set(Type::Continuousattendance, 1);
}

void AchievementManager::EndGame(bool isWin, int winCount, int winStreak) {
    if (!isWin) return Add(Type::Defeat);
    // Totals, not steps: the same win told twice changes nothing.
    Set(Type::Win, winCount);
    Set(Type::WinStreak, winStreak);
}

void AchievementManager::EndTournamentMatch(bool isWin) {
    Add(Type::PlayTournamentMatch);
    if (isWin) Add(Type::WinTournamentMatch);
}

void AchievementManager::Strike(int strikeCount) {
    Set(Type::Strike, strikeCount);
    GameCenterManager::Instance()->ReportAchievement_Strike(strikeCount);
}
void AchievementManager::Spare(int spareCount) {
    Set(Type::Spare, spareCount);
    GameCenterManager::Instance()->ReportAchievement_Spare(spareCount);
}
void AchievementManager::StrikeCombo(int combo) {
    Set(Type::StrikeStreak, combo);
    GameCenterManager::Instance()->ReportAchievement_StrikeCombo(combo);
}

// ---- what screens show ---------------------------------------------------------------------------------------------

bool AchievementManager::IsAllClear(Type type) const {
    return std::none_of(m_dictCheckInfo.begin(), m_dictCheckInfo.end(),
                        [type](const auto& entry) { return entry.second->achievementType == type; });
}

bool AchievementManager::IsClear(const std::string& id) const {
    return std::find(m_listClearInfo.begin(), m_listClearInfo.end(), id) != m_listClearInfo.end();
}

int AchievementManager::GetCurrentProgress(const std::string& id) const {
    if (const auto found = m_dictCheckInfo.find(id); found != m_dictCheckInfo.end()) return found->second->count;
    // An achieved entry has left m_dictCheckInfo, so its target stands for the count; an id in
    // neither store gives 0.
    const auto achievement = IsClear(id) ? AchievementInfoManager::Instance()->GetAchievement(id) : nullptr;
    return achievement ? achievement->targetCount : 0;
}

std::vector<AchievementManager::Achievement> AchievementManager::LatestOf(const std::vector<std::string>& ids) {
    std::vector<Achievement> latest;
    // An id without a row still uses up one of the five places, so the result can be shorter.
    for (size_t i = 0; i < std::min(ids.size(), LatestCount); ++i)
        if (const auto achievement = AchievementInfoManager::Instance()->GetAchievement(ids[i])) latest.push_back(achievement);
    return latest;
}

void AchievementManager::RefreshProgressAchievementList() {
    // Entries keep the objects they were loaded with. After the table is read again only the texts
    // are copied over, so the counts stay.
    for (const auto& [id, achievement] : m_dictCheckInfo)
        if (const auto row = AchievementInfoManager::Instance()->GetAchievement(id)) {
            achievement->title       = row->title;
            achievement->description = row->description;
        }
}

}  // namespace bowling
