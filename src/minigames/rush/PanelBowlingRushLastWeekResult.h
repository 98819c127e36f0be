// Who has won the bowling rush last week.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class ScrollView;
}

namespace bowling {

class PanelBowlingRushContent;

class PanelBowlingRushLastWeekResult final : public UIPopupPanel {
    void    OnIn(bool isFirstCall) override;
    Routine ShowBest();

    // The template of the rows: it stays hidden while its copies go under m_grid.
    Ref<PanelBowlingRushContent> m_obContent;
    Ref<Object>                  m_grid, m_obNobody;
    Ref<ScrollView>              list;
    // The copies now on show, kept so that the next opening can destroy them.
    std::vector<Ref<Object>>     m_arrContents;

    FIELDS(m_obContent, m_grid, m_obNobody, list)
};

}  // namespace bowling
