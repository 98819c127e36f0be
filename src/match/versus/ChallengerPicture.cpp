/*
 * Puts the default face on the picture beside this component, then asks for the Facebook one,
 * which replaces it through a callback.
 */
#include "match/versus/ChallengerPicture.h"

#include "data/AccountInfoManager.h"
#include "engine/widgets/Sprite.h"
#include "social/network/FacebookManager.h"

namespace bowling {

COMPONENT(ChallengerPicture, Component)

void ChallengerPicture::Show(const std::string& facebookId) {
    Owner()->Get<Picture>()->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    FacebookManager::Instance()->GetUserProfileTexture(facebookId, Bind<&ChallengerPicture::OnPicture>(this));
}

// If the request fails, the default face set by Show simply stays.
void ChallengerPicture::OnPicture(bool isThere, std::shared_ptr<Texture> picture) {
    if (isThere) Owner()->Get<Picture>()->texture = std::move(picture);
}

}  // namespace bowling
