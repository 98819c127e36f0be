/*
 * Shows star pictures and a friend's photo. A star count picks one picture from the slot, while a
 * non-empty Facebook ID is kept and its texture requested; the callback replaces the picture only
 * on success.
 */
#include "modes/challenge/SagaMarks.h"

#include "engine/widgets/Sprite.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(PanelSagaStarSlot, Component)
COMPONENT(PanelSagaFriendInfo, Component)

void PanelSagaStarSlot::SetStarCount(int star_count) {
    SetActive(star_count > 0);
    for (int i = 1; const Ref<Object>& star : m_StarSlot) star->SetActive(i++ == star_count);
}

void PanelSagaFriendInfo::SetProfile(const std::string& strFacebookUID) {
    if (strFacebookUID.empty()) return;
    m_FacebookUID = strFacebookUID;
    FacebookManager::Instance()->GetUserProfileTexture(strFacebookUID, Bind<&PanelSagaFriendInfo::OnPicture>(this));
}
void PanelSagaFriendInfo::OnPicture(bool isThere, std::shared_ptr<Texture> picture) {
    if (isThere) m_texPicture->texture = std::move(picture);
}

}  // namespace bowling
