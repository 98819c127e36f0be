// Last-season ranking popup.
#pragma once

#include "protocol/Records.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupLastTotalRanking : public UIPopupPanel {
public:
    void SetRankingType(RankingType type) { m_type = type; }

private:
    RankingType m_type{};
};

}  // namespace bowling
