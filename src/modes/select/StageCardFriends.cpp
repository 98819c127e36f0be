/*
 * Puts up to three friends, drawn at random from those on a stage, on its card and starts a battle
 * against the one touched. StageCardFriends::Play asks FriendManager who is there, drops the
 * absent, and copies a slot for each friend drawn; the slot keeps the friend's uid and the stage's
 * number. While enabled, the list follows FriendManager::Changed and hides or shows the slots it
 * has, without drawing new ones. A touch reaches OnFriend, which looks up stage and friend afresh
 * and leads to the battle or to the chip shop.
 */
#include "modes/select/StageCardFriends.h"

#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/define/Modes.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/math/Random.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/StageManager.h"
#include "shop/frame/ShopUI.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/FriendManager.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(StageCardFriends, Component)
COMPONENT(StageCardFriend, Component)

using CommonDefine::GameMode;
using CommonDefine::StageType;

// The one test of presence for both drawing and refreshing: null for a uid without a record, for a
// friend offline and for a blocked one.
static const FriendInfo* PresentFriend(const std::string& uid) {
    const FriendInfo* info = FriendManager::Instance()->GetFriendInfo(uid);
    return info && info->isOnline && !info->isBlocked ? info : nullptr;
}

void StageCardFriends::OnEnabled() { FriendManager::Changed += Bind<&StageCardFriends::ShowPresent>(this); }
void StageCardFriends::OnDisabled() { FriendManager::Changed -= Bind<&StageCardFriends::ShowPresent>(this); }

// Slots are hidden, not destroyed, so a friend who comes back online reappears in his old place.
void StageCardFriends::ShowPresent() {
    for (const Ref<Object>& slot : m_listSlot) slot->SetActive(slot->Get<StageCardFriend>()->IsPresent());
}

void StageCardFriends::Play(int stageID) {
    constexpr int MostShown = 3;
    SetActive(true);
    for (const Ref<Object>& slot : m_listSlot) slot->Destroy();
    m_listSlot.clear();
    originalSlot->SetActive(false);
    std::vector<std::string> uids = FriendManager::Instance()->GetStageUser(stageID);
    // Has to come before the draw: the loop below dereferences PresentFriend without a test.
    std::erase_if(uids, [](const std::string& uid) { return !PresentFriend(uid); });
    for (int i = 0; i < MostShown && !uids.empty(); ++i) {
        const auto drawn = uids.begin() + Random::Range(0, static_cast<int>(uids.size()));
        m_listSlot.emplace_back(originalSlot->Copy(uiGrid));
        m_listSlot.back()->SetActive(true);
        m_listSlot.back()->Get<StageCardFriend>()->Play(*PresentFriend(*drawn), stageID);
        // Drawn without putting back, so nobody appears twice; with two uids the loop ends after
        // two slots.
        uids.erase(drawn);
    }
}

void StageCardFriend::Play(const FriendInfo& info, int stageID) {
    m_uid               = info.uid;
    m_stageID           = stageID;
    // Set before the request, so that an answer replaces the default picture and not the other way
    // round. Without a Facebook id, or if the answer brings no picture, the default stays.
    texProfile->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    if (!info.facebookId.empty())
        FacebookManager::Instance()->GetUserProfileTexture(info.facebookId, Bind<&StageCardFriend::OnPicture>(this));
}

bool StageCardFriend::IsPresent() const { return PresentFriend(m_uid) != nullptr; }

void StageCardFriend::OnPicture(bool isThere, std::shared_ptr<Texture> picture) {
    if (isThere) texProfile->texture = std::move(picture);
}

void StageCardFriend::OnFriend() {
    const auto        stage    = StageInfoManager::Instance()->GetStageInfo(m_stageID);
    const FriendInfo* opponent = FriendManager::Instance()->GetFriendInfo(m_uid);
    if (!stage || !opponent) return;  // a friend may play where this game has no hall
    if (!stage->IsPlayPossibleChip(AccountManager::Instance()->Chip)) {
        ShopUI::OpenChipShop();
        return AudioManager::Instance()->PlayAudioClip(cannotJoinAudioClip, AudioType::Effect);
    }
    // The opponent is named first, since PlayBattle is given nothing but the stage.
    PlayWithFriendManager::Instance()->ReadyFriendBattle(
        {opponent->uid, opponent->pid, opponent->name, opponent->facebookId, opponent->countryCode}, false);
    PlayWithFriendsUI::PlayBattle(*stage);
}

}  // namespace bowling
