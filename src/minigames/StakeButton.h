#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
}

namespace bowling {

/// A stake to choose: what it costs, and what it can win at best.
class StakeButton final : public SceneComponent {
public:
    void Show(const std::string& cost, int64_t best);
    int  Stake() const { return stake; }

    /// The chosen one of them.
    static int ChosenOf(const std::vector<Ref<StakeButton>>& buttons);

private:
    void Wake() override;
    void OnChange(bool isOn);

    int        stake = 1;
    Ref<Label> labelCost, labelBest;
    Color      litCost, litBest, darkCost, darkBest;  // letters on the lit button, and on the others
    FIELDS(stake, labelCost, labelBest, litCost, litBest)
    OPERATIONS(OnChange)
};

}  // namespace bowling
