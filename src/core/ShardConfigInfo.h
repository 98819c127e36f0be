// What operators tune per server without a new build: limits, prices, rewards and switches.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "engine/storage/Settings.h"
#include "engine/time/DateTime.h"

#include <array>
#include <map>

namespace bowling {

class ShardConfigInfo : public OVSingleton<ShardConfigInfo> {
public:
    static constexpr const char* configinfo_filename = "New_RefShardConfig.xts";

    /// Reads the table. Once it is read, later calls do nothing.
    void Load();
    /// Newer tables have come: Load reads this one once more.
    void Renew() { m_LoadComplete = false; }
    /// One row of it. Keys that nobody knows are passed over; a value that makes no sense leaves the setting playable.
    void SetValue(std::string_view configName, std::string_view value);

    // The accessors of the settings.
#define SETTING(Type, name, key, initial, read) \
    Type name() const { return m_##name; }
#define HIDDEN(...)
#include "core/ShardConfigEntries.inc"
#undef SETTING
#undef HIDDEN

    bool CanRecvFacebookLoginReward() const { return m_CanRecvReward && m_CanRecvFacebookLoginReward; }
    bool CanRecvFacebookLikeReward() const { return m_CanRecvReward && m_CanRecvFacebookLikeReward; }
    bool CanRecvFacebookFeedReward() const { return m_CanRecvReward && m_CanRecvFacebookFeedReward; }
    bool CanRecvFacebookInviteReward() const { return m_CanRecvReward && m_CanRecvFacebookInviteReward; }
    bool IsRewardPossible(CommonDefine::RewardType type) const;
    /// For each friend whom one invites; 0 where invitations pay nothing.
    int InviteRewardChip() const { return CanRecvFacebookInviteReward() ? m_InviteRewardChip : 0; }

    int  RewindMaxCount() const { return m_RewindMaxCount + m_rewindAddCount; }
    void SetRewindAddCount(int nValue) { m_rewindAddCount = nValue; }

    /// How many rematches in a row raise the stake.
    int        RebattleLimitGrowthCount() const { return m_RebattleLimitGrowthCount; }
    int        FriendsRebattleLimitGrowthCount() const { return m_FriendsRebattleLimitGrowthCount; }
    static int GetRebattleCount(int rate, int limit);

    /// The event page of a shop page; empty if it has none.
    std::string GetEventURL(CommonDefine::ProductType nType) const;
    bool        IsJumpHurdle(std::string_view strId) const;
    bool        IsKoreanSpecialProduct(std::string_view strID) const;
    bool        IsSurveyCheckTime() const;
    /// 0 to 5 by what a player has spent.
    int GetHelpShiftTier(int nPrice) const;

private:
#define SETTING(Type, name, key, initial, read) Type m_##name = initial;
#define HIDDEN SETTING
#include "core/ShardConfigEntries.inc"
#undef SETTING
#undef HIDDEN

    std::map<CommonDefine::ProductType, std::string> m_dictEventURL;
    std::vector<std::string>                         m_strTutorialJumpHurdle, m_KoreanSpecialProduct;
    std::array<int, 5>                               m_nHelpShiftTier{};
    DateTime                                         m_SurveyStartTime = DateTime::Max(), m_SurveyEndTime = DateTime::Min();
    int  m_rewindAddCount = 0, m_RebattleLimitGrowthCount = 0, m_FriendsRebattleLimitGrowthCount = 0;
    bool m_LoadComplete = false;
};

}  // namespace bowling
