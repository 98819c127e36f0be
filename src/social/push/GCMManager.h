// Notices that the operator's server sends.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Registers this device for them at each sign-in, as soon as the machine's maker has given it a token.
class GCMManager final : public SceneComponent, public SceneSingleton<GCMManager> {
public:
    /// The player by the number on his profile, and the page that takes him.
    void Setup(const std::string& gameId, const std::string& serverAddress);

private:
    void    Wake() override;
    void    Registeration(const std::string& token);
    Routine Register(std::string gameId, std::string serverAddress);
};

}  // namespace bowling
