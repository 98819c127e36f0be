// The game is too old for the server: there is no way but the store.
#pragma once

#include "startup/OutsideLinks.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupUpdate final : public UIPopupPanel {
    void OnUpdateNow() { OpenStorePage(); }
    OPERATIONS(OnUpdateNow)
};

}  // namespace bowling
