// Friends of the social network.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Texture;
}

namespace bowling {

class FacebookManager : public OVSingleton<FacebookManager> {
public:
    using TextureCallback = Action<bool, std::shared_ptr<Texture>>;
    /// Answers at once if the picture is there.
    void GetUserProfileTexture(const std::string& facebookId, const TextureCallback& done) {
        (void)facebookId, done(false, nullptr);
    }
};

}  // namespace bowling
