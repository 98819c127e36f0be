/*
 * Searches for players through the game server and lists them with a button to befriend them. A
 * search begins in OnSearch, from the button or as the popup opens, and ends in OnFound, which the
 * server's answer and the timeout both reach. The text last sought keeps the same search from
 * being sent twice. Each slot reads its player from the kept result list by index, and then
 * follows changes in the friend manager by itself.
 */
#include "social/friends/PanelPopupSearchNew.h"

#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/text/Unicode.h"
#include "engine/text/Words.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextInput.h"
#include "match/versus/ChallengerPicture.h"
#include "net/game/OVNetwork.h"
#include "social/friends/FriendManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupSearchNew, UIPopupPanel)

/// Somebody who was found. Strangers can be asked to be friends, once; the others have a mark.
class PanelPopupSearchNewPlayerSlot final : public SceneComponent {
public:
    void Play(const CSearchPlayerInfo& info) {
        m_info = info;
        texPicture->Show(info.strFacebookUID);
        texFlag->texture = AccountInfoManager::LoadFlagTexture(info.strCountryCode);
        lblUsername->SetText(UIUtility::SetLabelTextPossible(lblUsername, info.strNickName, info.strUID.text));
        ShowButton();
    }

private:
    // Bound only while enabled, so a hidden slot is not called when friendships change.
    void OnEnabled() override { FriendManager::Changed += Bind<&PanelPopupSearchNewPlayerSlot::ShowButton>(this); }
    void OnDisabled() override { FriendManager::Changed -= Bind<&PanelPopupSearchNewPlayerSlot::ShowButton>(this); }
    void ShowButton() {
        const FriendManager& friends  = *FriendManager::Instance();
        const bool           isFriend = friends.IsFriend(m_info.i32PID), isAsked = friends.IsInvited(m_info.i32PID);
        // At most one of the three shows. A friend who was also asked has just the friend mark,
        // and the player's own entry gets no button.
        btnAddFriends->SetActive(!isFriend && !isAsked && m_info.i32PID != AccountManager::Instance()->PID);
        goFriend->SetActive(isFriend);
        goAsked->SetActive(isAsked && !isFriend);
    }
    void OnAdd() {
        OVNetwork::Instance()->InviteInGameFriendReq(m_info.i32PID,
                                                     m_info.strFacebookUID.empty() ? m_info.strUID.text : m_info.strNickName);
    }

    CSearchPlayerInfo      m_info;
    Ref<ChallengerPicture> texPicture;
    Ref<Picture>           texFlag;
    Ref<Label>             lblUsername;
    Ref<Object>            btnAddFriends, goFriend, goAsked;
    FIELDS(texPicture, texFlag, lblUsername, btnAddFriends, goFriend, goAsked)
    OPERATIONS(OnAdd)
};
COMPONENT(PanelPopupSearchNewPlayerSlot, Component)

bool PanelPopupSearchNew::CanSearch(std::string_view text) {
    // Digits alone must be exactly nine: "123456789" passes, "12345" does not. Empty text also
    // lands here and fails, as its size is 0.
    constexpr size_t GameIdLength = 9;
    if (text.find_first_not_of("0123456789") == text.npos) return text.size() == GameIdLength;
    // Counts code points, not bytes: a single Chinese character takes three bytes in UTF-8 and is
    // still too short.
    return ToCodePoints(text).size() > 1;
}

void PanelPopupSearchNew::OnIn(bool isFirstCall) {
    if (isFirstCall) {
        searchUserOriginalSlot->SetActive(false);
        // Stays bound while the popup is closed, so OnFound must cope with answers that come late.
        OVNetwork::Instance()->SearchPlayerAck = Bind<&PanelPopupSearchNew::OnFound>(this);
    }
    // Must be cleared before OnSearch below, or opening again with the same name would count as a
    // repeat and find nothing.
    m_prevSearchText.clear();
    inputSearch->SetText(FirstName);
    searchUseruiGrid->AllRemoveScrollContent();
    nowSearchingSlot->SetActive(false);
    noResultSlot->SetActive(false);
    // Also serves as a state: while the help shows, no search is under way and OnFound drops what
    // arrives. OnSearch hides it only if FirstName can be sought; otherwise the help stays.
    goHelp->SetActive(true);
    OnSearch();
}

void PanelPopupSearchNew::OnUpdate() { btnSearch->SetEnabled(CanSearch(Trimmed(inputSearch->Text()))); }

void PanelPopupSearchNew::OnSearch() {
    constexpr float   LongestWait = 10;
    const std::string text(Trimmed(inputSearch->Text()));
    if (text == m_prevSearchText || !CanSearch(text)) return;
    m_prevSearchText = text;
    searchUseruiGrid->AllRemoveScrollContent();
    nowSearchingSlot->SetActive(true);
    noResultSlot->SetActive(false);
    goHelp->SetActive(false);
    OVNetwork::Instance()->ReqeuestSearchPlayer(text);
    // The wait starts anew with each search; a timer left from the one before would cut this one
    // short.
    Cancel<&PanelPopupSearchNew::GiveUp>();
    CallLater<&PanelPopupSearchNew::GiveUp>(LongestWait);
}

/// Who was not found can be sought again: he may have come meanwhile.
void PanelPopupSearchNew::OnFound(const std::vector<CSearchPlayerInfo>& players) {
    if (goHelp->IsSelfActive()) return;  // it was closed meanwhile, and asks anew
    Cancel<&PanelPopupSearchNew::GiveUp>();
    if (players.empty()) m_prevSearchText.clear();
    // Kept before the grid is filled, because OnPlayer looks players up here when a slot is to be
    // shown.
    m_players = players;
    searchUseruiGrid->AllRemoveScrollContent();
    for (const CSearchPlayerInfo& one : m_players)
        searchUseruiGrid->AddScrollContent(std::make_shared<UIScrollContent>(UIScrollContent{
            // The grid was just emptied, so Count() gives 0, 1, 2 and so on, which match the
            // places in m_players.
            searchUseruiGrid->Count(), one.strUID.text, searchUserOriginalSlot, Bind<&PanelPopupSearchNew::OnPlayer>(this)}));
    searchUseruiGrid->CalculateBounds();
    list->StopMomentum();
    list->MoveTo({});
    searchUseruiGrid->Refresh();
    nowSearchingSlot->SetActive(false);
    noResultSlot->SetActive(players.empty());
}

void PanelPopupSearchNew::OnPlayer(UIScrollContent& content, Object* slot) {
    slot->Get<PanelPopupSearchNewPlayerSlot>()->Play(m_players[static_cast<size_t>(content.nIndex)]);
}

}  // namespace bowling
