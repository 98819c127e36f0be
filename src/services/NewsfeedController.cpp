/*
 * Passes each new count of unread messages on to AdManager's badge.
 */
#include "services/NewsfeedController.h"

#include "data/AdManager.h"

namespace bowling {

void NewsfeedController::OnUnreadMessagesCountChanged(int count) { AdManager::Instance()->UpdateNewsfeedCountBage(count); }

}  // namespace bowling
