#pragma once

#include "core/MainMenuBadgeManager.h"

namespace engine {
class Label;
}

namespace bowling {

/// A game of the arcade: what it offers now, and whether one can play for nothing.
class MiniGameCard final : public SceneComponent {
public:
    /// So many games are free: the card says so in yellow before one reads it, and its toy hops.
    void ShowCount(int count);
    void ShowState(std::string text);
    void ShowMark(EMAIN_MENU_ID game);

private:
    Ref<Object> free, isNew, isHot;
    Ref<Label>  count, state;
    FIELDS(free, isNew, isHot, count, state)
};

}  // namespace bowling
