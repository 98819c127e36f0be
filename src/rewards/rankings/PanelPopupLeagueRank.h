// League ranking popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupLeagueRank : public UIPopupPanel {
public:
    enum class TapType { None, TotalWinning, Single };
    void SetEnterTap(TapType tap) { m_enterTap = tap; }

private:
    TapType m_enterTap = TapType::None;
};

}  // namespace bowling
