// What a match has brought, and what comes next.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

/// The phase says which buttons there are, and what they do.
class PanelResult final : public UIPopupPanel {
public:
    Ref<Widget> btnRematch, btnFindRegame, btnLeave;

    /// Nobody is there to hear.
    void UpdateChat(bool isOn) { (void)isOn; }

private:
    FIELDS(btnRematch, btnFindRegame, btnLeave)
};

}  // namespace bowling
