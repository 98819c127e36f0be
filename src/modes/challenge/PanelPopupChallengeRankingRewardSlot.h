#pragma once

#include "core/SceneComponent.h"
#include "protocol/Reward.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

struct RankingRewardInfo;
struct WeeklyRewardInfo;

/// What a place in a ranking earns, or a challenge of the week.
class PanelPopupChallengeRankingRewardSlot final : public SceneComponent {
public:
    void Play(const RankingRewardInfo& info);
    void Play(bool bIsClear, int nStageNum, const WeeklyRewardInfo& info);

private:
    void SetReward(const CReward& reward);

    Ref<Label>   labelRank, labelReward, labelScore;
    Ref<Sprite>  spriteReward, spriteMedal;  // the second instead of the figure of one of the best three places
    Ref<Picture> texBall;
    Ref<Object>  goClear;
    bool         isWide = false;  // long amounts have room
    FIELDS(isWide, labelReward, spriteReward, texBall, OPTIONAL(labelRank), OPTIONAL(labelScore), OPTIONAL(goClear),
           OPTIONAL(spriteMedal))
};

}  // namespace bowling
