/*
 * Shows the like button while the stored count is below 1, and hides it after a press that went
 * through. The preference is only read here.
 */
#include "core/SceneComponent.h"
#include "core/define/Preferences.h"
#include "data/AccountManager.h"
#include "engine/storage/Preferences.h"
#include "net/game/OVNetwork.h"
#include "social/network/FacebookManager.h"

namespace bowling {

/// Likes the game's page in the social network, once on each device.
class LikeButton final : public SceneComponent {
    void OnEnabled() override { btnLike->SetActive(Preferences::Get(CommonDefine::playerpref_FBLike, 0) < 1); }
    void OnLike() {
        // Without a login the press just opens it; the like then takes another press.
        if (!AccountManager::Instance()->IsFacebookLogin()) return FacebookManager::Instance()->Login({}, true);
        FacebookManager::FacebookPageLike();
        OVNetwork::Instance()->NotifyFacebookLikeIt();
        btnLike->SetActive(false);
    }

    Ref<Object> btnLike;
    FIELDS(btnLike)
    OPERATIONS(OnLike)
};
COMPONENT(LikeButton, Component)

}  // namespace bowling
