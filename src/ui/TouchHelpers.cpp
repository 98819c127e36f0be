// Small parts of buttons and toggles, set up in templates alone.
#include "core/SceneComponent.h"
#include "engine/widgets/Button.h"

namespace bowling {

/// Sends the touches of its widget to another object, as operations of its components that take yes or no.
class UICustomButtonMessage final : public SceneComponent {
    void Start() override {
        Widget* widget = Owner()->Get<Widget>();
        if (!widget) return;
        widget->press += Bind<&UICustomButtonMessage::OnPress>(this);
        widget->hover += Bind<&UICustomButtonMessage::OnHover>(this);
        widget->click += Bind<&UICustomButtonMessage::OnClick>(this);
        widget->doubleClick += Bind<&UICustomButtonMessage::OnDoubleClick>(this);
    }
    /// The finger that lay on it when it was switched off has left unseen.
    void OnEnabled() override {
        if (mHighlighted) OnHover(nullptr, false);
    }
    void OnPress(Object*, bool down) { Send(functionPressName, down); }
    void OnHover(Object*, bool over) {
        if (IsActiveAndEnabled()) mHighlighted = over;
        Send(functionHoverName, over);
    }
    void OnClick() { Send(functionClickName, true); }
    void OnDoubleClick() { Send(functionDoubleClickName, true); }
    void Send(const std::string& functionName, bool isPressed) {
        if (functionName.empty() || !IsActiveAndEnabled()) return;
        if (!target) target = Owner();
        target->Send(functionName, isPressed, includeChildren);
    }

    Ref<Object> target;
    std::string functionPressName, functionHoverName, functionClickName, functionDoubleClickName;
    bool        includeChildren = false, mHighlighted = false;
    FIELDS(OPTIONAL(target), functionPressName, functionHoverName, functionClickName, functionDoubleClickName, includeChildren)
};
COMPONENT(UICustomButtonMessage, Component)

/// Gets its object out of the way while something is active.
class ButtonActivate final : public SceneComponent {
    void Activate() { SetActive(false); }
    void Deactivate() { SetActive(true); }
    OPERATIONS(Activate, Deactivate)
};
COMPONENT(ButtonActivate, Component)

/// Colours a widget by the state of the toggle that it stands on.
class CheckboxColor final : public SceneComponent {
    void Wake() override {
        if (Toggle* toggle = Owner()->Get<Toggle>()) toggle->change += Bind<&CheckboxColor::OnChange>(this);
    }
    void OnChange(Object*, bool isOn) {
        if (widgetColor) widgetColor->color = isOn ? checkColor : uncheckColor;
    }

    Ref<Widget> widgetColor;
    Color       checkColor, uncheckColor;
    FIELDS(widgetColor, checkColor, uncheckColor)
};
COMPONENT(CheckboxColor, Component)

}  // namespace bowling
