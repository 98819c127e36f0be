/*
 * Declares the popup that pages through the achievements. It keeps its own copy of the row list
 * while page numbers count from 1, and the previous and next operations both go through Turn,
 * which keeps the page within range.
 */
#pragma once

#include "data/awards/AchievementInfoManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
class Label;
class ScrollView;
}  // namespace engine

namespace bowling {

struct UIScrollContent;
class UIScrollSection;
class PanelPopupAchievementSlot;

/// All that there is to achieve, a page at a time.
class PanelPopupAchievementList final : public UIPopupPanel {
public:
    static constexpr int SlotCountPerPage = 26;

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnNews();
    void ShowTotal();
    void MakeAchievementPage();
    void OnRow(UIScrollContent& content, Object* row);
    void OnPrevious() { Turn(-1); }
    void OnNext() { Turn(1); }
    void Turn(int by);

    // m_cleared is the clear count last shown; OnNews compares against it to tell whether anything
    // needs redrawing.
    int                                              m_currentPage = 1, m_maxPageCount = 1, m_cleared = 0;
    // The position in this list is also the row's name in the scroll section, so the order must
    // not change while rows are shown.
    std::vector<AchievementInfoManager::Achievement> m_rows;

    Ref<ScrollView>                scrollView;
    Ref<UIScrollSection>           section;
    Ref<PanelPopupAchievementSlot> originalSlot;
    Ref<Gauge>                     totalProgress;
    Ref<Label>                     totalLabel, labelPage;
    Ref<Object>                    btnPrev, btnNext;
    FIELDS(scrollView, section, originalSlot, totalProgress, totalLabel, labelPage, btnPrev, btnNext)
    OPERATIONS(OnPrevious, OnNext)
};

}  // namespace bowling
