/*
 * Draws the week's challenges as nodes on a scrolling map, with the player, his friends and the
 * time left. OnIn either ends the tutorial with its gift or goes through NotifyUpdateServer, which
 * shows a waiting message during an update and otherwise calls SetMap. SetMap counts nodes and
 * states first, because the profile, the friend markers and the scroll position all depend on
 * m_nMapCount and m_nStateCount. Later news of the week or of friends comes in through the two
 * delegates.
 */
#include "modes/challenge/PanelSingleMap.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "modes/challenge/PanelPopupSingleReward.h"
#include "modes/challenge/SingleFriends.h"
#include "modes/challenge/SingleStage.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "shop/offers/PanelPopupHeartOffer.h"
#include "social/friends/DailyPopupUI.h"
#include "social/friends/FriendManager.h"
#include "ui/Patience.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/TimeLeft.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelSingleMap, UIPopupPanel)

static WeeklyChallengeInfo& Week() { return *WeeklyChallengeInfo::Instance(); }

void PanelSingleMap::OnIn(bool isFirstCall) {
    if (isFirstCall) {
        // Bound on the first opening alone, or each further opening would add the handlers again.
        // Both check that the map is active, since news can come while it is closed.
        Week().AddNotifyUpdateServerDelegate(Bind<&PanelSingleMap::NotifyUpdateServer>(this));
        Week().FriendsMoved += Bind<&PanelSingleMap::ShowFriends>(this);
    }
    m_lastUpdateTime      = -1;
    const bool isTutorial = ABTestManager::Instance()->GetTutorialNewVersion() && WeeklyChallengeUI::TutorialChallengeClear;
    // The exchange uses the flag up, so the gift comes once. Outside the tutorial it is not
    // reached and the flag stays as it is.
    if (isTutorial && std::exchange(WeeklyChallengeUI::EndTutorialChallenge, false)) {
        SetMap();
        const CReward chips{RewardType::Chip, 0, ShardConfigInfo::Instance()->TutorialChallengeRewardCnt()};
        return PopupUI::OpenSingleRewardPopup(chips, Bind<&WeeklyChallengeUI::BackBtnClick>(WeeklyChallengeUI::Instance()), true);
    }
    NotifyUpdateServer(Week().bIsUpdateServer());
    OVNetwork::Instance()->RequestOnlineFriendStageInfo();  // they climb while he plays
    if (PanelPopupHeartOffer::_isEnable > 0 && Patience::Take(Patience::Wish))
        UIPopupPanelManager::PlayPopup(Prefabs().panelPopupHeartOffer());
    DailyPopupUI::Open(CommonDefine::DailyLocation::Challenge1);
}

/// Over the map he may have chosen another face.
void PanelSingleMap::OnFocus() { ShowMyPicture(); }

void PanelSingleMap::OnMapBack() { SingleFriends::CloseFriendList(); }

void PanelSingleMap::NotifyUpdateServer(bool IsUpdate) {
    if (!_activeSelf()) return;
    m_ObjUpdateServerMsg->SetActive(IsUpdate);
    if (!IsUpdate) SetMap();
}

// ---- the nodes -----------------------------------------------------------------------------------------------------

void PanelSingleMap::SetMap() {
    OnHideRewardBox();
    const auto& list = Week().listWeeklyChallengeInfo();
    // The smallest of three limits counts: 30 node objects, 25 listed challenges and a configured
    // total of 20 give 20 nodes, and the other 10 are switched off below.
    const auto  places =
        std::min({m_arrStage.size(), list.size(), static_cast<size_t>(ShardConfigInfo::Instance()->ChallengeTotalCount())});
    m_nMapCount   = static_cast<int>(places);
    m_nStateCount = static_cast<int>(Week().DicWeeklyChallengeState().size());
    SetMyProfile(m_nStateCount);
    for (size_t i = 0; i < m_arrStage.size(); ++i) {
        SingleStage& stage = *m_arrStage[i];
        stage.SetActive(i < places);
        if (i >= places) continue;
        const int   id    = list[i].i32ChallengeID;
        const auto* state = Week().GetState(id);
        stage.SetInfo(list[i], this);
        // The number of states serves as an index too: with 4 of them, nodes 0 to 3 get their
        // stored state, node 4 gets a blank one with just its id as the next to play, and later
        // nodes get none.
        if (static_cast<int>(i) < m_nStateCount && state) stage.SetState(*state);
        if (static_cast<int>(i) == m_nStateCount) stage.SetState({.i32ChallengeID = id});
    }
    ShowFriends();
    // The flag is tested last, so it is used up only when every shown node is cleared; until then
    // it waits for a later drawing.
    if (m_nMapCount > 0 && m_nStateCount >= m_nMapCount && std::exchange(bClearGame, false)) Congratulate();
    // Several drawings in a row leave one pending scroll, not one for each.
    Cancel<&PanelSingleMap::UpdateScroll>();
    CallLater<&PanelSingleMap::UpdateScroll>(0);  // the list knows its bar then, and nobody has seen the map yet
}

void PanelSingleMap::SetMyProfile(int StateCount) {
    m_tfOrgMyProfile->SetActive(m_nMapCount > 0);
    // The effect marks the next challenge, so it disappears when none is left.
    m_tfOrgCurPosEffect->SetActive(StateCount < m_nMapCount);
    ShowMyPicture();
}

void PanelSingleMap::ShowMyPicture() {
    m_tfOrgMyProfile->GetBelow<Picture>(Among::All)->texture = AccountManager::Instance()->ProfileTexture;
}

/// All challenges of the week are cleared.
void PanelSingleMap::Congratulate() {
    const auto mine = RankManager::Instance()->MyInfo(RankingType::Single, static_cast<uint8_t>(ESCORE_TYPE::ClearStage));
    if (!mine) return;
    const std::string message = LocalMgr::Get("PanelSingleMap_ClearPopup", mine->Ranking);
    const CReward&    reward  = mine->RankingReward;
    if (reward.Type == RewardType::None) return PopupUI::OpenCongratulations(message);
    PopupUI::OpenChallengeAllClearRewardBox(reward.Type, reward.Key, reward.Value, message);
}

const WeeklyChallengeInfo::Friends* PanelSingleMap::FriendsAt(int challenge) {
    // During an update of the friends the answer is the same as for nobody, so no markers are made
    // from half-loaded data; ShowFriends has to run again afterwards.
    return FriendManager::Instance()->IsUpdatingFriendInfo() ? nullptr : Week().GetFriendState(challenge);
}

/// And the player, who makes room for them. They may come over the map, and a new week tells of them when it is drawn already.
void PanelSingleMap::ShowFriends() {
    // Before the check, so that old markers go even when the map is closed or empty.
    CleaFriendSlots();
    if (!_activeSelf() || m_nMapCount == 0) return;
    const auto& list = Week().listWeeklyChallengeInfo();
    // The list is measured again, since it may have become shorter after SetMap counted the nodes.
    for (int node = 0; node < std::min(m_nMapCount, static_cast<int>(list.size())); ++node)
        if (const auto* friends = FriendsAt(list[static_cast<size_t>(node)].i32ChallengeID)) MakeFriendSlot(*friends, node);
    // With 7 states the player stands on node 7. With 20 of 20 cleared, index 20 would lie past
    // the end, so he stays on node 19.
    m_arrStage[static_cast<size_t>(std::min(m_nStateCount, m_nMapCount - 1))]->SetMyProfile();
}

/// Markers lie over all nodes, for they open.
void PanelSingleMap::MakeFriendSlot(const std::vector<CNetWeeklyChallengeFriendState>& info, int nSlotIndex) {
    // The list must hold at least one friend, as front() is read. Friends on the player's current
    // challenge step aside for him; elsewhere they stand in the middle.
    const bool isWithMe = info.front().i32ChallengeID == Week().CurChallengeID();
    Object*    marker   = m_tfOrgFriendProfile->Copy(m_tfOrgMyProfile->Parent());
    marker->SetPosition(
        m_arrStage[static_cast<size_t>(nSlotIndex)]->GetProfileTransform()->ToWorld({isWithMe ? Aside : 0, 0, 0}));
    marker->SetName(Format("Friend{0:000}", nSlotIndex));
    marker->SetActive(true);
    marker->Get<SingleFriends>()->SetFriend(info);
    m_listFriendSlot.emplace_back(marker);
}

void PanelSingleMap::CleaFriendSlots() {
    for (const Ref<Object>& marker : m_listFriendSlot)
        if (marker) marker->Destroy();
    m_listFriendSlot.clear();
}

/// The player's node stays in sight, about the third from below; 1 is the beginning of the map, which is as long in a week with
/// fewer challenges.
void PanelSingleMap::UpdateScroll() {
    const auto height = [this](int node) { return m_arrStage[static_cast<size_t>(node)]->_position().y; };
    const int  last = static_cast<int>(m_arrStage.size()) - 1, mine = std::min(m_nStateCount, m_nMapCount);
    float      value = 1;
    // This test comes first because it also catches an array of one node or none, for which the
    // division below would have no distance or height would read past the end.
    if (mine >= last)
        value = 0;
    else if (mine > 5)
        value = (height(last) - height(mine) + height(3) - height(0)) / (height(last) - height(0));
    // Example with 31 nodes 100 apart: at node 12 the value is (3000 - 1200 + 300) / 3000 = 0.7.
    // Up to node 5 it stays 1, and from node 30 on it is 0.
    m_UIScrollBar->SetValue(value);
    m_UIScrollBar->Redraw();
}

// ---- around them ---------------------------------------------------------------------------------------------------

void PanelSingleMap::UpdateRemainTime() {
    const int left = static_cast<int>(Week().NextUpdateRemainTime());
    // Runs at every update but writes only when the whole second changes. The -1 from OnIn forces
    // a first text as long as the time left is not negative.
    if (std::exchange(m_lastUpdateTime, left) == left) return;
    m_labelUpdateTime->SetText(TimeLeft::Clock(left));
}

void PanelSingleMap::OnShowRewardBox(Object* anchor, const WeeklyRewardInfo& reward) {
    m_tfRewardBox->SetActive(true);
    m_tfRewardBox->SetInfo(reward);
    m_tfRewardBox->SetPosition(anchor->Position());
}

void PanelSingleMap::OnHideRewardBox() { m_tfRewardBox->SetActive(false); }

}  // namespace bowling
