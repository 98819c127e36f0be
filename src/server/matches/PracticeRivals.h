#pragma once

#include "server/matches/Rival.h"

namespace bowling {

/// Rivals whose throws are drawn by lot: a straight ball, and pins that fall when it arrives.
class PracticeRivals final : public Rivals {
public:
    std::unique_ptr<Rival> For(const Player& player, const StageInfo& stage) override;

private:
    int last = 0;
};

}  // namespace bowling
