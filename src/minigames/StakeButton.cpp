/*
 * Shows one stake of a choice and colours its letters by whether it is lit.
 */
#include "minigames/StakeButton.h"

#include "core/CommonDefine.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(StakeButton, Component)

void StakeButton::Wake() {
    // Only the lit colours are fields; the dark ones are those the labels have at the start. They
    // must be read before OnChange first overwrites them.
    darkCost = labelCost->color;
    darkBest = labelBest->color;
}

void StakeButton::Show(const std::string& cost, int64_t best) {
    labelCost->SetText(cost);
    labelBest->SetText(Localisation::Get("UpTo", CommonDefine::NumberToString(best)));
}

void StakeButton::OnChange(bool isOn) {
    labelCost->color = isOn ? litCost : darkCost;
    labelBest->color = isOn ? litBest : darkBest;
}

// The first lit button wins, and if none is lit the first in the list counts. The list must not be
// empty, and each button needs a Toggle on the same object.
int StakeButton::ChosenOf(const std::vector<Ref<StakeButton>>& buttons) {
    const auto chosen =
        std::ranges::find_if(buttons, [](const auto& one) { return one->Owner()->template Get<Toggle>()->IsOn(); });
    return (chosen == buttons.end() ? buttons.front() : *chosen)->stake;
}

}  // namespace bowling
