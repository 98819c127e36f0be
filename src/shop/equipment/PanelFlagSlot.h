// A set's window in the strip over the sets' pages.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Picture;
}

namespace bowling {

struct EquipGroupShopInfo;

class PanelFlagSlot final : public SceneComponent {
public:
    using OnClickFlag = Action<PanelFlagSlot*>;

    /// A country shows its flag, an alley itself.
    void Play(const std::shared_ptr<EquipGroupShopInfo>& info, const OnClickFlag& onClick);
    void SetSelectFlag(bool isSelected) { Switch(m_objSelect, isSelected); }

    const std::shared_ptr<EquipGroupShopInfo>& EquipGroupInfo() const { return m_EquipGroupShopInfo; }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void ShowPicture();
    void OnClick() { m_OnClickFlagSlot(this); }

    Ref<Picture> m_texFlag;
    Ref<Object>  m_objSelect, m_BadgeNew, m_BadgeHot;

    OnClickFlag                         m_OnClickFlagSlot;
    std::shared_ptr<EquipGroupShopInfo> m_EquipGroupShopInfo;

    FIELDS(m_texFlag, OPTIONAL(m_objSelect), m_BadgeNew, m_BadgeHot)
    OPERATIONS(OnClick)
};

}  // namespace bowling
