// Values between 0 and 1: gauges, sliders and scroll bars.
#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

/// A knob on a gauge, moved by touch. 0 is left or top.
class Slider : public Widget {
public:
    float Value() const { return value; }
    /// Raises `change` if the value changes.
    void  SetValue(float newValue);

    Event<float> change;
    bool         vertical = false;
    int          steps    = 0;            ///< stops at so many equal steps; 0: anywhere
    std::string  bar, knob;               ///< boxes of the theme: what is filled, and what is moved
    float        barInset = 2, knobSize = 0;

    bool TakesTouches() const override { return touch; }

protected:
    void Draw(Canvas& canvas, float opacity) override;
    void OnPress(bool down) override;
    void OnDrag(Vec2 pixels) override;

private:
    void  FollowTouch();
    float value = 0;
    FIELDS(value, change, vertical, steps, bar, knob, barInset, knobSize)
};

/// Shows which part of a scroll view is seen, and moves it. 0 is left or top.
class ScrollBar : public Widget {
public:
    float Value() const { return value; }
    void  SetValue(float newValue);
    float BarSize() const { return barSize; }
    void  SetBarSize(float share);
    /// Raises `change` though nothing changed: whoever follows it draws again.
    void  Redraw() { change(value); }

    Event<float> change;
    bool         vertical = true;
    std::string  bar;  ///< the box of the moved part

    bool TakesTouches() const override { return touch; }

protected:
    void Draw(Canvas& canvas, float opacity) override;
    void OnDrag(Vec2 pixels) override;

private:
    float value = 0, barSize = 1;
    FIELDS(value, barSize, change, vertical, bar)
};

}  // namespace engine
