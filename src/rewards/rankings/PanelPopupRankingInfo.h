#pragma once

#include "protocol/RankingRecords.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// Tells what a ranking counts and what it pays.
class PanelPopupRankingInfo final : public UIPopupPanel {
public:
    void SetType(RankingType type);

private:
    Ref<Label> labelText;
    FIELDS(labelText)
};

}  // namespace bowling
