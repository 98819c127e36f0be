/*
 * Builds the friends screen as one scrolling list of requests, friends and people to invite, and
 * handles its buttons. News of the friends, a changed search or a switch of the edit mode all go
 * to OnNews, which restarts the routine UpdateFriends. That waits for complete data and for a
 * screen nobody touches, then clears the sections and fills them anew. The sections hold ids and a
 * row template, and the rows get their data through OnFriend and OnInvitable. Presses mostly lead
 * on to popups, the login or the server.
 */
#include "social/battles/PanelPlayWithFriends.h"

#include "core/AppUtility.h"
#include "core/DesignDataLocalization.h"
#include "core/TimeHelper.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/input/Input.h"
#include "engine/text/Unicode.h"
#include "engine/text/Words.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextInput.h"
#include "net/game/OVNetwork.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/FriendRow.h"
#include "social/friends/FriendWords.h"
#include "social/friends/InviteFriendManager.h"
#include "social/friends/PanelPopupInviteFriendsList.h"
#include "social/friends/PanelPopupSleepFriends.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPlayWithFriends, UIPopupPanel)

void PanelPlayWithFriends::OnIn(bool isFirstCall) {
    if (isFirstCall) {
        // Who asks to be a friend stands on top: below a dozen friends nobody would find him.
        for (const Ref<UIScrollSection>& section : {m_pHeadAddFriendsSection, m_pAddFriendsSection, m_pHeadFriendListSection,
                                                    m_pFriendListSection, m_pHeadInviteFriendsSection, m_pInviteFriendsSection})
            m_pUIScrollBuilder->AddScrollSection(section);
        // These objects are the templates that Add hands to the sections, so they must not show
        // themselves.
        for (Object* row :
             {m_goHeadFriendList.Get(), m_goFacebookLogin.Get(), m_goSleepFriends.Get(), m_goFriendListSlot.Get(),
              m_goHeadAddFriend.Get(), m_goAddFriendSlot.Get(), m_goHeadInviteFriend.Get(), m_goInviteFriendSlot.Get()})
            row->SetActive(false);
        // Bound once, at the first opening, and not released in OnOut. News therefore also comes
        // while the screen is closed, which is why OnNews checks first.
        FriendManager::ListChanged += Bind<&PanelPlayWithFriends::OnNews>(this);
        AccountManager::Changed += Bind<&PanelPlayWithFriends::ShowReward>(this);
    }
    m_isFriendListEdit = false;
    m_searchText       = "";
    m_prevSearchTime   = TimeHelper::time();
    // The field and m_searchText are emptied together. If they differed, SearchFiltering would
    // take it for a new search and build the list again.
    inputSearch->SetText("");
    labelInvitationRewardReset->SetText(DesignDataLocalization::Instance()->Get("RefInvitationReward_Reset1"));
    btnWhatsApp->SetActive(AppUtility::IsAppInstalled("com.whatsapp"));
    ShowReward();
    // Must be set before OnNews, whose routine uses it to begin at the top.
    m_isNew = true;
    OnNews();
}

void PanelPlayWithFriends::OnOut() {
    // Stopped before clearing, or a routine still waiting for data would fill the list of a closed
    // screen.
    Stop(m_update);
    ClearList();
}

void PanelPlayWithFriends::OnUpdate() {
    SearchFiltering();
    if (IsBackPressed()) OnBack();
}
void PanelPlayWithFriends::OnBack() { PlayWithFriendsUI::BackBtnClick(); }

void PanelPlayWithFriends::ShowReward() { InviteFriendManager::ShowReward(*labelInviteMsg); }

// ---- the list ------------------------------------------------------------------------------------------------------

void PanelPlayWithFriends::OnNews() {
    if (!_activeSelf() || IsLeaving()) return;
    // At most one update runs. A newer one starts from the beginning, so a burst of news doesn't
    // fill the list several times over.
    Stop(m_update);
    m_update = Run(UpdateFriends());
}

Routine PanelPlayWithFriends::UpdateFriends() {
    FriendManager& friends = *FriendManager::Instance();
    // Fetches just when the data is neither complete nor already on its way, since each restart of
    // the routine passes here.
    if (!friends.IsUpdateFriendComplete() && !friends.IsUpdatingFriendInfo()) friends.UpdateFriendInfo();
    goLoading->SetActive(!friends.IsUpdateFriendComplete());
    co_await Until([&friends] { return friends.IsUpdateFriendComplete(); });
    goLoading->SetActive(false);
    co_await Until([] { return Input::Touches().empty(); });  // whoever is about to press a row finds it where it was
    // Read after the waits, because the list may be scrolled during them, and before ClearList
    // takes the rows away. From here to Reposition nothing waits, so no frame shows a half-filled
    // list.
    const Vec3 place = m_pUIScrollView->Owner()->LocalPosition();
    ClearList();
    CreateFriendList();
    CreateAddFriends();
    CreateInviteFriend();
    m_pUIScrollBuilder->Reposition();
    // The flag is cleared at this late point on purpose: if the first update is stopped while
    // waiting, the one that replaces it still begins at the top.
    if (std::exchange(m_isNew, false)) co_return m_pUIScrollView->MoveTo({});  // what has just opened has no size yet
    m_pUIScrollView->MoveTo(place);
    m_pUIScrollView->Restrict();
}

void PanelPlayWithFriends::ClearList() {
    for (const Ref<UIScrollSection>& section : {m_pHeadFriendListSection, m_pFriendListSection, m_pHeadAddFriendsSection,
                                                m_pAddFriendsSection, m_pHeadInviteFriendsSection, m_pInviteFriendsSection})
        section->AllRemoveScrollContent();
}

// The index goes on from what the section already holds. With the login row at 0, the first friend
// gets 1, so friends must be found by id and not by index. Heads and single rows pass no fill, as
// their content doesn't change.
void PanelPlayWithFriends::Add(UIScrollSection& section, const Ref<Object>& row, const std::vector<std::string>& ids,
                               const UIScrollContent::OnInitContent& fill) {
    for (const std::string& id : ids)
        section.AddScrollContent(std::make_shared<UIScrollContent>(UIScrollContent{section.Count(), id, row, fill}));
    section.CalculateBounds();
}

void PanelPlayWithFriends::CreateFriendList() {
    // Both sides are folded, and the blanks around the search are dropped: " ANN " finds "Joanna".
    // An empty filter is found in every name, so it lets all of them through.
    const std::string       filter = FoldCase(Trimmed(m_searchText));
    std::vector<FriendInfo> friends;
    // Requests are left out here, and blocked friends appear just in the edit mode, where they can
    // be unblocked.
    for (const FriendInfo& one : FriendManager::Instance()->FriendInfos())
        if (one.isAccept && (m_isFriendListEdit || !one.isBlocked) && FoldCase(one.name).find(filter) != std::string::npos)
            friends.push_back(one);
    std::ranges::sort(friends, SortFriendList);
    std::vector<std::string> ids;
    for (const FriendInfo& one : friends) ids.push_back(one.uid);
    // This head stands even when no friend is left under it, unlike those of the other two parts.
    Add(*m_pHeadFriendListSection, m_goHeadFriendList, {"HeadFriendList"});
    // One extra row at most comes before the friends: the login if there is none, else the offer
    // to wake sleepers. The offer stays away during a search or editing, and when CanWake holds
    // for none of those listed.
    if (!AccountManager::Instance()->IsFacebookLogin())
        Add(*m_pFriendListSection, m_goFacebookLogin, {"FacebookLogin"});
    else if (filter.empty() && !m_isFriendListEdit && std::ranges::any_of(friends, PanelPopupSleepFriends::CanWake))
        Add(*m_pFriendListSection, m_goSleepFriends, {"SleepFriends"});
    Add(*m_pFriendListSection, m_goFriendListSlot, ids, Bind<&PanelPlayWithFriends::OnFriend>(this));
}

// The search doesn't touch the requests. Without any, the head is left out too.
void PanelPlayWithFriends::CreateAddFriends() {
    std::vector<std::string> ids;
    for (const FriendInfo& one : FriendManager::Instance()->FriendInfos())
        if (!one.isAccept) ids.push_back(one.uid);
    if (ids.empty()) return;
    Add(*m_pHeadAddFriendsSection, m_goHeadAddFriend, {"HeadAddFriend"});
    Add(*m_pAddFriendsSection, m_goAddFriendSlot, ids, Bind<&PanelPlayWithFriends::OnFriend>(this));
}

void PanelPlayWithFriends::CreateInviteFriend() {
    // Kept as a member because the rows are filled later and read it by index. It is replaced just
    // after ClearList, so no old row can point into the new list.
    m_InviteFriend = InviteFriendManager::Invitable();
    if (m_InviteFriend.empty()) return;
    std::vector<std::string> ids;
    for (const FacebookInvitableFriend& one : m_InviteFriend) ids.push_back(one.inviteToken);
    Add(*m_pHeadInviteFriendsSection, m_goHeadInviteFriend, {"HeadInviteFriend"});
    Add(*m_pInviteFriendsSection, m_goInviteFriendSlot, ids, Bind<&PanelPlayWithFriends::OnInvitable>(this));
}

void PanelPlayWithFriends::OnFriend(UIScrollContent& content, Object* row) { row->Get<FriendRow>()->Play(content.id); }
void PanelPlayWithFriends::OnInvitable(UIScrollContent& content, Object* row) {
    // The index fits m_InviteFriend because its section holds nothing but these rows, in the same
    // order. An extra row before them would shift every one.
    row->Get<PanelPopupInviteFriendsListInviteSlot>()->Play(m_InviteFriend[static_cast<size_t>(content.nIndex)]);
}

/// Not at each letter, but none is lost when the field loses the focus.
void PanelPlayWithFriends::SearchFiltering() {
    constexpr float SearchCycleTime_sec = 2;
    // The time counts from the last search taken over, not from the last letter. If "a" is taken
    // at 10 s, "an" typed at 10.5 s waits until 12 s, or until the field loses the focus. The
    // first letter after a longer pause is taken at once.
    const bool      isTyping            = inputSearch->HasFocus() && TimeHelper::time() - m_prevSearchTime < SearchCycleTime_sec;
    if (isTyping || inputSearch->Text() == m_searchText) return;
    m_prevSearchTime = TimeHelper::time();
    m_searchText     = inputSearch->Text();
    OnNews();
}

// ---- what is pressed -----------------------------------------------------------------------------------------------

void PanelPlayWithFriends::OnInvite() {
    // Without a login this just connects. Success refreshes the list, and the invitation needs
    // another press.
    AccountManager::Instance()->IsFacebookLogin() ? InviteFriendManager::OpenInviteFriend() : OnConnect();
}
void PanelPlayWithFriends::OnInviteAll() { InviteFriendManager::InviteAll(); }
void PanelPlayWithFriends::OnConnect() {
    FacebookManager::Instance()->Login(Bind<&PanelPlayWithFriends::OnConnected>(this), true);
}
void PanelPlayWithFriends::OnConnected(bool isSuccess) {
    if (isSuccess) OnNews();
}
/// Whom he has not found among his friends he need not type again.
void PanelPlayWithFriends::OnSearchNew() { PopupUI::OpenSearchNewPlayer(inputSearch->Text()); }
void PanelPlayWithFriends::OnWakeUp() { PopupUI::OpenSleepFriendPopup(); }
void PanelPlayWithFriends::OnWhatsApp() {
    // A false result means that the app didn't open, and the player is told so.
    if (!AppUtility::WhatsAppOpenURL(LocalMgr::Get("Whatsapp_MSG")))
        PopupUI::OpenNotice(LocalMgr::Get("PanelPopupFail_Notice"), LocalMgr::Get("Whatsapp_None"));
}
void PanelPlayWithFriends::Answer(const FriendInfo& asking) {
    // The ids are copied, as Accept and Decline run later and can't rely on the reference. There
    // is one pair, so a further call replaces the one before.
    m_askingUID = asking.uid;
    m_askingPID = asking.pid;
    PopupUI::OpenAcceptFriendRequest(asking.name, Bind<&PanelPlayWithFriends::Accept>(this),
                                     Bind<&PanelPlayWithFriends::Decline>(this));
}
void PanelPlayWithFriends::Accept() { OVNetwork::Instance()->AcceptInviteInGameFriendReq(m_askingUID, m_askingPID); }
void PanelPlayWithFriends::Decline() { OVNetwork::Instance()->RefuseInviteInGameFriendReq(m_askingUID, m_askingPID); }
void PanelPlayWithFriends::OnEdit() {
    m_isFriendListEdit = !m_isFriendListEdit;
    // The list is built again, not just redrawn, since blocked friends come or go with the mode.
    // The scroll position is kept.
    OnNews();
}

}  // namespace bowling
