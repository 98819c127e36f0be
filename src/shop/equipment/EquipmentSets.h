// Sets that are bought and put on as one: whole alleys, and what a country's players bowl with.
#pragma once

#include "shop/equipment/PanelFlagSlot.h"
#include "shop/equipment/SlotLook.h"

namespace engine {
class Button;
class Grid;
class Label;
class Picture;
class ScrollView;
}  // namespace engine

namespace bowling {

class EquipmentSlot;
class ShopImage3D;
struct CashShopInfo;

/// A strip of windows, the chosen set with its things, and one button for all of them. The older layout sells none.
class EquipmentSets : public SceneComponent {
public:
    /// The next time it opens on the set that it shows now, or has shown last.
    void ReturnToLast() { m_returns = true; }

protected:
    /// The set that it opens on; below 1 the first one.
    virtual int OpensOn() const { return -1; }

private:
    using Group = std::shared_ptr<EquipGroupShopInfo>;
    /// Windows side by side, and so the width of a page.
    static constexpr int MOVE_VALUE = 5;

    void OnEnabled() override;
    void OnDisabled() override;
    void Step() override;

    bool IsCountry() const { return groupType == CommonDefine::EquipGroupType::Country; }
    bool IsListed(const Group& group) const;
    void MakeFlags();
    void SetDragePanel(int index);
    void OnClickFlag(PanelFlagSlot* flag);
    void UpdateSlotState();
    void UpdateState();
    void UpdateLimitTime();
    void DeleteSlot();

    void OnGroupBuy();
    void OnGroupSelectAll();
    void OnLeft() { SetDragePanel(FirstVisible() - MOVE_VALUE); }
    void OnRight() { SetDragePanel(FirstVisible() + MOVE_VALUE); }
    int  FirstVisible() const;

    CommonDefine::EquipGroupType groupType = CommonDefine::EquipGroupType::BowlingAlley;
    EquipmentLayout              layout    = EquipmentLayout::New;
    Ref<ScrollView>              m_FlagDragPanel;
    Ref<Grid>                    m_FlagGrid;
    Ref<PanelFlagSlot>           m_BaseFlag;
    Ref<EquipmentSlot>           m_SlotBall, m_SlotPin, m_SlotLane, m_SlotInterior;
    Ref<ShopImage3D>             m_ShopImage3D;
    Ref<Picture>                 m_texFlag;
    Ref<Label>                   m_labelName, m_labelSellTime;
    Ref<Button>                  m_btnGroupBuy, m_btnInactive;  // say the price, or what is missing
    Ref<Button>                  m_btnGroupSelectAll;           // says when there is nothing left to put on
    Ref<Object>                  m_SellTime;
    Ref<Object>                  m_content, m_labelReady;  // the one where there are sets, the other where there is none

    std::vector<Ref<PanelFlagSlot>> m_listSlots;
    Group                           m_CurrEquipGroupInfo;
    std::shared_ptr<CashShopInfo>   m_CashShopInfo;  // while its time runs out
    int64_t                         m_lastTotalSec = 0;
    bool                            m_returns      = false;

    FIELDS(groupType, layout, m_FlagDragPanel, m_FlagGrid, m_BaseFlag, m_SlotBall, m_SlotPin, m_SlotLane,
           OPTIONAL(m_SlotInterior), OPTIONAL(m_ShopImage3D), OPTIONAL(m_texFlag), m_labelName, OPTIONAL(m_labelSellTime),
           OPTIONAL(m_btnGroupBuy), OPTIONAL(m_btnInactive), m_btnGroupSelectAll, OPTIONAL(m_SellTime), OPTIONAL(m_content),
           OPTIONAL(m_labelReady))
    OPERATIONS(OnGroupBuy, OnGroupSelectAll, OnLeft, OnRight)
};

class PanelBowlingAlleyMain final : public EquipmentSets {
public:
    inline static int _nViewID = -1;  ///< stays until another one is written

private:
    int OpensOn() const override { return _nViewID; }
};
class PanelCountryMain final : public EquipmentSets {
public:
    inline static int _nViewID = -1;

private:
    int OpensOn() const override { return _nViewID; }
};

}  // namespace bowling
