// The list of one tab: balls, pins or lanes.
#pragma once

#include "shop/equipment/SlotLook.h"
#include "ui/UIScrollSection.h"

namespace engine {
class ScrollView;
}

namespace bowling {

class EquipmentSlot;

class EquipmentList final : public SceneComponent {
public:
    void Show(EquipmentKind kind, EquipmentLayout layout, CommonDefine::EquipSubType tab);
    /// Brings the row to the top; nothing moves if there is none.
    void ScrollTo(int viewID) { Run(Reveal(viewID)); }
    /// The view ID of the row at the top; -1 in an empty list.
    int FirstRow() const;

private:
    Routine Reveal(int viewID);
    void    OnSlot(UIScrollContent& content, Object* slot);

    Ref<ScrollView>      m_UIDraggablePanel;
    Ref<UIScrollSection> m_uiGrid;
    Ref<EquipmentSlot>   m_originalObject;

    EquipmentKind              m_kind = CommonDefine::EquipTitleType::Ball;
    EquipmentLayout            m_layout{};
    CommonDefine::EquipSubType m_tab{};
    std::vector<EquipmentRow>  m_rows;

    FIELDS(m_UIDraggablePanel, m_uiGrid, m_originalObject)
};

}  // namespace bowling
