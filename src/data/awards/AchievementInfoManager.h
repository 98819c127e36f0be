// What there is to achieve.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Player.h"
#include "core/define/Rewards.h"

#include <map>

namespace bowling {

struct AchievementInfo {
    std::string                   id, iconFilename;
    CommonDefine::AchievementType achievementType  = CommonDefine::AchievementType::Invalid;
    int                           count            = 0;  ///< so far, while it is in progress
    int                           targetCount      = 0;
    CommonDefine::RewardCostType  rewardType       = CommonDefine::RewardCostType::Invalid;
    int                           rewardItemId     = 0;  ///< the ball
    int                           rewardAmountVaue = 0;
    std::string                   title, description;
    int                           sort           = 0;
    bool                          isProgressType = false;  ///< shown with a gauge
    bool                          isShowPopup    = true;   ///< after the banner
    bool                          canRecvReward  = true;

    int rewardAmount() const;
    /// Some players get other amounts: those of a trial.
    int              AmountFor(bool isInTrial) const;
    std::string      iconUrl() const;
    std::string_view rewardIconSpriteName() const;
};

class AchievementInfoManager : public OVSingleton<AchievementInfoManager> {
public:
    using Achievement = std::shared_ptr<AchievementInfo>;

    /// Texts are in the present language: after a change, load again.
    void                     Load();
    std::vector<Achievement> GetAchievement() const;  ///< as lists show them
    Achievement              GetAchievement(const std::string& id) const;
    int                      AchievementCount() const { return static_cast<int>(m_dictAchievementInfo.size()); }
    void                     RemoveAchievement(const std::string& idnr) { m_dictAchievementInfo.erase(idnr); }

    /// What a game in that hall, or in that cup, counts as; Invalid for nothing.
    static CommonDefine::AchievementType DeedOfStage(int stageId);

private:
    std::map<std::string, Achievement> m_dictAchievementInfo;
};

}  // namespace bowling
