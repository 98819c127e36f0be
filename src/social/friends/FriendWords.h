// In which order friends stand, and how long ago one was there.
#pragma once

#include "social/friends/FriendManager.h"

namespace bowling {

/// Does `a` come first? Who is there stands on top, who is blocked at the end.
bool SortFriendList(const FriendInfo& a, const FriendInfo& b);
/// "3 h ago": the longer, the rougher.
std::string LastSeenText(TimeSpan away);

}  // namespace bowling
