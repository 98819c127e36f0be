// The ball on the opponent's lane of quick fire.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class BowlingBallOpponentCtr final : public SceneComponent {
public:
    Object* AddBallAsset(const std::string&) { return nullptr; }
    void    Stop() {}
};

}  // namespace bowling
