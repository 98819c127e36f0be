#pragma once

#include "server/matches/Rival.h"

namespace bowling {

/// Rivals who only say what their throws have felled: nobody sees them roll.
class PracticeRivals final : public Rivals {
public:
    std::unique_ptr<Rival> For(const Player& player, const StageInfo& stage) override;

private:
    int last = 0;
};

}  // namespace bowling
