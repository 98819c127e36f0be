// Cards side by side, of which the middle one can be pressed: halls, trick shots, cups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class CentreOnChild;
class Picture;
class ScrollView;
}  // namespace engine

namespace bowling {

/// One card. The carousel asks it whether it belongs there now.
class CarouselCard : public SceneComponent {
public:
    virtual bool IsWanted() const { return true; }
    /// The carousel opens on the last card that the player can pay for.
    virtual bool IsAffordable() const = 0;
    /// Only the middle card takes touches, all of them while the strip moves.
    virtual void SetCurrentStageSlot(bool isCurrent) { (void)isCurrent; }
    /// 0 in the middle, 1 from the next place on: smaller, and dimmed.
    void StandAside(float share);

private:
    Ref<Object> card, dim;  // what shrinks, and what lies over it
    FIELDS(card, dim)
};

class Carousel : public UIPopupPanel {
protected:
    /// A new card, hidden until the carousel arranges it. Its place is that of its order.
    Object* AddCard(int order);
    void    ClearCards();
    /// Shows the cards that are wanted now, and opens on one of them.
    void Arrange();
    /// A single one, for beginners.
    void ShowOnly(CarouselCard& card);
    void MoveToCard(int index);

    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    int                                   ShownCount() const { return static_cast<int>(m_listShowStageSlots.size()); }
    const std::vector<Ref<CarouselCard>>& Cards() const { return m_listStageSlots; }

private:
    void OnClickLeftRight(bool isLeft) { Move(isLeft); }
    void Move(bool isLeft);
    void DragStarted();
    void DragFinished();
    void Select(CarouselCard* card);
    void ShowArrows();
    int  CentredCard() const;

    Ref<ScrollView>    dragablePanel;
    Ref<CentreOnChild> uiCenterOnChild;
    Ref<Object>        originalObject;
    float              cellWidth = 446;

    std::vector<Ref<CarouselCard>> m_listStageSlots, m_listShowStageSlots;  // all in their order, and those that are shown
    Ref<CarouselCard>              m_currentSelectObject;
    float                          m_shownAt = -1;  // where the strip stood when its cards were last arranged

    FIELDS(dragablePanel, uiCenterOnChild, originalObject, cellWidth)
};

}  // namespace bowling
