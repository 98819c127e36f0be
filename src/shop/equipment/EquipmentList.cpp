/*
 * Fills a scrolling list with the rows of one tab and finds or reveals a row by its view ID. Show
 * comes first: it stores the rows and gives each scroll content an index into them, which OnSlot
 * uses to fill a slot. Changing m_rows without rebuilding the contents would break those indices.
 */
#include "shop/equipment/EquipmentList.h"

#include "engine/text/Format.h"
#include "engine/widgets/ScrollView.h"
#include "shop/equipment/EquipmentSlot.h"

namespace bowling {

COMPONENT(EquipmentList, Component)

void EquipmentList::Show(EquipmentKind kind, EquipmentLayout layout, CommonDefine::EquipSubType tab) {
    m_kind   = kind;
    m_layout = layout;
    m_tab    = tab;
    m_rows   = RowsOf(kind, layout, tab);
    m_originalObject->Owner()->SetActive(false);
    m_uiGrid->AllRemoveScrollContent();
    for (int i = 0; i < static_cast<int>(m_rows.size()); ++i)
        m_uiGrid->AddScrollContent(std::make_shared<UIScrollContent>(
            UIScrollContent{i, Format("{0:000}", i), m_originalObject->Owner(), Bind<&EquipmentList::OnSlot>(this)}));
    m_uiGrid->CalculateBounds();
    m_UIDraggablePanel->StopMomentum();
    m_UIDraggablePanel->MoveTo({});
    m_uiGrid->Refresh();
}

void EquipmentList::OnSlot(UIScrollContent& content, Object* slot) {
    slot->Get<EquipmentSlot>()->Play(m_kind, m_rows[static_cast<size_t>(content.nIndex)], m_layout, m_tab);
}

int EquipmentList::FirstRow() const {
    // At a height of 120 a panel moved by 250 gives row 2. Below, the row is held within the list,
    // as the panel may be dragged past either end.
    const auto row = std::lround(m_UIDraggablePanel->Owner()->LocalPosition().y / m_uiGrid->contentHeight);
    return m_rows.empty() ? -1 : m_rows[std::min(static_cast<size_t>(std::max(0L, row)), m_rows.size() - 1)].viewId;
}

Routine EquipmentList::Reveal(int viewID) {
    co_await EndOfFrame();  // a list that has just opened has no size before
    // Sought after the wait, so the rows are those shown by then.
    const auto row = std::ranges::find(m_rows, viewID, &EquipmentRow::viewId);
    if (row == m_rows.end()) co_return;
    m_UIDraggablePanel->MoveTo({0, m_uiGrid->contentHeight * static_cast<float>(row - m_rows.begin()), 0});
    m_UIDraggablePanel->Restrict();
    m_uiGrid->Refresh();
}

}  // namespace bowling
