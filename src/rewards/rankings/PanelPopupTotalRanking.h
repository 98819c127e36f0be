#pragma once

#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

class PanelPopupChallengeRankingRewardSlot;
class PanelPopupTotalRankingSlot;
class RankingList;

/// One ranking of this week: the player's own place, what places earn, how long it goes on, and the best fifty. Friends are all
/// there, also without a place.
class PanelPopupTotalRanking final : public SceneComponent {
public:
    void Play(RankingType type);

    /// The popup around it closes.
    Action<> onChallenge;

private:
    Routine     UpdateRank();
    void        ShowWaiting();
    void        ShowRanks();
    Routine     CountDown();
    void        ShowTime();
    void        SetMyRank(int totalWin, int64_t score, int ranking);
    void        SetMark();
    void        SetRewardSlots();
    void        MarkReward(int ranking);
    std::string SeasonLeft() const;
    int         League() const;

    void OnInfo();
    void OnLastSeason();
    void OnInvite();
    void OnPress(const CRankingUserData& who);

    RankingType              m_rankType{};
    RoutineHandle            m_update;
    std::vector<Ref<Object>> m_listRewardSlot;

    Ref<RankingList>                          list;
    Ref<PanelPopupTotalRankingSlot>           m_RankMySlot;
    Ref<PanelPopupChallengeRankingRewardSlot> ObjOrgRewardSlot;
    Ref<Object>                               rewards, btnInvite, labelNobody;
    Ref<Label>                                labelSeasonEndRemainTime, labelMark;
    Ref<Sprite>                               spriteMark;
    Ref<Picture>                              texMark;
    FIELDS(list, m_RankMySlot, ObjOrgRewardSlot, rewards, btnInvite, labelNobody, labelSeasonEndRemainTime, labelMark, spriteMark,
           texMark)
    OPERATIONS(OnInfo, OnLastSeason, OnInvite)
};

}  // namespace bowling
