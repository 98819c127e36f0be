/*
 * Puts one friend's face, flag and name on a row. Play stores the uid, and each later step looks
 * the friend up again by it, so the row keeps no record that could grow old. The face and flag are
 * set in Play alone, while news about friends or gift boxes leads to Refresh, which ends in Show,
 * where a derived row adds its own part.
 */
#include "social/friends/FriendRow.h"

#include "data/AccountInfoManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/versus/ChallengerPicture.h"
#include "social/gifts/FriendGifts.h"
#include "social/gifts/GiftBoxManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(FriendRow, Component)

void FriendRow::Play(const std::string& uid) {
    m_uid                  = uid;
    const FriendInfo* info = Info();
    if (!info) return;
    texPicture->Show(info->facebookId);
    if (texFlag) texFlag->texture = AccountInfoManager::LoadFlagTexture(info->countryCode);
    Refresh();
}

void FriendRow::OnEnabled() {
    FriendManager::Changed += Bind<&FriendRow::Refresh>(this);
    GiftBoxManager::Changed += Bind<&FriendRow::Refresh>(this);
    FriendGifts::Sent += Bind<&FriendRow::OnSent>(this);
    // News that came while the row was disabled went unheard, so the row is drawn again here.
    Refresh();
}
void FriendRow::OnDisabled() {
    FriendManager::Changed -= Bind<&FriendRow::Refresh>(this);
    GiftBoxManager::Changed -= Bind<&FriendRow::Refresh>(this);
    FriendGifts::Sent -= Bind<&FriendRow::OnSent>(this);
}

void FriendRow::Refresh() {
    const FriendInfo* info = Info();
    // For a uid that is no longer a friend's, the old text stays.
    if (!info) return;
    lblUsername->SetText(UIUtility::SetLabelTextPossible(lblUsername, info->name, info->uid));
    Show(*info);
}

/// It flies to his face, where the list has a clip for that.
void FriendRow::OnSent(const std::string& uid, RewardType what, bool isRequest) {
    // The enabled rows all hear of a gift, so the uid picks the one that moves.
    ClipPlayer* const clips = _animation();
    if (clips && uid == m_uid) clips->Play(std::string(NameOf(what)) + (isRequest ? "Asked" : "Given"));
}

}  // namespace bowling
