// A few friends in the lobby, a match with each one touch away, and the next reward for inviting more. They stand in the
// menu's template alone.
#include "core/CommonDefine.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/math/Random.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/versus/ChallengerPicture.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/FriendManager.h"
#include "social/friends/InviteFriendManager.h"
#include "ui/UIUtility.h"

namespace bowling {

// Shows one friend's picture and whether he is online, and challenges him on a touch. Only his uid
// is kept: he is looked up anew at every change and touch, so whoever the manager no longer finds
// is neither marked online nor challenged.
class PanelMainMenuFriendsPictureSlot final : public SceneComponent {
public:
    void Play(const FriendInfo& info) {
        m_uid = info.uid;
        texPicture->Show(info.facebookId);
        Show();
    }

private:
    void OnEnabled() override {
        // Changes go unheard while the slot is disabled, so it listens again and then catches up
        // at once.
        FriendManager::Changed += Bind<&PanelMainMenuFriendsPictureSlot::Show>(this);
        Show();
    }
    void OnDisabled() override { FriendManager::Changed -= Bind<&PanelMainMenuFriendsPictureSlot::Show>(this); }
    void Show() {
        const FriendInfo* info = FriendManager::Instance()->GetFriendInfo(m_uid);
        goWiFiOn->SetActive(info && info->isOnline);
    }
    void OnFriend() {
        if (const FriendInfo* info = FriendManager::Instance()->GetFriendInfo(m_uid)) PlayWithFriendsUI::Challenge(*info);
    }

    std::string            m_uid;
    Ref<ChallengerPicture> texPicture;
    Ref<Object>            goWiFiOn;
    FIELDS(texPicture, goWiFiOn)
    OPERATIONS(OnFriend)
};
COMPONENT(PanelMainMenuFriendsPictureSlot, Component)

/// Four at most, others each time the lobby opens.
class PanelMainMenuFriendsPicture final : public SceneComponent {
    void OnEnabled() override {
        FriendManager::ListChanged += Bind<&PanelMainMenuFriendsPicture::Play>(this);
        FriendManager::Changed += Bind<&PanelMainMenuFriendsPicture::Play>(this);  // one may be blocked now
        // With nobody remembered, the count below no longer matches as soon as there is a friend,
        // and so a new draw is made.
        m_shown.clear();
        Play();
    }
    void OnDisabled() override {
        FriendManager::ListChanged -= Bind<&PanelMainMenuFriendsPicture::Play>(this);
        FriendManager::Changed -= Bind<&PanelMainMenuFriendsPicture::Play>(this);
    }

    // Runs on opening and at every change of the friends, which may come often. So it first checks
    // whether those shown can stay, and builds the slots anew only if not.
    void Play() {
        constexpr size_t slotCountMax = 4;
        // The template itself is never seen; only its copies are.
        originalSlot->SetActive(false);
        std::vector<FriendInfo> friends;
        for (const FriendInfo& one : FriendManager::Instance()->FriendInfos())
            if (one.isAccept && !one.isBlocked) friends.push_back(one);
        // Stands before the early return, so that it is right even when the slots are left alone.
        objHaveFriends->SetActive(!friends.empty());
        // Whoever is looked at stays, until he is no friend any more.
        const bool areThere = std::ranges::all_of(
            m_shown, [&](const std::string& uid) { return std::ranges::find(friends, uid, &FriendInfo::uid) != friends.end(); });
        // Nobody shown may have dropped out, and the number must fit. With 3 shown and a fourth
        // friend accepted, 3 is not 4 and all are drawn anew; with 4 shown and a tenth friend, 4
        // equals 4 and they stay.
        if (areThere && m_shown.size() == std::min(friends.size(), slotCountMax)) return;
        // The list is emptied by the exchange before the old slots are destroyed, so the new ones
        // start from an empty list.
        for (const Ref<Object>& slot : std::exchange(m_listSlot, {})) slot->Destroy();
        m_shown.clear();
        // Shuffled before the cut to four, or friends late in the manager's order would never have
        // a turn.
        Random::Shuffle(friends);
        friends.resize(std::min(friends.size(), slotCountMax));
        for (const FriendInfo& one : friends) {
            m_shown.push_back(one.uid);
            Object* const slot = m_listSlot.emplace_back(originalSlot->Copy(uiGrid));
            slot->SetActive(true);
            slot->Get<PanelMainMenuFriendsPictureSlot>()->Play(one);
        }
    }

    Ref<Object>              uiGrid, originalSlot, objHaveFriends;
    std::vector<Ref<Object>> m_listSlot;
    std::vector<std::string> m_shown;
    FIELDS(uiGrid, originalSlot, objHaveFriends)
};
COMPONENT(PanelMainMenuFriendsPicture, Component)

/// How many invitations the next reward still takes, and what it is.
class PanelMainMenuInviteFriendSticker final : public SceneComponent {
    void OnEnabled() override {
        AccountManager::Changed += Bind<&PanelMainMenuInviteFriendSticker::Show>(this);
        // The number of invitations may have changed while the sticker was disabled.
        Show();
    }
    void OnDisabled() override { AccountManager::Changed -= Bind<&PanelMainMenuInviteFriendSticker::Show>(this); }

    void Show() {
        using CommonDefine::RewardCostType;
        const int                       invited = AccountManager::Instance()->InviteFriendCount;
        AccountRewardManager::RewardRow next;
        // The row is read only once one has been found. A next reward other than gold, chips or
        // tickets counts as none here: the sticker is hidden and the label falls back to its plain
        // text.
        const bool                      isNext = AccountRewardManager::Instance()->GetNextInviteFriendReward(invited, next) &&
                            (next->rewardCostType == RewardCostType::Gold || next->rewardCostType == RewardCostType::Chip ||
                             next->rewardCostType == RewardCostType::Ticket);
        stickerObject->SetActive(isNext);
        if (!isNext) return labelInviteFriendCount->SetKey("Mainmenu_InviteFriendButton");
        UIUtility::SetRewardImage(next->rewardCostType, 0, spriteReward, nullptr);
        labelReward->SetText(CommonDefine::NumberToString(next->rewardCost));
        const int target = AccountRewardManager::GetInviteFriendCount(next->rewardType);
        // With a target of 10 and 7 invited, 3 are still to come. More invited than the target
        // gives 0, not a negative number.
        labelInviteFriendCount->SetText(Localisation::Get("Mainmenu_InviteFriendButton_Count", std::max(target - invited, 0)));
    }
    void OnInvite() {
        AccountManager::Instance()->IsFacebookLogin() ? InviteFriendManager::OpenInviteFriend()
                                                      : FacebookManager::Instance()->Login({}, true);
    }

    Ref<Object> stickerObject;
    Ref<Sprite> spriteReward;
    Ref<Label>  labelReward, labelInviteFriendCount;
    FIELDS(stickerObject, spriteReward, labelReward, labelInviteFriendCount)
    OPERATIONS(OnInvite)
};
COMPONENT(PanelMainMenuInviteFriendSticker, Component)

}  // namespace bowling
