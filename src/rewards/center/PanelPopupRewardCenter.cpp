/*
 * Runs the reward center popup, which switches between a page of free chips and a page for
 * inviting friends. Account changes and frame updates drive it: Refresh decides which rewards are
 * on view, while OnUpdate compares the collect state and the remaining seconds with what was last
 * shown and redraws on a difference. A collected reward comes back as an acknowledgement from the
 * network, and a login or a post as an event of the microblog. Handlers added in OnIn or along the
 * way are taken off in OnOut, so that the closed popup is not called.
 */
#include "rewards/center/PanelPopupRewardCenter.h"

#include "core/AudioManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/AdManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/services/Microblog.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "rewards/center/RewardCenterInvitations.h"
#include "rewards/center/RewardVideoTile.h"
#include "services/GDPRManager.h"
#include "services/GameZephyn.h"
#include "ui/Doors.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelPopupRewardCenter, UIPopupPanel)

using Reason = CommonDefine::RewardType;

void PanelPopupRewardCenter::OnIn(bool) {
    AccountManager::Changed += Bind<&PanelPopupRewardCenter::Refresh>(this);
    OVNetwork::Instance()->AddCollectChipAck(Bind<&PanelPopupRewardCenter::OnCollected>(this));
    // Forced, because m_tapType may still hold this page from the last opening, and the buttons
    // and amounts would then stay as they were.
    SelectTap(TapType::GetFreeChips, true);
}

void PanelPopupRewardCenter::OnOut() {
    AccountManager::Changed -= Bind<&PanelPopupRewardCenter::Refresh>(this);
    OVNetwork::Instance()->DeleteCollectChipAck(Bind<&PanelPopupRewardCenter::OnCollected>(this));
    // Who signs in there later, for something else, has not asked for this post.
    Service<Microblog>().OnLoggedIn -= Bind<&PanelPopupRewardCenter::OnMicroblog>(this);
    Service<Microblog>().OnPosted -= Bind<&PanelPopupRewardCenter::OnPosted>(this);
}

void PanelPopupRewardCenter::SelectTap(TapType type, bool isForceUpdate) {
    if (std::exchange(m_tapType, type) == type && !isForceUpdate) return;
    const bool isFree = type == TapType::GetFreeChips;
    checkboxGetFreeChips->SetOn(isFree);
    checkboxInviteFriends->SetOn(!isFree);
    goFreeChips->SetActive(isFree);
    goInviteFriends->SetActive(!isFree);
    // The invitation page fills itself; the rest below belongs to the free page and runs again
    // when the player comes back to it.
    if (!isFree) return goInviteFriends->UpdateFriendList();
    Refresh();
    ShowCollect(AccountManager::Instance()->IsInCollectTime());
}

void PanelPopupRewardCenter::Refresh() {
    bool hasFilms = false;
    for (RewardVideoTile* tile :
         {slotWatchVideo.Get(), slotWatchVideoDiamond.Get(), slotWatchVideoSizeUp.Get(), slotWatchVideoGutter.Get()}) {
        tile->Show();
        // Show settles whether the tile is active, so its state is read after that; one visible
        // tile is enough to keep the rewards block.
        hasFilms |= tile->_activeSelf();
    }
    const AccountRewardManager& table = *AccountRewardManager::Instance();
    // There is no row while the login reward is not possible, so the test of row also covers that
    // case. The button needs the shard's permission on top.
    const auto row       = table.IsRewardPossible(Reason::TwitterLogin) ? table.GetRewardInfo(Reason::TwitterLogin) : nullptr;
    const bool hasBlog   = row && ShardConfigInfo::Instance()->CanRecvReward();
    const bool hasOffers = AccountManager::Instance()->IsViewOfferForTapjoy;
    btnTwitterLogin->SetActive(hasBlog);
    btnCashOfferwall->SetActive(hasOffers);
    goOthers->SetActive(hasBlog || hasOffers);
    rewards->SetActive(hasFilms || hasBlog || hasOffers);
    if (row) labelTwitterLogin->SetText(LocalMgr::Get("PopupRewardCenter_TwitterLogin", row->rewardCost));
}

// ---- chips every few hours -----------------------------------------------------------------------------------------

void PanelPopupRewardCenter::OnUpdate() {
    const bool isNewDay = AccountManager::Instance()->IsInContinueRewardTime();
    // A change in either direction counts, so the rewards are drawn again when this state begins
    // and when it ends.
    if (std::exchange(m_isNewDay, isNewDay) != isNewDay) Refresh();
    if (m_tapType != TapType::GetFreeChips) return;
    // In every frame: the whole seconds have come to 0 before the chips are there.
    if (const bool isDue = AccountManager::Instance()->IsInCollectTime(); isDue != m_isDue) ShowCollect(isDue);
    // The cast drops fractions: 59.8 and 59.1 both give 59, and the label is set once for the two
    // frames.
    const int left = static_cast<int>(AccountManager::Instance()->RemainCollectTime());
    if (std::exchange(m_lastTime, left) == left) return;
    labelTime->SetText(TimeLeft::Clock(left));
}

void PanelPopupRewardCenter::ShowCollect(bool isDue) {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    m_isDue                       = isDue;
    slotCollect->SetActive(config.IsColletingOn());
    labelCollect->SetText(LocalMgr::Get("BtnOption_CollectChip", config.CollectingReward()));
    labelCash->SetText(LocalMgr::Get("Number", config.CollectingCoolTimeResetCost()));
    // While collecting is on, exactly one of the two buttons shows; while it is off, neither does.
    btnCollect->SetActive(config.IsColletingOn() && isDue);
    btnEarly->SetActive(config.IsColletingOn() && !isDue);
    goFreeChips->Play(isDue ? "RisingChipsCollect" : "RisingChipJustTime");
}

/// However often he presses, the server pays once.
void PanelPopupRewardCenter::OnCollect() { OVNetwork::Instance()->CollectChipReq(CommonDefine::CollectType::After_CoolTime); }
void PanelPopupRewardCenter::OnEarly() { doors::Show(PrefabManager::Entry::panelPopupWhyWait); }

void PanelPopupRewardCenter::OnCollected() {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // The old value tells the two ways apart: due chips pay CollectingReward, and chips taken
    // early pay CollectingCoolTimeResetReward. Clearing it also keeps OnUpdate from calling
    // ShowCollect, and so from replacing this clip, until the chips are due again.
    const bool             wasDue = std::exchange(m_isDue, false);
    labelCollect->SetText(
        LocalMgr::Get("BtnOption_CollectChip", wasDue ? config.CollectingReward() : config.CollectingCoolTimeResetReward()));
    btnCollect->SetActive(false);
    btnEarly->SetActive(true);
    goFreeChips->Play(wasDue ? "RisingChips5000" : "RisingChipsTimer");
}

// ---- other firms' offers, which pay in cash --------------------------------------------------------------------------

void PanelPopupRewardCenter::OnCashOfferwall() {
    GDPRManager::Instance()->ClickGetAd(Bind<&PanelPopupRewardCenter::OpenOffers>(this), "offerwall", false);
}
void PanelPopupRewardCenter::OpenOffers(bool isAllowed) {
    constexpr uint8_t OffersForCash = 2;
    // Without consent nothing is reported and no offer wall opens.
    if (!isAllowed) return;
    OVNetwork::Instance()->NotifyOfferwallClick(OffersForCash);
    AdManager::Instance()->TapjoyOfferWall(true);
}

// ---- the microblog -------------------------------------------------------------------------------------------------

void PanelPopupRewardCenter::OnTwitterLogin() {
    Microblog& blog = Service<Microblog>();
    // Taken off first, so that a second press before the login is done does not leave two handlers
    // waiting.
    blog.OnLoggedIn -= Bind<&PanelPopupRewardCenter::OnMicroblog>(this);
    if (blog.IsLoggedIn()) return OnMicroblog({});
    blog.OnLoggedIn += Bind<&PanelPopupRewardCenter::OnMicroblog>(this);
    blog.ShowLogin();
}

void PanelPopupRewardCenter::OnMicroblog(const std::string&) {
    Microblog& blog = Service<Microblog>();
    // One login leads to one post: this handler and OnPosted take themselves off as they run. The
    // server is told of the login only while the reward is still possible, but the post goes out
    // either way.
    blog.OnLoggedIn -= Bind<&PanelPopupRewardCenter::OnMicroblog>(this);
    if (AccountRewardManager::Instance()->IsRewardPossible(Reason::TwitterLogin)) OVNetwork::Instance()->NotifyTwitterLogin();
    blog.OnPosted -= Bind<&PanelPopupRewardCenter::OnPosted>(this);
    blog.OnPosted += Bind<&PanelPopupRewardCenter::OnPosted>(this);
    blog.Post(LocalMgr::Get("PopupRewardCenter_TwitterLoginPost"), "");
}

void PanelPopupRewardCenter::OnPosted(const Json&) {
    Service<Microblog>().OnPosted -= Bind<&PanelPopupRewardCenter::OnPosted>(this);
    GameZephyn::Instance()->EventShare(true, "twitter", "reward_center");
}

}  // namespace bowling
