#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace bowling {

class PanelRewardCenterListSlot;
struct UIScrollContent;
class UIScrollSection;

/// The films that pay more and more: which steps are done, which comes next, and when it all begins anew.
class PanelPopupRewardCenterList final : public UIPopupPanel {
public:
    using VoidDelegate = Action<>;
    /// Runs whenever the list has changed: for the screen from which it was opened.
    void OpenResultRewardAds(const VoidDelegate& callback) { m_callback_function = callback; }

private:
    void    OnIn(bool isFirstCall) override;
    void    OnOut() override;
    void    OnUpdate() override;
    void    UpdateReward();
    void    UpdateTimer();
    Routine ShowStep(int next);
    void    OnRow(UIScrollContent& content, Object* row);

    int          m_shownCount = -1, m_lastTime = -1;  // steps, and seconds until they begin anew
    VoidDelegate m_callback_function;

    Ref<ScrollView>                m_pUIScrollView;
    Ref<UIScrollSection>           m_pRewardCenterListSection;
    Ref<PanelRewardCenterListSlot> m_goRewardCenterSlot;
    Ref<Label>                     m_labelNotice;
    FIELDS(m_pUIScrollView, m_pRewardCenterListSection, m_goRewardCenterSlot, m_labelNotice)
};

}  // namespace bowling
