// The hall that a new level opens: for matches of any kind.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace bowling {

/// Its picture, its name, and what can be won there.
class OpenedHall final : public SceneComponent {
public:
    /// The dearest of these last levels; hides if they open none.
    void Show(int level, int levels);

private:
    Ref<Picture> texHall;
    Ref<Label>   labelHall, labelHallPrize;
    FIELDS(texHall, labelHall, labelHallPrize)
};

}  // namespace bowling
