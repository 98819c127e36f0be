// The list of one tab: balls, pins or lanes.
#pragma once

#include "shop/equipment/SlotLook.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

namespace bowling {

class EquipmentSlot;

class EquipmentList final : public SceneComponent {
public:
    void Show(EquipmentKind kind, EquipmentLayout layout, CommonDefine::EquipSubType tab);
    /// Brings the row to the top once the list has found its place.
    void ScrollTo(int viewID) { Run(MoveTo(viewID)); }

private:
    Routine MoveTo(int viewID);

    Ref<ScrollView>                 m_UIDraggablePanel;
    Ref<Grid>                       m_uiGrid;
    Ref<EquipmentSlot>              m_originalObject;
    std::vector<Ref<EquipmentSlot>> m_listSlots;  // as many as the longest list so far has needed

    FIELDS(m_UIDraggablePanel, m_uiGrid, m_originalObject)
};

}  // namespace bowling
