// The face of somebody who is no player of a match yet.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

/// The default face stands in until his own has arrived.
class ChallengerPicture final : public SceneComponent {
public:
    void Show(const std::string& facebookId);

private:
    void OnPicture(bool isThere, std::shared_ptr<Texture> picture);
};

}  // namespace bowling
