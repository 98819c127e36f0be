#include "match/result/PanelResultYouGotBonus.h"

#include "core/define/Modes.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "modes/obstacles/QuestionBoxManager.h"

namespace bowling {

COMPONENT(PanelResultYouGotBonus, UIPopupPanel)

void PanelResultYouGotBonus::OnIn(bool) {
    const auto& boxes = QuestionBoxManager::Instance()->GetCurrentGamePlayQuestionBoxInfos();
    strip->SetActive(!boxes.empty());
    std::vector<int64_t> sums(labels.size());
    for (const auto& box : boxes)
        if (const auto type = static_cast<size_t>(box->type); type < sums.size()) sums[type] += box->amount;
    for (size_t i = 0; i < labels.size(); ++i) {
        labels[i]->Owner()->Parent()->SetActive(sums[i] > 0);
        labels[i]->SetText(Localisation::Get("Number", sums[i]));
    }
}

}  // namespace bowling
