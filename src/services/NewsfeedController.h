// The lobby's news: their number on the menu's badge, and the board.
#pragma once

#include "core/SceneComponent.h"
#include "services/native/Newsfeed.h"

namespace bowling {

class NewsfeedController final : public OVSingleton<NewsfeedController>, public NewsfeedManager {
    void OnUnreadMessagesCountChanged(int count) override;
};

}  // namespace bowling
