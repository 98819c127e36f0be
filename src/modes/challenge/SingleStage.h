// A node of the weekly challenge's map.
#pragma once

#include "core/SceneComponent.h"
#include "modes/challenge/WeeklyChallengeReward.h"
#include "protocol/TournamentRecords.h"

namespace engine {
class Label;
class Picture;
class Widget;
}  // namespace engine

namespace bowling {

class PanelSingleMap;

/// One, two or three stars for a score.
class PanelSingleStarSlot final : public SceneComponent {
public:
    void SetScore(int nScore);

private:
    std::vector<Ref<Object>> m_UISpriteStarSlot;  // the pictures of one, two and three
    FIELDS(m_UISpriteStarSlot)
};

/// Grey until the player stands here. Then he can play it, and once it is cleared its gift can be opened.
class SingleStage final : public SceneComponent {
public:
    void SetInfo(const CNetWeeklyChallenge& challenge, PanelSingleMap* map);
    void SetState(const CNetWeeklyChallengeState& state);
    /// He stands here.
    void    SetMyProfile();
    Object* GetProfileTransform() const { return m_tfProfilePos; }

private:
    void SetReached(bool isReached);
    void SetStarScore(int nScore);
    void ForgetGift();

    void OnPlay();
    void OnGift();
    void OnNoAnswer() { m_bIsRecvReward = false; }
    void OnNotifyWeeklyChallengeReward(const std::vector<CReward>& rewards);
    void EndRewarAni();
    void OnShowRewardBox(bool isPressed);

    Ref<Object>              m_tfStarPos, m_tfRewardBoxPos, m_tfProfilePos;
    Ref<Object>              m_ObjRewardBox;
    Ref<Widget>              m_ObjRoad;  ///< to the next node
    Ref<Widget>              m_ImageStage;
    Ref<Label>               m_LbStageNum;
    Ref<Picture>             m_UISpriteLandMark;  ///< the alley
    Ref<ClipPlayer>          m_AniLandMark;
    Ref<PanelSingleMap>      m_PanelSingleMap;
    Ref<PanelSingleStarSlot> m_PanelSingleStarSlot;  // made when it is first needed

    CNetWeeklyChallenge             m_challenge;
    std::optional<WeeklyRewardInfo> m_WeeklyRewardInfo;
    std::optional<CReward>          m_Reward;  // paid, and still to be shown
    bool                            m_bIsClear = false, m_bIsRecvReward = false, m_isAsking = false;

    FIELDS(m_tfStarPos, m_tfRewardBoxPos, m_tfProfilePos, m_ObjRewardBox, m_ObjRoad, m_ImageStage, m_LbStageNum,
           m_UISpriteLandMark, m_AniLandMark)
    OPERATIONS(OnPlay, OnGift, OnShowRewardBox)
};

}  // namespace bowling
