// What closes popups besides `click="Out"` and `closesOnBack`: after a moment, and others along with them. Set up in
// templates alone.
#include "engine/widgets/Widget.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Closes the popup it stands in, or another one, and more with it.
class PopupCloser : public SceneComponent {
protected:
    using Popup = Ref<UIPopupPanel>;

    virtual void Close(UIPopupPanel& popup)    = 0;
    virtual void CloseSub(UIPopupPanel& popup) = 0;

    Popup& Closed() {
        if (!outPopupPanel) outPopupPanel = Owner()->GetAbove<UIPopupPanel>();
        return outPopupPanel;
    }
    void CloseIn(float seconds) {
        Cancel<&PopupCloser::CloseAll>();
        CallLater<&PopupCloser::CloseAll>(seconds);
    }
    void OnDisabled() override { Cancel<&PopupCloser::CloseAll>(); }  // or it would close the popup when that is shown again

    float delayTime = 0;

private:
    void CloseAll() {
        const std::vector<Popup> others = outSubPopupPanel;
        if (const Popup& popup = Closed()) Close(*popup.Get());
        for (const Popup& other : others)
            if (other) CloseSub(*other.Get());
    }

    Popup              outPopupPanel;
    std::vector<Popup> outSubPopupPanel;
    FIELDS(OPTIONAL(outPopupPanel), OPTIONAL(outSubPopupPanel), delayTime)
};
COMPONENT(PopupCloser, Component)

/// On a button: closes at once, a moment after the click, or by itself a moment after it has appeared.
class UIPopupPanelOutFromButton final : public PopupCloser {
    void Start() override {
        if (Widget* button = Owner()->Get<Widget>()) button->click += Bind<&UIPopupPanelOutFromButton::OnClick>(this);
    }
    void OnEnabled() override {
        if (bIsDelayAutoOut) CloseIn(delayAutoTime);
    }
    void OnClick() { CloseIn(delayTime); }
    void Close(UIPopupPanel& popup) override { popup.OutNow(); }
    void CloseSub(UIPopupPanel& popup) override { popup.OutNow(); }

    bool  bIsDelayAutoOut = false;
    float delayAutoTime   = 0;
    FIELDS(bIsDelayAutoOut, delayAutoTime)
};
COMPONENT(UIPopupPanelOutFromButton, PopupCloser)

/// In a popup: the back key closes it with its clip.
class UIPopupPanelOutFromBackButton final : public PopupCloser {
    void Step() override {
        if (Closed() && Closed()->IsBackPressed()) CloseIn(delayTime);
    }
    void Close(UIPopupPanel& popup) override { popup.Out(isFirstOut); }
    void CloseSub(UIPopupPanel& popup) override { popup.Out(); }

    bool isFirstOut = false;
    FIELDS(isFirstOut)
};
COMPONENT(UIPopupPanelOutFromBackButton, PopupCloser)

}  // namespace bowling
