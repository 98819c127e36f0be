/*
 * Sets the popup's text by a key built from the ranking type's name.
 */
#include "rewards/rankings/PanelPopupRankingInfo.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelPopupRankingInfo, UIPopupPanel)

void PanelPopupRankingInfo::SetType(RankingType type) { labelText->SetKey("RankingInfo_" + std::string(NameOf(type))); }

}  // namespace bowling
