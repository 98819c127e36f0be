// Cards side by side, of which the middle one can be pressed: halls, trick shots, cups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class CentreOnChild;
class Label;
class Picture;
class ScrollView;
}  // namespace engine

namespace bowling {

/// One card, with the rules on its back. The carousel asks it whether it belongs there now.
class CarouselCard : public SceneComponent {
public:
    virtual bool IsWanted() const { return true; }
    /// The carousel opens on the dearest card up to which the player can pay for all, or on the first one.
    virtual bool    IsAffordable() const { return false; }
    virtual int64_t Stake() const { return 0; }
    /// Only the middle card takes touches, all of them while the strip moves.
    virtual void SetCurrentStageSlot(bool isCurrent) { (void)isCurrent; }
    /// 0 in the middle, 1 from the next place on: smaller, and dimmed.
    void StandAside(float share);

protected:
    /// The player has not come so far yet.
    virtual bool IsLocked() const = 0;
    /// As the server last told. An empty hall invites nobody: then it is a figure drawn by lot.
    void ShowOnline(int count);

private:
    void Turn(bool isToBack);
    void OnInfoMore() { Turn(true); }
    void OnBackInfo() { Turn(false); }

    Ref<Object> card, dim;                 // what shrinks, and what lies over it
    Ref<Object> noInfoObject, infoObject;  // the two faces
    Ref<Label>  labelOnlinePlayer;
    int         m_userCount = -1;
    FIELDS(card, dim, noInfoObject, infoObject, labelOnlinePlayer)
    OPERATIONS(OnInfoMore, OnBackInfo)
};

class Carousel : public UIPopupPanel {
protected:
    /// A new card, hidden until the carousel arranges it. Its place is that of its order.
    Object* AddCard(int order);
    void    ClearCards();
    /// The cards were made for another player, or in another language. Asked once, whenever it comes in.
    bool AreCardsOutdated();
    /// Shows the cards that are wanted now. If they are the same as before, the strip stays where the player left it.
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
    std::string                    m_madeFor;
    float                          m_shownAt = -1;  // where the strip stood when its cards were last arranged

    FIELDS(dragablePanel, uiCenterOnChild, originalObject, cellWidth)
};

}  // namespace bowling
