/*
 * Draws one node of the weekly map and runs its play button and its gift. SetInfo puts the node
 * back to its grey, unreached look, and SetState then adds the player's progress, so SetInfo has
 * to run first. The gift goes from a touch to a server request, then to the box's clip and at last
 * to the reward popup. The flags for received and asking, together with the pending later call,
 * tell how far that has come, and drawing a new week cuts it short.
 */
#include "modes/challenge/SingleStage.h"

#include "core/DownloadAssetManager.h"
#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/challenge/PanelPopupSingleStagePlay.h"
#include "modes/challenge/PanelSingleMap.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelSingleStarSlot, Component)
COMPONENT(SingleStage, Component)

static const Color clrRoadGreen = Color::Hex(0x47B45F), clrGreen = Color::Hex(0x9FE135), clrGray = Color::Hex(0x808080),
                   clrLandMarkGray = Color::Hex(0x6E6E6E);

static constexpr float Dim = 0.55f;  // of a road that nobody has walked

void PanelSingleStarSlot::SetScore(int nScore) {
    const int stars = StarsOf(nScore);
    SetActive(stars > 0);
    // The counter starts at 1 and exactly one picture matches: with two stars the second picture
    // is on and the first and third are off.
    for (int i = 1; const Ref<Object>& picture : m_UISpriteStarSlot) picture->SetActive(i++ == stars);
}

// ---- what it shows -------------------------------------------------------------------------------------------------

void SingleStage::SetInfo(const CNetWeeklyChallenge& challenge, PanelSingleMap* map) {
    // Must run before the flags below are reset, since it still needs to know whether the previous
    // challenge has a request or clip under way.
    ForgetGift();
    m_PanelSingleMap      = map;
    m_challenge           = challenge;
    const bool  isByScore = ABTestManager::Instance()->GetChallengeNewRewardEnable();
    const auto* rewards   = WeeklyChallengeReward::Instance()->GetWeeklyRewardInfo(challenge.i32ChallengeID, isByScore);
    // A challenge without rewards leaves this empty, which hides the box below and keeps
    // OnShowRewardBox from reading it.
    m_WeeklyRewardInfo    = rewards ? std::optional(rewards->front()) : std::nullopt;
    m_bIsClear = m_bIsRecvReward = false;
    if (const auto stage = StageInfoManager::Instance()->GetStageInfo(challenge.i32StageID))
        m_UISpriteLandMark->texture =
            DownloadAssetManager::Instance()->GetAsset<Texture>(stage->assetID, AssetBundleDefine::stage_icon_name);
    m_ObjRoad->color              = clrGray;
    m_ObjRoad->alpha              = Dim;
    Owner()->Get<Widget>()->touch = false;
    m_ObjRewardBox->SetActive(m_WeeklyRewardInfo.has_value());
    m_ObjRewardBox->Get<ClipPlayer>()->Play("SingleRewardDefault");
    if (m_PanelSingleStarSlot) m_PanelSingleStarSlot->SetActive(false);
    SetReached(false);
}

void SingleStage::SetState(const CNetWeeklyChallengeState& state) {
    m_bIsClear      = state.bIsClear;
    m_bIsRecvReward = state.bIsRecvReward;
    SetReached(true);
    // A reached node can be touched for play only while it is uncleared; the early return below
    // then leaves the road grey and dim.
    Owner()->Get<Widget>()->touch = !m_bIsClear;
    if (!m_bIsClear) return;
    // The best score counts only when rewards go by score; otherwise 0 is passed on.
    SetStarScore(ABTestManager::Instance()->GetChallengeNewRewardEnable() ? state.i32BestScore : 0);
    m_ObjRoad->color = clrRoadGreen;
    m_ObjRoad->alpha = 1;
    if (m_bIsRecvReward)
        m_ObjRewardBox->SetActive(false);
    else
        m_ObjRewardBox->Get<ClipPlayer>()->Play("SingleRewardEnable");
}

void SingleStage::SetReached(bool isReached) {
    m_ImageStage->color = m_LbStageNum->color = isReached ? clrGreen : clrGray;
    m_UISpriteLandMark->color                 = isReached ? Color() : clrLandMarkGray;
    if (isReached) return m_AniLandMark->Play();
    m_AniLandMark->Stop();
    m_AniLandMark->Restore();
}

void SingleStage::SetStarScore(int nScore) {
    // The slot is copied from the map's template once and reused afterwards, so SetInfo must have
    // stored the map before this runs.
    if (!m_PanelSingleStarSlot)
        m_PanelSingleStarSlot = m_PanelSingleMap->StarTemplate()->Copy(m_tfStarPos, Vec3())->Get<PanelSingleStarSlot>();
    m_PanelSingleStarSlot->SetScore(nScore);
}

/// He makes room for friends who stand here too.
void SingleStage::SetMyProfile() {
    // With friends on the node the player's picture shifts by Aside to the left in the node's
    // local space, which ToWorld then converts. Alone, he stands exactly on the profile position.
    const Vec3 aside = PanelSingleMap::FriendsAt(m_challenge.i32ChallengeID) ? Vec3(-PanelSingleMap::Aside, 0, 0) : Vec3();
    m_PanelSingleMap->SetPosMyProfile(m_tfProfilePos->ToWorld(aside));
    m_PanelSingleMap->SetCurPosEffect(_position());
}

// ---- what it does --------------------------------------------------------------------------------------------------

void SingleStage::OnPlay() {
    if (AccountManager::Instance()->Stamina < 1) return PopupUI::OpenStaminaNeededPopup();
    WeeklyChallengeUI::Play(m_challenge.i32ChallengeID, m_challenge.i32StageID, m_challenge.i32MissionGroupID);
}

void SingleStage::OnGift() {
    constexpr float LongestWait = 10;
    if (!m_bIsClear || m_bIsRecvReward) return;
    // Marked as received before the server has answered, so a second touch ends at the check above
    // instead of sending another request. OnNoAnswer or an empty answer takes the mark back.
    m_bIsRecvReward = m_isAsking = true;
    UIPopupPanelManager::Instance()->OpenTouchDefence(LongestWait);
    UIPopupPanelManager::Instance()->SetInvokeTouchDefenceDelegate(Bind<&SingleStage::OnNoAnswer>(this));
    m_PanelSingleMap->RewardBoxAudioPlay();
    // The listener is registered before the request goes out, so the answer finds it in place.
    OVNetwork::Instance()->SetNotifyWeeklyChallengeReward(Bind<&SingleStage::OnNotifyWeeklyChallengeReward>(this));
    OVNetwork::Instance()->WeeklyChallengeRewardReq(m_challenge.i32ChallengeID);
}

void SingleStage::OnNotifyWeeklyChallengeReward(const std::vector<CReward>& rewards) {
    const float length = m_ObjRewardBox->Get<ClipPlayer>()->Length("SingleRewardTouch");
    m_isAsking         = false;
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    // An empty list means nothing was paid, so the gift can be asked for again.
    m_bIsRecvReward = !rewards.empty();
    if (rewards.empty()) return;
    // Stored before the check for visibility, so the shared progress knows of the payment even
    // when the map has been left.
    WeeklyChallengeInfo::Instance()->SetRewardState(m_challenge.i32ChallengeID, true);
    if (!_activeInHierarchy()) return;  // he did not wait for it
    m_Reward = rewards.front();
    // The block outlasts the clip by a second, and EndRewarAni normally lifts it earlier: a clip
    // of 2 seconds asks for 3, but is released after 2.
    UIPopupPanelManager::Instance()->OpenTouchDefence(length + 1);
    m_ObjRewardBox->Get<ClipPlayer>()->Play("SingleRewardTouch");
    CallLater<&SingleStage::EndRewarAni>(length);
}

void SingleStage::EndRewarAni() {
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    m_ObjRewardBox->SetActive(false);
    // Taking the reward out of the member while reading it means that it is shown once.
    if (const auto reward = std::exchange(m_Reward, {})) PopupUI::OpenSingleRewardPopup(*reward, {}, false);
}

/// A new week is drawn: what belongs to the last one must not take away its gifts.
void SingleStage::ForgetGift() {
    // Only a node that is still waiting removes the listener, since OVNetwork is shared and
    // another node may have set its own.
    if (std::exchange(m_isAsking, false)) OVNetwork::Instance()->SetNotifyWeeklyChallengeReward({});
    // Without a pending call no clip is running, so there is no touch block of this node's clip to
    // lift and no reward to drop.
    if (!IsPending<&SingleStage::EndRewarAni>()) return;
    Cancel<&SingleStage::EndRewarAni>();
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    m_Reward.reset();
}

void SingleStage::OnShowRewardBox(bool isPressed) {
    // The preview is for uncleared nodes; after clearing, the box is there to be opened. Pressing
    // shows the contents and letting go hides them.
    if (m_bIsClear || !m_WeeklyRewardInfo) return;
    if (isPressed) return m_PanelSingleMap->OnShowRewardBox(m_tfRewardBoxPos, *m_WeeklyRewardInfo);
    m_PanelSingleMap->OnHideRewardBox();
}

}  // namespace bowling
