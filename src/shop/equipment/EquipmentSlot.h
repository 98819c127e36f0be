// One thing that the shop sells, or that the player has: in the lists, on the countries' page and among an alley's pieces.
#pragma once

#include "shop/equipment/SlotLook.h"

namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

class PieceCovers;

/// Draws as much of its look as its template has widgets for.
class EquipmentSlot final : public SceneComponent {
public:
    void Play(EquipmentKind kind, const EquipmentRow& row, EquipmentLayout layout = EquipmentLayout::New,
              CommonDefine::EquipSubType tab = CommonDefine::EquipSubType::Standard);

    const EquipmentRow& Row() const { return m_row; }
    /// From which level on he may have it; 0 if nothing keeps him from it, or if there is no such thing in the set.
    int LockLevel() const { return _activeSelf() && m_look.isLocked ? m_row.buyLevel : 0; }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void UpdateState();
    void ShowPicture();
    void ShowPrice();

    void OnBuy();
    void OnSelect();
    void OnRemove() { m_kind.Use(0); }
    void OnSpin();
    void OkCheckAge();

    Ref<Picture>     m_texIcon;
    Ref<Object>      m_particleRoot;
    Ref<Label>       m_labelName, m_labelDescription;
    Ref<Object>      m_lockObject;
    Ref<Label>       m_labelLockLevel, m_labelLockPrice;
    Ref<Sprite>      m_spriteLockPrice;
    Ref<Button>      m_btnBuy;                    // says the price
    Ref<Label>       m_labelStruck, m_labelSale;  // the usual price, and how much less it is
    Ref<Label>       m_labelCollect;              // how much of it is there
    Ref<PieceCovers> m_covers;
    Ref<Object>      m_btnSelect, m_btnSpin, m_btnRemove, m_inUse;
    Ref<Object>      m_frameInUse;
    Ref<Object>      m_BadgeNew, m_BadgeHot, m_BadgeSale, m_spriteVIP;

    EquipmentKind              m_kind = CommonDefine::EquipTitleType::Ball;
    EquipmentRow               m_row;
    EquipmentLayout            m_layout{};
    CommonDefine::EquipSubType m_tab{};
    SlotLook                   m_look;
    bool                       m_isStandIn = false;  // the picture, until its own has loaded

    FIELDS(m_texIcon, OPTIONAL(m_particleRoot), m_labelName, OPTIONAL(m_labelDescription), OPTIONAL(m_lockObject),
           OPTIONAL(m_labelLockLevel), OPTIONAL(m_labelLockPrice), OPTIONAL(m_spriteLockPrice), OPTIONAL(m_btnBuy),
           OPTIONAL(m_labelStruck), OPTIONAL(m_labelSale), OPTIONAL(m_labelCollect), OPTIONAL(m_covers), m_btnSelect,
           OPTIONAL(m_btnSpin), OPTIONAL(m_btnRemove), m_inUse, OPTIONAL(m_frameInUse), OPTIONAL(m_BadgeNew),
           OPTIONAL(m_BadgeHot), OPTIONAL(m_BadgeSale), OPTIONAL(m_spriteVIP))
    OPERATIONS(OnBuy, OnSelect, OnRemove, OnSpin)
};

}  // namespace bowling
