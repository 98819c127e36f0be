// What is pressed: buttons, toggles and tabs.
#pragma once

#include "engine/widgets/Caption.h"
#include "engine/widgets/Widget.h"

namespace engine {

struct SpriteArt;

/// A box with an icon, a text or both; whatever else stands in it moves along when it is pressed down.
/// `<button name="btnClose" style="primary" text="@Tip_Close" click="OnClose"/>`
class Button : public Widget {
public:
    void               SetText(std::string text) { caption.words = {std::move(text), false}; }
    void               SetKey(std::string key) { caption.words = {std::move(key), true}; }
    const std::string& Text() const { return caption.Text(); }
    void               SetIcon(std::string_view name) { icon = name; }

    /// Switched off by SetEnabled(false) it looks disabled and takes no touches; this is the look alone, `touch` the rest.
    bool    looksDisabled = false;
    Color   textColor;
    Caption caption;

    bool TakesTouches() const override { return touch && IsEnabled(); }

protected:
    bool ShowsDisabled() const override { return true; }
    bool IsGrey() const { return looksDisabled || !IsEnabled(); }
    void Draw(Canvas& canvas) override;
    void OnPress(bool down) override;
    void OnDisabled() override;
    Vec2 ContentShift() const override;
    /// Its box and the colour of its text as they are now.
    virtual const Shape* Face() const;
    virtual Color        Ink() const { return IsGrey() ? disabledColor : textColor; }

    /// Between up, 0, and down, 1.
    float Pressed() const;

private:
    Named<SpriteArt> icon;
    float            iconSize = 0;      // its height; 0: its own
    bool             stacked  = false;  // the icon over the text
    float            inset    = 16;     // free at both ends
    Named<Shape>     disabledShape{"disabled"};
    Color            disabledColor = Color::Hex(0x6D7296);
    bool             isDown        = false;
    double           changedAt     = -1;  // real time

    friend struct FieldAccess;
    template <class List>
    void DescribeFields(List& list) {
        list.Add(this, "looksDisabled, icon, iconSize, stacked, inset, textColor, disabledShape, disabledColor", looksDisabled,
                 icon, iconSize, stacked, inset, textColor, disabledShape, disabledColor);
        caption.Describe(list, this);
    }
};

/// A button that stays on or off. Toggles of one panel with the same `group` switch each other off.
class Toggle : public Button {
public:
    bool IsOn() const { return on; }
    /// Raises `change` if the state changes, never `click`.
    void SetOn(bool nowOn);

    /// Once when it starts, with the state it then has, and after that on every real change, by touch or by code.
    Event<Object*, bool> change;
    std::string          group;              ///< none: it stands alone
    bool                 canBeNone = false;  ///< may a touch switch the last one of the group off?

protected:
    void         Draw(Canvas& canvas) override;
    void         Start() override;
    void         OnClick() override;
    const Shape* Face() const override;
    Color        Ink() const override { return on ? onTextColor : Button::Ink(); }

private:
    bool         on = false, hasStarted = false;
    Named<Shape> onShape, knob, onKnob;  // a knob makes it a switch
    Color        onTextColor;
    double       changedAt = -1;

    FIELDS(on, change, group, canBeNone, onShape, onTextColor, knob, onKnob)
};

}  // namespace engine
