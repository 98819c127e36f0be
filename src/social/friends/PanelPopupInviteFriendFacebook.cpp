/*
 * Lets the player tick friends and invite them together, and shows how far his invitations have
 * brought him. OnIn fetches the friends once and builds a row for each, and the rows find their
 * friend by his place in that list. The ticks live in the popup, not in the rows: a touch goes to
 * Tick, ShowTicks updates the buttons and raises Ticked, and each row then asks IsTicked. Inviting
 * hands the ticked tokens to InviteFriendManager, which closes the popup once they are out.
 */
#include "social/friends/PanelPopupInviteFriendFacebook.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "social/friends/FriendManager.h"
#include "social/friends/PanelPopupInviteFriendsList.h"

namespace bowling {

COMPONENT(PanelPopupInviteFriendFacebook, UIPopupPanel)

/// So many friends bring a reward: it has been paid, it comes next, or it is far off.
class PanelPlayWithFriendsInviteFriendsRewardSlot final : public SceneComponent {
    // Taken before OnEnabled can recolour the label, so that a slot which is no longer next can
    // get its own colour back.
    void Wake() override { m_usualColor = labelReward->color; }
    void OnEnabled() override {
        AccountRewardManager::RewardRow next;
        const int                       invited = AccountManager::Instance()->InviteFriendCount;
        AccountRewardManager::Instance()->GetNextInviteFriendReward(invited, next);
        // Without a next reward the test stops at the null check. With 4 invited, a target of 3 is
        // paid, and one of 5 is next if the manager names it so.
        const bool isNext = next && AccountRewardManager::GetInviteFriendCount(next->rewardType) == target,
                   isPaid = invited >= target;
        goComplete->SetActive(isPaid);
        goNext->SetActive(isNext);
        labelReward->color = isNext ? nextColor : m_usualColor;
        // Both labels get the number, but only one is shown: the first for paid and next, the
        // second for what is far off.
        for (const Ref<Label>& count : {lblTargetFriendCount, lblFarFriendCount}) count->SetText(std::to_string(target));
        lblTargetFriendCount->SetActive(isPaid || isNext);
        lblFarFriendCount->SetActive(!isPaid && !isNext);
    }

    int         target = 0;
    Color       nextColor, m_usualColor;
    Ref<Object> goComplete, goNext;
    Ref<Label>  lblTargetFriendCount, lblFarFriendCount, labelReward;
    FIELDS(target, nextColor, goComplete, goNext, lblTargetFriendCount, lblFarFriendCount, labelReward)
};
COMPONENT(PanelPlayWithFriendsInviteFriendsRewardSlot, Component)

/// Somebody to tick; his whole card takes the touch.
class PanelPopupInviteFriendFacebookSlot final : public SceneComponent {
public:
    void Play(const FacebookInvitableFriend& info) {
        m_inviteToken = info.inviteToken;
        texPicture->Show(info);
        lblUsername->SetText(info.name);
        // From here on the row follows changes made elsewhere, such as a tick on all; Show then
        // sets its first state.
        Popup().Ticked += Bind<&PanelPopupInviteFriendFacebookSlot::Show>(this);
        Show();
    }

private:
    PanelPopupInviteFriendFacebook& Popup() { return *Owner()->GetAbove<PanelPopupInviteFriendFacebook>(); }
    void                            Show() { checkboxSelect->SetActive(Popup().IsTicked(m_inviteToken)); }
    void                            OnTick() { Popup().Tick(m_inviteToken); }

    std::string        m_inviteToken;
    Ref<InvitableFace> texPicture;
    Ref<Label>         lblUsername;
    Ref<Object>        checkboxSelect;
    FIELDS(texPicture, lblUsername, checkboxSelect)
    OPERATIONS(OnTick)
};
COMPONENT(PanelPopupInviteFriendFacebookSlot, Component)

void PanelPopupInviteFriendFacebook::OnIn(bool) {
    friendOriginalSlot->SetActive(false);
    ShowRewards();
    m_friends = InviteFriendManager::Invitable();
    // The rows of an earlier opening would otherwise still be called.
    Ticked.Clear();
    friendUiGrid->AllRemoveScrollContent();
    for (const FacebookInvitableFriend& one : m_friends)
        friendUiGrid->AddScrollContent(std::make_shared<UIScrollContent>(UIScrollContent{
            // Count is read before the row is added, so it is the row's index in m_friends. That
            // list must not change while the rows stand.
            friendUiGrid->Count(), one.inviteToken, friendOriginalSlot, Bind<&PanelPopupInviteFriendFacebook::OnFriend>(this)}));
    friendUiGrid->CalculateBounds();
    friendUiGrid->Refresh();
    list->MoveTo({});
    goNobody->SetActive(m_friends.empty());
    // Comes last, when the friends and rows are there to be ticked.
    TickAll();
}
void PanelPopupInviteFriendFacebook::OnOut() { friendUiGrid->AllRemoveScrollContent(); }

void PanelPopupInviteFriendFacebook::ShowRewards() {
    const ShardConfigInfo& config  = *ShardConfigInfo::Instance();
    const int              invited = AccountManager::Instance()->InviteFriendCount;
    rewards->SetActive(config.CanRecvFacebookInviteReward());
    goNoReward->SetActive(!config.CanRecvFacebookInviteReward());
    lblInviteCount->SetText(LocalMgr::Get("PlayWithFriends_InvitedCount", LocalMgr::Get("Number", invited)));
    lblInviteFacebookCount->SetText(LocalMgr::Get("PlayWithFriends_InvitedFacebookCount", FriendManager::FBFriendCount()));
    goRewardChip->SetActive(config.CanRecvFacebookInviteReward());
    labelRewardChip->SetText(LocalMgr::Get("InviteEach", config.InviteRewardChip()));

    // From the middle of one step to that of the next, each a sixth of it, whatever their numbers.
    constexpr int Targets[] = {0, 3, 5, 10, 20, 30, 40};
    // Each step adds between 0 and 1. With 4 invited, the first is full and the second, from 3 to
    // 5, is half done: 1.5 in all.
    float         reached   = 0;
    for (size_t i = 1; i < std::size(Targets); ++i)
        reached +=
            std::clamp(static_cast<float>(invited - Targets[i - 1]) / static_cast<float>(Targets[i] - Targets[i - 1]), 0.f, 1.f);
    // Half a step is taken off, so 1.5 becomes 1 of 6. Below one step the half of it is larger and
    // is used instead, so the bar starts at 0 and does not go negative: 3 invited give 0.5 of 6.
    // At 40 the bar is set full, as the formula would stop at 5.5.
    steps->SetValue(reached > 5.99f ? 1 : std::max(reached - 0.5f, reached / 2) / 6);
}

void PanelPopupInviteFriendFacebook::OnFriend(UIScrollContent& content, Object* slot) {
    slot->Get<PanelPopupInviteFriendFacebookSlot>()->Play(m_friends[static_cast<size_t>(content.nIndex)]);
}

/// Who has invited all that he can today reads so when he invites more.
static size_t MostOf(const std::vector<FacebookInvitableFriend>& friends) {
    const size_t left = InviteFriendManager::LeftToday();
    // With 3 left and 10 friends it is 3; with 20 left it is 10; with none left it is all 10.
    return left ? std::min(left, friends.size()) : friends.size();
}

void PanelPopupInviteFriendFacebook::Tick(const std::string& inviteToken) {
    // Erase returns 0 if the token was not there, and then it is added. No limit holds here: the
    // player can tick more than today allows, and Invite cuts the rest.
    if (!m_ticked.erase(inviteToken)) m_ticked.insert(inviteToken);
    ShowTicks();
}
void PanelPopupInviteFriendFacebook::OnSelectAll() {
    // Anything short of the most counts as not all, so the first press fills up and the next one
    // clears.
    if (m_ticked.size() < MostOf(m_friends)) return TickAll();
    m_ticked.clear();
    ShowTicks();
}
void PanelPopupInviteFriendFacebook::TickAll() {
    m_ticked.clear();
    for (const FacebookInvitableFriend& one : m_friends)
        if (m_ticked.size() < MostOf(m_friends)) m_ticked.insert(one.inviteToken);
    ShowTicks();
}
void PanelPopupInviteFriendFacebook::ShowTicks() {
    goAllTicked->SetActive(!m_friends.empty() && m_ticked.size() >= MostOf(m_friends));
    btnInvite->SetEnabled(!m_ticked.empty());
    // Raised after the set has changed, since the rows read it back at once.
    Ticked();
}

void PanelPopupInviteFriendFacebook::OnInvite() {
    // The set hands over its tokens in sorted order, so that order, not the list's, decides who is
    // left out when too many are ticked. The popup closes only on success.
    InviteFriendManager::Instance()->Invite({m_ticked.begin(), m_ticked.end()},
                                            Bind<&PanelPopupInviteFriendFacebook::OutNow>(this));
}

}  // namespace bowling
