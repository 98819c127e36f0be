// A friend's challenge on the screen.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Shows who challenges the player, on which stage, and what he has to stake.
class ChallengeUI final : public SceneComponent, public SceneSingleton<ChallengeUI> {
public:
    static void Open();
    static void Close();
    static bool IsOpen() { return Existing() && Existing()->bIsOpend; }

private:
    void Wake() override { Register(this); }

    bool bIsOpend = false;
};

}  // namespace bowling
