/*
 * Works out whom the player can invite, sends the invitations and deals with the answer. The ways
 * to invite meet in Invite, which cuts the tokens to the day's number and passes them to
 * FacebookManager; OnInviteFriendsComplete then tells the waiting caller and the lists. Where some
 * had been invited before, their names are fetched and shown by OnNames. One pending action and
 * one mark serve the whole singleton, and each new Invite overwrites them.
 */
#include "social/friends/InviteFriendManager.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/math/Random.h"
#include "engine/widgets/Label.h"
#include "social/friends/FriendManager.h"
#include "ui/PopupUI.h"

namespace bowling {

void InviteFriendManager::OpenInviteFriend() {
    constexpr int LastStep = 40;
    AccountManager::Instance()->InviteFriendCount < LastStep ? PopupUI::OpenInviteFriendFacebook(false)
                                                             : PopupUI::OpenMaxInvite();
}

std::vector<FacebookInvitableFriend> InviteFriendManager::Invitable() {
    constexpr int Most = 50;
    // A copy, so that the erasing below leaves the network's own list whole.
    auto          list = FacebookManager::Instance()->InvitableFriendList();
    std::erase_if(list, [&](const FacebookInvitableFriend& one) {
        const auto& invited = AccountManager::Instance()->InvitedFriendList;
        return std::ranges::find(invited, one.inviteToken) != invited.end();
    });
    const int count = static_cast<int>(list.size());
    if (count <= Most) return list;
    // The start is drawn so that fifty still follow it: of 60 friends, a start of 10 takes the
    // last fifty.
    const auto first = list.begin() + Random::Range(0, count - Most + 1);
    return {first, first + Most};
}

size_t InviteFriendManager::LeftToday() {
    // The difference is held at 0 before the cast: 12 sent of 10 would otherwise turn from -2 into
    // a huge unsigned number.
    return static_cast<size_t>(
        std::max(ShardConfigInfo::Instance()->MaxDailyInviteCnt() - AccountManager::Instance()->DailyInviteCnt, 0));
}

void InviteFriendManager::InviteAll() {
    Ids tokens;
    for (const FacebookInvitableFriend& one : Invitable()) tokens.push_back(one.inviteToken);
    Instance()->Invite(tokens);
}

void InviteFriendManager::Invite(Ids inviteTokens, const Action<>& done) {
    if (inviteTokens.empty()) return;
    if (!LeftToday())
        return PopupUI::OpenNotice(LocalMgr::Get("PanelPopupFail_Notice"), LocalMgr::Get("PanelPopupFail_MaxDailyInviteCnt"));
    // It only ever shortens: of 8 tokens with 5 left today, the first 5 go out.
    inviteTokens.resize(std::min(inviteTokens.size(), LeftToday()));
    m_done      = done;
    m_isFromRow = false;
    FacebookManager::Instance()->InviteFriend(LocalMgr::Get("FacebookInvite_Message1"), inviteTokens,
                                              Bind<&InviteFriendManager::OnInviteFriendsComplete>(this));
}

void InviteFriendManager::InviteOne(const std::string& inviteToken) {
    Invite({inviteToken});
    // Invite has just lowered this mark, so it can be raised only afterwards.
    m_isFromRow = true;
}

void InviteFriendManager::OnInviteFriendsComplete(bool isSuccess, const Ids& invited, const Ids& invitedBefore) {
    constexpr int   Many    = 20;
    constexpr float Longest = 7;
    if (!isSuccess) return;
    // The member is emptied before the action runs, so it runs once, and an action that starts
    // another Invite does not lose the new one.
    std::exchange(m_done, {})();
    FriendManager::ListChanged();
    if (!invitedBefore.empty()) {
        // Touches are held off until OnNames arrives, or for seven seconds at most.
        PopupUI::OpenTouchDefence(Longest);
        return FacebookManager::Instance()->GetListUserName(invitedBefore, Bind<&InviteFriendManager::OnNames>(this));
    }
    // The server has not counted them yet.
    const int total = AccountManager::Instance()->InviteFriendCount + static_cast<int>(invited.size());
    // With 18 counted and 3 just sent, the total is 21 and the thanks appear.
    if (total > Many && !m_isFromRow) PopupUI::OpenMaxInvite();
}

void InviteFriendManager::OnNames(bool isSuccess, const std::vector<std::string>& names) {
    PopupUI::CloseTouchDefence();
    if (isSuccess) PopupUI::OpenAlreadyInvitedFriendsList(names);
}

void InviteFriendManager::ShowReward(Label& line) {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // Capped, so the line does not read 12 of 10.
    const int  most = config.MaxDailyInviteCnt(), today = std::min<int>(AccountManager::Instance()->DailyInviteCnt, most);
    const bool isTold = !config.FBInviteTextRemoveGift() && config.InviteRewardChip() > 0;
    line.Owner()->Parent()->FindBelow("rewardChip")->SetActive(isTold);
    line.SetText(isTold ? LocalMgr::Get("PanelPlaywithFriends_RewardChip", config.InviteRewardChip(), today, most)
                        : LocalMgr::Get("InviteTeaser_NoReward"));
}

}  // namespace bowling
