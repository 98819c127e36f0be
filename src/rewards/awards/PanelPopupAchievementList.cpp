/*
 * Shows all achievements in pages, with the total progress above them. OnIn loads the rows,
 * listens for account changes and builds page one; OnOut stops listening. Turning a page rebuilds
 * the scroll section, whose entries come back through OnRow to be filled. News refreshes the rows
 * in place and keeps page and scroll position.
 */
#include "rewards/awards/PanelPopupAchievementList.h"

#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/awards/AchievementManager.h"
#include "engine/text/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "rewards/awards/PanelPopupAchievementSlot.h"
#include "ui/UIScrollSection.h"

namespace bowling {

COMPONENT(PanelPopupAchievementList, UIPopupPanel)

void PanelPopupAchievementList::OnIn(bool) {
    // Whole units of 3600 only, as the division is between integers: 7300 gives 2. It is set
    // before ShowTotal reads the clear count.
    AchievementManager::Instance()->SetPlayTime(static_cast<int>(AccountStatisticsManager::Instance()->PlayTime()) / 3600);
    m_rows = AchievementInfoManager::Instance()->GetAchievement();
    // Leaves before subscribing, and keeps ShowTotal from dividing by zero.
    if (m_rows.empty()) return Out();
    AccountManager::Changed += Bind<&PanelPopupAchievementList::OnNews>(this);
    ShowTotal();
    // Rounds up: 52 rows give 77 / 26 = 2 pages, 53 give 78 / 26 = 3.
    m_maxPageCount = (static_cast<int>(m_rows.size()) + SlotCountPerPage - 1) / SlotCountPerPage;
    m_currentPage  = 1;
    MakeAchievementPage();
}
void PanelPopupAchievementList::OnOut() { AccountManager::Changed -= Bind<&PanelPopupAchievementList::OnNews>(this); }

/// To look at the list is an award itself. The rows stay where they are.
void PanelPopupAchievementList::OnNews() {
    // Account changes that leave the clear count as last shown need no redraw.
    if (AchievementManager::Instance()->ClearCount() == m_cleared) return;
    ShowTotal();
    // Rows are looked up by their index as text, the name MakeAchievementPage gave them; those
    // without an object are skipped.
    for (size_t i = 0; i < m_rows.size(); ++i)
        if (Object* const row = section->RealContent(std::to_string(i))) row->Get<PanelPopupAchievementSlot>()->Play(*m_rows[i]);
}

void PanelPopupAchievementList::ShowTotal() {
    const int total = static_cast<int>(m_rows.size());
    m_cleared       = AchievementManager::Instance()->ClearCount();
    totalProgress->SetValue(static_cast<float>(m_cleared) / static_cast<float>(total));
    totalLabel->SetText(LocalMgr::Get("PopupAchievement_TotalProgress", m_cleared, total,
                                      100 * static_cast<float>(m_cleared) / static_cast<float>(total)));
}

void PanelPopupAchievementList::Turn(int by) {
    const int next = std::clamp(m_currentPage + by, 1, m_maxPageCount);
    // The exchange returns the old page, so a step back from page 1, clamped to 1, rebuilds
    // nothing.
    if (std::exchange(m_currentPage, next) != next) MakeAchievementPage();
}

void PanelPopupAchievementList::MakeAchievementPage() {
    labelPage->SetText(Format("{0} / {1}", m_currentPage, m_maxPageCount));
    btnPrev->SetActive(m_currentPage > 1);
    btnNext->SetActive(m_currentPage < m_maxPageCount);
    originalSlot->Owner()->SetActive(false);
    section->AllRemoveScrollContent();
    // With 30 rows, page 2 runs from 26 up to but not including 30.
    const int first = (m_currentPage - 1) * SlotCountPerPage,
              last  = std::min(first + SlotCountPerPage, static_cast<int>(m_rows.size()));
    for (int i = first; i < last; ++i)
        section->AddScrollContent(std::make_shared<UIScrollContent>(
            UIScrollContent{i, std::to_string(i), originalSlot->Owner(), Bind<&PanelPopupAchievementList::OnRow>(this)}));
    // Bounds are taken once all rows are in. Momentum is stopped before the jump to the top, or
    // the old scrolling could carry on into the new page.
    section->CalculateBounds();
    scrollView->StopMomentum();
    scrollView->MoveTo({});
    section->Refresh();
}

void PanelPopupAchievementList::OnRow(UIScrollContent& content, Object* row) {
    // The index counts through all rows, not within the page.
    row->Get<PanelPopupAchievementSlot>()->Play(*m_rows[static_cast<size_t>(content.nIndex)]);
}

}  // namespace bowling
