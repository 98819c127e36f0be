/*
 * Adds up by kind what the question boxes of the match gave, writes each sum to its label, and
 * hides labels without a sum, or the strip if all are empty.
 */
#include "match/result/PanelResultYouGotBonus.h"

#include "core/define/Modes.h"
#include "core/define/Shop.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "modes/obstacles/QuestionBoxManager.h"

namespace bowling {

COMPONENT(PanelResultYouGotBonus, UIPopupPanel)

using Type = CommonDefine::QuestionBoxType;

/// Reversed steering is nothing to take home.
static bool IsKept(const QuestionBoxInfo& box) { return box.type != Type::Invalid && box.type != Type::TiltReverse; }

void PanelResultYouGotBonus::OnIn(bool) {
    std::vector<int64_t> sums(labels.size());
    for (const auto& box : QuestionBoxManager::Instance()->GetCurrentGamePlayQuestionBoxInfos()) {
        // The box type is the index of the label, but items need two: SizeUp takes the type's own
        // place, another item the next one.
        const bool isShield = box->type == Type::InGameItem && box->itemId != static_cast<int>(CommonDefine::InGameItem::SizeUp);
        // A kind without a label makes at throw instead of writing past the end.
        if (IsKept(*box)) sums.at(static_cast<size_t>(box->type) + isShield) += box->amount;
    }
    for (size_t i = 0; i < labels.size(); ++i) {
        labels[i]->Owner()->Parent()->SetActive(sums[i] > 0);
        labels[i]->SetText(Localisation::Get("Number", sums[i]));
    }
    strip->SetActive(std::ranges::any_of(sums, [](int64_t sum) { return sum > 0; }));
}

}  // namespace bowling
