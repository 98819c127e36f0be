#include "social/friends/FriendRow.h"

#include "data/AccountInfoManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/versus/ChallengerPicture.h"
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
    Refresh();
}
void FriendRow::OnDisabled() {
    FriendManager::Changed -= Bind<&FriendRow::Refresh>(this);
    GiftBoxManager::Changed -= Bind<&FriendRow::Refresh>(this);
}

void FriendRow::Refresh() {
    const FriendInfo* info = Info();
    if (!info) return;
    lblUsername->SetText(UIUtility::SetLabelTextPossible(lblUsername, info->name, info->uid));
    Show(*info);
}

}  // namespace bowling
