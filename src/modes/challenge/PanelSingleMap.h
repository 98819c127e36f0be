// The map of the weekly challenge.
#pragma once

#include "core/AudioManager.h"
#include "protocol/TournamentRecords.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class ScrollBar;
}  // namespace engine

namespace bowling {

class PanelSingleRewardBox;
class SingleStage;
struct WeeklyRewardInfo;

/// The challenges as nodes along a lane: how far the player and his friends have come, and how long the week lasts.
class PanelSingleMap final : public UIPopupPanel {
public:
    inline static bool bClearGame = false;  ///< the last challenge was cleared: the map is to celebrate

    static constexpr float Aside = 32;  ///< so far from the middle stand the player and his friends on one node

    // ---- for its nodes
    void          SetPosMyProfile(Vec3 position) { m_tfOrgMyProfile->SetPosition(position); }
    void          SetCurPosEffect(Vec3 position) { m_tfOrgCurPosEffect->SetPosition(position); }
    void          OnShowRewardBox(Object* anchor, const WeeklyRewardInfo& reward);
    void          OnHideRewardBox();
    void          RewardBoxAudioPlay() { AudioManager::Instance()->PlayAudioClip(RewardBoxAudioClip, AudioType::Effect); }
    const Object* StarTemplate() const { return ObjStar; }
    /// Who stands there; none for nobody.
    static const std::vector<CNetWeeklyChallengeFriendState>* FriendsAt(int challenge);

private:
    void OnIn(bool isFirstCall) override;
    void OnFocus() override;
    void OnUpdate() override { UpdateRemainTime(); }
    void OnMapBack();

    void NotifyUpdateServer(bool IsUpdate);
    void SetMap();
    void SetMyProfile(int StateCount);
    void ShowMyPicture();
    void ShowFriends();
    void MakeFriendSlot(const std::vector<CNetWeeklyChallengeFriendState>& info, int nSlotIndex);
    void CleaFriendSlots();
    void Congratulate();
    void UpdateScroll();
    void UpdateRemainTime();

    Ref<Object>                   ObjStar, m_ObjUpdateServerMsg, m_tfOrgMyProfile, m_tfOrgCurPosEffect, m_tfOrgFriendProfile;
    Ref<PanelSingleRewardBox>     m_tfRewardBox;
    Ref<Label>                    m_labelUpdateTime;
    Ref<ScrollBar>                m_UIScrollBar;
    std::vector<Ref<SingleStage>> m_arrStage;
    AudioManager::Clip            RewardBoxAudioClip;

    std::vector<Ref<Object>> m_listFriendSlot;
    int                      m_nMapCount = 0, m_nStateCount = 0;
    int                      m_lastUpdateTime = -1;  // seconds

    FIELDS(ObjStar, m_ObjUpdateServerMsg, m_tfOrgMyProfile, m_tfOrgCurPosEffect, m_tfOrgFriendProfile, m_tfRewardBox,
           m_labelUpdateTime, m_UIScrollBar, m_arrStage, RewardBoxAudioClip)
    OPERATIONS(OnMapBack)
};

}  // namespace bowling
