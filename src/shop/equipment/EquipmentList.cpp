#include "shop/equipment/EquipmentList.h"

#include "engine/widgets/Layout.h"
#include "engine/widgets/ScrollView.h"
#include "shop/equipment/EquipmentSlot.h"

namespace bowling {

COMPONENT(EquipmentList, Component)

void EquipmentList::Show(EquipmentKind kind, EquipmentLayout layout, CommonDefine::EquipSubType tab) {
    m_originalObject->Owner()->SetActive(false);
    const std::vector<EquipmentRow> rows = RowsOf(kind, layout, tab);
    while (m_listSlots.size() < rows.size())
        m_listSlots.push_back(m_originalObject->Owner()->Copy(m_uiGrid->Owner())->Get<EquipmentSlot>());
    for (size_t i = 0; i < m_listSlots.size(); ++i) {
        if (i < rows.size()) m_listSlots[i]->Play(kind, rows[i], layout, tab);
        m_listSlots[i]->Owner()->SetActive(i < rows.size());
    }
    m_uiGrid->Reposition();
    m_UIDraggablePanel->StopMomentum();
    m_UIDraggablePanel->ResetPosition();
}

Routine EquipmentList::MoveTo(int viewID) {
    co_await NextFrame();
    const auto slot = std::ranges::find_if(
        m_listSlots, [=](const auto& one) { return one->Owner()->IsSelfActive() && one->Row().viewId == viewID; });
    if (slot == m_listSlots.end()) co_return;
    m_UIDraggablePanel->MoveTo({0, m_uiGrid->cellHeight * static_cast<float>(slot - m_listSlots.begin()), 0});
    m_UIDraggablePanel->Restrict();
}

}  // namespace bowling
