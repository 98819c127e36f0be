// Lobby rank panels and quick-fire entry.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelNationalSelected : public UIPopupPanel {
public:
    void SetRank(int rank) { m_rank = rank; }

private:
    int m_rank = 0;
};

}  // namespace bowling
