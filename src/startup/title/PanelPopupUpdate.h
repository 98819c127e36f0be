// The game is too old for the server: there is no way but the store.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

/// Where the game can be had.
void OpenStorePage();

class PanelPopupUpdate final : public UIPopupPanel {
    void OnUpdateNow() { OpenStorePage(); }
    OPERATIONS(OnUpdateNow)
};

}  // namespace bowling
