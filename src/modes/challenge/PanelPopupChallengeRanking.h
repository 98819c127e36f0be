/*
 * Declares the view that Play points at one of the two lists. Play keeps the score type and starts
 * UpdateRank, which calls the private steps in turn; they all read m_btScoreType, so it must be
 * set before the routine runs.
 */
#pragma once

#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

namespace engine {
class ScrollView;
}

namespace bowling {

struct RankingRewardInfo;
class PanelPopupChallengeRankingRewardSlot;
class PanelPopupChallengeRankingSlot;

/// One of the week's two lists: its best fifty, the player's own place, and what places earn.
class PanelPopupChallengeRanking final : public SceneComponent {
public:
    void Play(ESCORE_TYPE scoreType);

private:
    Routine                            UpdateRank();
    void                               ShowRanks();
    void                               ClearSlots();
    void                               SetRewardSlots();
    void                               SetRankSlots();
    void                               SetMyRank(int nRanking, int64_t nScore, DateTime ClearTime);
    // A view into rows that RankManager holds; use it at once and do not store it.
    std::span<const RankingRewardInfo> Rewards() const;
    uint8_t                            ScoreType() const { return static_cast<uint8_t>(m_btScoreType); }

    ESCORE_TYPE   m_btScoreType = ESCORE_TYPE::BestScore;
    // Kept so that the next Play can stop the running UpdateRank.
    RoutineHandle m_update;

    Ref<Object>                               m_ObjLoading, uiOrgRankSloGrid, uiOrgRewardSloGrid, goNoRank;
    Ref<ScrollView>                           list;
    // The first is the hidden template for the rows of the list, the second the player's own row.
    Ref<PanelPopupChallengeRankingSlot>       ObjOrgRankSlot, m_WeeklyRankMySlot;
    Ref<PanelPopupChallengeRankingRewardSlot> ObjOrgRewardSlot, myReward;
    std::vector<Ref<Object>>                  m_listSlot;  // of both kinds
    FIELDS(m_ObjLoading, uiOrgRankSloGrid, uiOrgRewardSloGrid, goNoRank, list, ObjOrgRankSlot, m_WeeklyRankMySlot,
           ObjOrgRewardSlot, myReward)
};

}  // namespace bowling
