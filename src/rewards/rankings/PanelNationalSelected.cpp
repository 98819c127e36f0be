/*
 * Writes the given rank into a localised sentence and shows that on the label.
 */
#include "rewards/rankings/PanelNationalSelected.h"

#include "engine/text/Localisation.h"

namespace bowling {

COMPONENT(PanelNationalSelected, UIPopupPanel)

void PanelNationalSelected::SetRank(int rank) {
    labelRank->SetText(Localisation::Get("PanelNationalSelected_LabelRanking", rank));
}

}  // namespace bowling
