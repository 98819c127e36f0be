// What is pressed: buttons, toggles and tabs.
#pragma once

#include "engine/widgets/TextBlock.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// A box with an icon, a text or both; more may stand in it and moves along when it is pressed down.
/// `<button name="btnClose" style="primary" text="@Tip_Close" click="OnClose"/>`
class Button : public Widget {
public:
    void SetText(std::string text) { block.words = {std::move(text), false}; }
    void SetKey(std::string key) { block.words = {std::move(key), true}; }

    /// The disabled look; whether it can be touched is `touch`.
    bool looksDisabled = false;
    void SetUsable(bool usable) { looksDisabled = !usable, touch = usable; }

    std::string icon;  ///< a sprite, before the text
    float       iconSize = 0;  ///< its height; 0: its own
    Color       textColor;
    TextBlock   block;

    bool TakesTouches() const override { return touch; }

protected:
    void Draw(Canvas& canvas, float opacity) override;
    void OnPress(bool down) override;
    void OnDisabled() override;
    Vec2 ContentShift() const override;
    /// 0 is up, 1 is down.
    float Pressed() const;

private:
    bool  isDown    = false;
    float changedAt = -1;  // real time of the last change between up and down

    friend struct FieldAccess;
    template <class List>
    void DescribeFields(List& list) {
        list.Add(this, "looksDisabled, icon, iconSize, textColor", looksDisabled, icon, iconSize, textColor);
        block.Describe(list, this);
    }
};

/// A button that stays on or off. Toggles of one parent with the same `group` switch each other off.
class Toggle : public Button {
public:
    bool IsOn() const { return isOn; }
    /// Raises `change` if the state changes, never `click`.
    void SetOn(bool on);

    /// With the state, once when it starts and then on every real change, by touch or by code.
    Event<bool> change;
    std::string group;               ///< none: it stands alone
    bool        canBeNone = false;   ///< may a touch switch the last one of the group off?
    std::string onShape;             ///< its box while it is on
    Color       onTextColor;

protected:
    void Draw(Canvas& canvas, float opacity) override;
    void Start() override;
    void OnClick() override;

private:
    bool isOn = false, hasStarted = false;

    friend struct FieldAccess;
    template <class List>
    void DescribeFields(List& list) {
        list.Add(this, "on, change, group, canBeNone, onShape, onTextColor", isOn, change, group, canBeNone, onShape, onTextColor);
    }
};

}  // namespace engine
