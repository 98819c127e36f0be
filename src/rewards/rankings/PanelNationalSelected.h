#pragma once

#include "engine/widgets/Label.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Tells where the player's country stands.
class PanelNationalSelected final : public UIPopupPanel {
public:
    void SetRank(int rank);

private:
    Ref<Label> labelRank;
    FIELDS(labelRank)
};

}  // namespace bowling
