// Improvement-piece reward popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelGotapieceT : public UIPopupPanel {
public:
    void Play() { In(); }
};

}  // namespace bowling
