// Values between 0 and 1: gauges, sliders and scroll bars.
#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

/// Shows how far something has come: `shape` is its box, `bar` the filled part.
class Gauge : public Widget {
public:
    float Value() const { return value; }
    /// Raises `change` if the value changes.
    void SetValue(float newValue);

    Event<float> change;
    Named<Shape> bar;

protected:
    void  Draw(Canvas& canvas) override;
    float value    = 0;
    bool  vertical = false;  ///< from top to bottom
    float inset    = 4;      ///< between box and bar

private:
    FIELDS(value, change, bar, vertical, inset)
};

/// A gauge with a knob that follows the finger.
class Slider : public Gauge {
public:
    bool TakesTouches() const override { return touch; }

protected:
    void Draw(Canvas& canvas) override;
    void OnPress(bool down) override;
    void OnDrag(Vec2 distance) override;

private:
    Named<Shape> knob;
    float        knobSize = 60;
    FIELDS(knob, knobSize)
};

/// Shows which part of a scroll view is seen, and moves it. 0 is left or top.
class ScrollBar : public Gauge {
public:
    ScrollBar() { vertical = true; }

    void SetBarSize(float share) { barSize = Clamp01(share); }
    /// Raises `change` though nothing changed: whoever follows it draws again.
    void Redraw() { change(value); }

    bool TakesTouches() const override { return touch; }

protected:
    void Draw(Canvas& canvas) override;
    void OnDrag(Vec2 distance) override;

private:
    float barSize = 1;
    FIELDS(barSize)
};

}  // namespace engine
