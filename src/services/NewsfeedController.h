// The publisher's news, which his own module brings and draws on a board over the game.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// That module is no part of this game, so there are never any news.
class NewsfeedController : public OVSingleton<NewsfeedController> {
public:
    int  TotalNews() const { return 0; }
    bool IsShowingNewsfeed() const { return false; }
    void ShowBoard() {}
    void DismissBoard() {}
};

}  // namespace bowling
