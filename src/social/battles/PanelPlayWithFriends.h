// The friends screen: who asks to be a friend, who is there, how the player stands against each, and whom he can invite.
#pragma once

#include "ui/UIPopupPanel.h"
#include "ui/UIScrollSection.h"

namespace engine {
class Button;
class Label;
class ScrollView;
class TextInput;
}  // namespace engine

namespace bowling {

struct FacebookInvitableFriend;
struct FriendInfo;

/// One long list of three parts, each with a head of its own.
class PanelPlayWithFriends final : public UIPopupPanel {
public:
    /// Rows offer to block their friends, and blocked ones are there too.
    bool isFriendListEdit() const { return m_isFriendListEdit; }
    /// Does he want to be friends with who asks? The row may have gone before he has decided.
    void Answer(const FriendInfo& asking);

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnUpdate() override;

    // ---- the list
    void    OnNews();
    Routine UpdateFriends();
    void    CreateFriendList();
    void    CreateAddFriends();
    void    CreateInviteFriend();
    void    ClearList();
    void    Add(UIScrollSection& section, const Ref<Object>& row, const std::vector<std::string>& ids,
                const UIScrollContent::OnInitContent& fill = {});
    void    OnFriend(UIScrollContent& content, Object* row);
    void    OnInvitable(UIScrollContent& content, Object* row);
    void    SearchFiltering();
    void    ShowReward();

    // ---- what is pressed
    void OnInvite();
    void OnInviteAll();
    void OnConnect();
    void OnConnected(bool isSuccess);
    void OnSearchNew();
    void OnWakeUp();
    void OnWhatsApp();
    void OnEdit();
    void OnBack();
    void Accept();
    void Decline();

    bool                                 m_isFriendListEdit = false;
    bool                                 m_isNew            = false;  // its list begins at the top
    std::string                          m_searchText;
    std::string                          m_askingUID;
    int                                  m_askingPID      = 0;
    float                                m_prevSearchTime = 0;
    std::vector<FacebookInvitableFriend> m_InviteFriend;
    RoutineHandle                        m_update;

    Ref<ScrollView>      m_pUIScrollView;
    Ref<UIScrollBuilder> m_pUIScrollBuilder;
    Ref<UIScrollSection> m_pHeadFriendListSection, m_pFriendListSection, m_pHeadAddFriendsSection, m_pAddFriendsSection,
        m_pHeadInviteFriendsSection, m_pInviteFriendsSection;
    Ref<Object> m_goHeadFriendList, m_goFacebookLogin, m_goSleepFriends, m_goFriendListSlot, m_goHeadAddFriend, m_goAddFriendSlot,
        m_goHeadInviteFriend, m_goInviteFriendSlot;
    Ref<TextInput> inputSearch;
    Ref<Label>     labelInviteMsg, labelInvitationRewardReset;
    Ref<Object>    btnWhatsApp, goLoading;

    FIELDS(m_pUIScrollView, m_pUIScrollBuilder, m_pHeadFriendListSection, m_pFriendListSection, m_pHeadAddFriendsSection,
           m_pAddFriendsSection, m_pHeadInviteFriendsSection, m_pInviteFriendsSection, m_goHeadFriendList, m_goFacebookLogin,
           m_goSleepFriends, m_goFriendListSlot, m_goHeadAddFriend, m_goAddFriendSlot, m_goHeadInviteFriend, m_goInviteFriendSlot,
           inputSearch, labelInviteMsg, labelInvitationRewardReset, btnWhatsApp, goLoading)
    OPERATIONS(OnInvite, OnInviteAll, OnConnect, OnSearchNew, OnWakeUp, OnWhatsApp, OnEdit, OnBack)
};

}  // namespace bowling
