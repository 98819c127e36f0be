// The VIP club in the equipment shop: what members get, and for how long one may join.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Button;
class Label;
class Picture;
class ScrollView;
}  // namespace engine

namespace bowling {

class MemberGifts;
class PackageList;
struct CashShopInfo;

/// One period of membership.
class PanelShopVIPSlot final : public SceneComponent {
public:
    using OnChosen = Action<PanelShopVIPSlot*>;

    // Gives the slot its product and may be called again with another; chosen is told when this
    // slot is picked.
    void Play(const std::shared_ptr<CashShopInfo>& product, const OnChosen& chosen);

    // Null until Play has been called.
    const std::shared_ptr<CashShopInfo>& Product() const { return m_cashShopInfo; }
    void                                 SetChosen(bool isChosen) { m_frame->SetActive(isChosen); }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    // Runs at the end of Play and on each account change while the slot is enabled.
    void UpdateButton();
    // Relies on the callback from Play.
    void OnPressInfo() { m_chosen(this); }
    void OnBuy();
    void Purchase();
    int  BallId() const;

    Ref<Label>   labelName, labelBallName;
    Ref<Picture> m_texBallIcon;
    Ref<Button>  btnBuy;
    // btnUse also serves as memory: UpdateButton compares its old state with the new one to notice
    // that the player has joined.
    Ref<Object>  btnTrial, btnUse, btnSoldOut, m_frame, labelBest, m_particleRoot;

    std::shared_ptr<CashShopInfo> m_cashShopInfo;
    OnChosen                      m_chosen;

    FIELDS(labelName, labelBallName, m_texBallIcon, btnBuy, btnTrial, btnUse, btnSoldOut, m_frame, labelBest, m_particleRoot)
    OPERATIONS(OnPressInfo, OnBuy)
};

// Owns the choice among the slots: a slot only reports that it was picked, and OnChosen here sets
// every frame, so one at most is lit.
class PanelShopBallTapVIP final : public SceneComponent {
private:
    void OnEnabled() override;
    void OnChosen(PanelShopVIPSlot* slot);

    // Filled from the front in the order of the products; the rest are hidden.
    std::vector<Ref<PanelShopVIPSlot>> slots;
    Ref<MemberGifts>                   gifts;
    Ref<ScrollView>                    list;
    Ref<PackageList>                   packages;

    FIELDS(slots, gifts, list, packages)
};

}  // namespace bowling
