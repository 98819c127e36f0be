#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupChallengeRankingRewardSlot;

/// What each challenge of the week gives.
class PanelPopupChallengeReward final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;

    Ref<PanelPopupChallengeRankingRewardSlot> originalObject;
    Ref<Object>                               uiTable;
    std::vector<Ref<Object>>                  m_listSlot;
    FIELDS(originalObject, uiTable)
};

}  // namespace bowling
