// Ranking information popups.
#pragma once

#include "protocol/Records.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupRankingInfo : public UIPopupPanel {
public:
    void SetType(RankingType rankType) { m_type = rankType; }

private:
    RankingType m_type{};
};

}  // namespace bowling
