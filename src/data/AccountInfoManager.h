// Levels and the pictures of players without one.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Texture;
}

namespace bowling {

class AccountInfoManager : public OVSingleton<AccountInfoManager> {
public:
    std::shared_ptr<Texture> DefaultProfileTexture, DefaultFacebookProfileTexture;

    int GetLevelMaxExp(int) const { return 1; }
};

}  // namespace bowling
