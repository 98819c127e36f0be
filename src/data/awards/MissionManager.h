// The small goal of a match, and what the missions of a day earn.
#pragma once

#include "core/Countdown.h"
#include "core/SceneComponent.h"
#include "core/define/Rewards.h"

#include <map>

namespace bowling {

struct MissionInfo {
    int         id = 0, type = 0;
    std::string value;            ///< the target
    bool        winFlag = false;  ///< the match must be won too
    std::string descKey;
    bool        isProgress = false;  ///< counts up to its target

    // in the present match
    int  progress = 0;
    bool isClear  = false;

    std::string GetDescriptionText() const;
    void        NotifyProgress(int progress);
    void        Reset() { progress = 0, isClear = false; }
};

/// What the first, second, third mission of a day earns.
struct MissionRewardInfo {
    using RewardCostType = CommonDefine::RewardCostType;

    int            sequence         = 0;
    RewardCostType rewardType_TypeA = RewardCostType::Invalid, rewardType_TypeB = RewardCostType::Invalid;
    int            itemId_TypeA = 0, itemId_TypeB = 0;
    int64_t        amountValue_TypeA = 0, amountValue_TypeB = 0;

    // as this player gets it
    RewardCostType rewardType() const;
    int            itemId() const;
    int64_t        amount() const;
};

class MissionManager final : public SceneComponent, public SceneSingleton<MissionManager> {
public:
    using Mission = std::shared_ptr<MissionInfo>;
    using Reward  = std::shared_ptr<MissionRewardInfo>;

    void    Load();
    Mission GetMissionInfo(int nID) const;

    // ---- the match
    /// A new player has enough to learn: he hears of small goals after his first games, and never of what he reached in those.
    static bool    IsForPlayer();
    void           SetCurrentMission(int id);  ///< none for an unknown one
    void           NotifyMissionProgress(int progress, bool isComplete);
    void           ReSetClearState();
    const Mission& CurrentMissionInfo() const { return m_currentMission; }
    bool           IsClearCurrentMission() const { return m_isClearCurrentMission; }
    Action<>       NotifyProgressDelegate;  ///< after each change of the present mission

    // ---- the day
    void                SetClearProgress(int progress) { m_currentProgress = progress; }
    void                SetProgressRefreshTime(float time);  ///< seconds until the count begins anew
    int                 CurrentProgress() const { return m_currentProgress; }
    Reward              CurrentRewardInfo() const;  ///< for the last mission; none before the first
    Reward              NextRewardInfo() const;
    std::vector<Reward> MissionRewardInfos() const;
    /// Of the missions of which the lobby has not told yet: he may play many matches before he is back there.
    const std::vector<Reward>& Untold() const { return m_untold; }
    std::vector<Reward>        TakeUntold() { return std::exchange(m_untold, {}); }

private:
    void Wake() override { Register(this); }
    void Step() override;

    std::map<int, Mission> m_dictInfo;
    std::map<int, Reward>  m_dictRewardInfo;
    Countdown              m_progressRefreshTime;
    int                    m_currentProgress = 0;
    Mission                m_currentMission;
    bool                   m_isClearCurrentMission = false;
    std::vector<Reward>    m_untold;
};

}  // namespace bowling
