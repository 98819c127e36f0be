// The banner with the stage's name, over matches and their results.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class PanelStageTop final : public UIPopupPanel {
public:
    /// Shows when the banner comes in; tournaments have their own.
    void SetStageId(int stageId) { m_stageId = stageId; }

private:
    void OnIn(bool isFirstCall) override;

    Ref<Picture> texEmblem, texSmallBar;
    Ref<Object>  m_iconTrickShot, m_iconMatching100, m_iconQuickFire;
    Ref<Label>   labelName;
    int          m_stageId = 0;

    FIELDS(texEmblem, texSmallBar, OPTIONAL(m_iconTrickShot), OPTIONAL(m_iconMatching100), OPTIONAL(m_iconQuickFire), labelName)
};

/// Three texts about the stage that is selected.
class PanelStageIntro final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;

    Ref<Label> labelTitle, labelStage, labelFrame;

    FIELDS(labelTitle, labelStage, labelFrame)
};

}  // namespace bowling
