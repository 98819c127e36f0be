#pragma once

#include "social/ShareButton.h"

namespace bowling {

/// Offers to tell others how the player has won there.
void ShareWin(const std::string& stage, std::initializer_list<Ref<ShareButton>> buttons);

}  // namespace bowling
