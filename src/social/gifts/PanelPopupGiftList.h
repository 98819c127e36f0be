// The gift box, and what there is to know about chips from friends.
#pragma once

#include "ui/UIPopupPanel.h"
#include "ui/UIScrollSection.h"

namespace engine {
class Gauge;
class Label;
class ScrollView;
class Toggle;
}  // namespace engine

namespace bowling {

// Two tabs in one popup. Both tab buttons go through SelectTap, so one tab is on and the other
// off.
class PanelPopupGiftList final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    // Safe to call at any time from an event: it does nothing while closed and waits while a row
    // may be pressed.
    void Show();
    void OnGift(UIScrollContent& content, Object* slot);
    void OnGiftBox() { SelectTap(false); }
    void OnFreeChip() { SelectTap(true); }
    // Changes only what is visible; Show keeps the rows up to date on either tab.
    void SelectTap(bool isFreeChip);
    void OnInvite();

    Ref<Toggle>          checkboxGiftBox, checkboxFreeChip;
    // originalObject is the pattern for the rows and is itself switched off at the first opening.
    Ref<Object>          goGiftBox, goFreeChip, goEmpty, originalObject;
    Ref<Gauge>           m_SpriteItemCount;
    Ref<Label>           m_LabelTitle, m_LabelItemCount, m_LabelFreeChipDesc, labelCount;
    Ref<ScrollView>      list;
    Ref<UIScrollSection> uiGrid;

    FIELDS(checkboxGiftBox, checkboxFreeChip, goGiftBox, goFreeChip, goEmpty, originalObject, m_SpriteItemCount, m_LabelTitle,
           m_LabelItemCount, m_LabelFreeChipDesc, labelCount, list, uiGrid)
    OPERATIONS(OnGiftBox, OnFreeChip, OnInvite)
};

}  // namespace bowling
