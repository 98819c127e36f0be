/*
 * Follows the mission of the present match and counts how many the day has completed.
 * SetCurrentMission starts one, NotifyMissionProgress moves it on, and ReSetClearState ends it
 * without touching the day's count. That count, m_currentProgress, is also the key into the reward
 * table, so after a completion it names the reward just earned. Rewards wait in m_untold until
 * they are taken, and Step sets the count back when the countdown is over.
 */
#include "data/awards/MissionManager.h"

#include "core/DesignDataLocalization.h"
#include "core/Table.h"
#include "core/TimeHelper.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "services/ABTestManager.h"

namespace bowling {

COMPONENT(MissionManager, Component)

std::string MissionInfo::GetDescriptionText() const {
    const std::string text =
        FormatList(DesignDataLocalization::Instance()->Get(descKey), std::array{FormatValue(value)}, Localisation::Style());
    // With progress 2 and value "5" this adds " (2/5)".
    return isProgress ? text + " (" + std::to_string(progress) + "/" + value + ")" : text;
}

void MissionInfo::NotifyProgress(int newProgress) {
    int target = 0;
    progress   = newProgress;
    // Worked out anew at each notice. A mission that does not count is clear at the first one; a
    // counting one needs a readable value and exactly that number: 4 of 5 is not clear, 5 is.
    isClear    = !isProgress || (ReadCell(value, target) && progress == target);
}

// Asked at each call, so both sets of columns are loaded and the choice between them is made on
// reading.
static bool GetsOtherRewards() { return ABTestManager::Instance()->GetRewardMission(); }

CommonDefine::RewardCostType MissionRewardInfo::rewardType() const {
    return GetsOtherRewards() ? rewardType_TypeB : rewardType_TypeA;
}
int     MissionRewardInfo::itemId() const { return GetsOtherRewards() ? itemId_TypeB : itemId_TypeA; }
int64_t MissionRewardInfo::amount() const { return GetsOtherRewards() ? amountValue_TypeB : amountValue_TypeA; }

void MissionManager::Load() {
    using Info = MissionInfo;
    m_dictInfo = ReadTable("New_RefMission.xts", &Info::id,
                           {{"ID", &Info::id},
                            {"MissionType", &Info::type},
                            {"Value", &Info::value},
                            {"IsWin", Flag(&Info::winFlag, 1)},
                            {"DescriptionKey", &Info::descKey},
                            {"IsProgress", Flag(&Info::isProgress, 1)}});

    using Row        = MissionRewardInfo;
    m_dictRewardInfo = ReadTable("New_RefMission_Reward.xts", &Row::sequence,
                                 {{"Sequence", &Row::sequence},
                                  {"RewardType", &Row::rewardType_TypeA},
                                  {"ItemID", &Row::itemId_TypeA},
                                  {"Amount", &Row::amountValue_TypeA},
                                  {"RewardType_TypeB", &Row::rewardType_TypeB},
                                  {"ItemID_TypeB", &Row::itemId_TypeB},
                                  {"Amount_TypeB", &Row::amountValue_TypeB}});
}

MissionManager::Mission MissionManager::GetMissionInfo(int nID) const { return FindRow(m_dictInfo, nID); }

bool MissionManager::IsForPlayer() {
    constexpr int         Lessons = 3;
    const AccountManager& account = *AccountManager::Instance();
    // For a new installer challenges do not count: 5 games with 2 challenges make 3, which is not
    // enough; 6 with 2 make 4, which is.
    return !account.IsNewInstaller || account.AllGamePlayCount - account.AllChallengePlayCount > Lessons;
}

void MissionManager::SetCurrentMission(int id) {
    m_currentMission = GetMissionInfo(id);
    // Clears what an earlier match may have left in the row.
    if (m_currentMission) m_currentMission->Reset();
}

void MissionManager::NotifyMissionProgress(int progress, bool isComplete) {
    if (!m_currentMission) return;
    m_currentMission->NotifyProgress(progress);
    // Listeners run before the day's count goes up, so CurrentProgress still has the old number
    // for them.
    NotifyProgressDelegate();
    // The caller decides on completion; the mission's own isClear is not asked.
    if (!isComplete) return;
    m_isClearCurrentMission |= IsForPlayer();
    // Must come before CurrentRewardInfo: the first completion turns 0 into 1 and so finds
    // sequence 1. It counts for new players too, though no reward is queued for them.
    ++m_currentProgress;
    if (const Reward reward = CurrentRewardInfo(); reward && IsForPlayer()) m_untold.push_back(reward);
}

void MissionManager::ReSetClearState() {
    m_isClearCurrentMission = false;
    m_currentMission        = nullptr;
}
static const AccountSwitch::AtLogout logout([] {
    // There may be no manager at logout, hence the test. The result of TakeUntold is dropped on
    // purpose: the next account must not hear of these rewards.
    if (MissionManager* missions = MissionManager::Existing()) missions->ReSetClearState(), missions->TakeUntold();
});

void MissionManager::SetProgressRefreshTime(float time) { m_progressRefreshTime = Countdown(time); }

MissionManager::Reward MissionManager::CurrentRewardInfo() const { return FindRow(m_dictRewardInfo, m_currentProgress); }
MissionManager::Reward MissionManager::NextRewardInfo() const { return FindRow(m_dictRewardInfo, m_currentProgress + 1); }

std::vector<MissionManager::Reward> MissionManager::MissionRewardInfos() const {
    std::vector<Reward> rewards;
    // The map is ordered by its key, so the rewards come out by sequence.
    for (const auto& [sequence, reward] : m_dictRewardInfo) rewards.push_back(reward);
    return rewards;
}

void MissionManager::Step() {
    if (!m_progressRefreshTime.IsOver()) return;
    m_currentProgress = 0;
    // Started again at once, or each later Step would set the count to 0 again.
    SetProgressRefreshTime(TimeHelper::ConvertDaysToSeconds(1));
}

}  // namespace bowling
