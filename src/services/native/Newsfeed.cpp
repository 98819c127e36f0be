/*
 * Connects the manager to the module's C functions. Questions go straight through, and numbers
 * come back as bool or int. What the module reports takes the other way: a callback posts an
 * event, and this calls the manager on the game's thread.
 */
#include "services/native/Newsfeed.h"

#include "services/native/PluginsUtils.h"
#include "services/native/osservices.h"

namespace bowling {

// The callbacks are plain function pointers and can capture nothing, so they find the manager
// here. It has to live as long as events may still arrive.
static NewsfeedManager* manager = nullptr;  // the module's callbacks know nobody
static CallbackEvents   callbackEvents;

void CApiNewsfeedImplementation::StartNewsfeed(NewsfeedManager& newManager) {
    // Must be set before the callbacks are registered, for the posted events go through this
    // pointer.
    manager = &newManager;
    os_connection_load_helper();
    // The outer function runs on the thread of whoever calls it and does no more than post; the
    // inner one runs later and touches the manager.
    os_newsfeed_setNewsfeedBoardDidAppearCallback([] { callbackEvents.AddEvent([] { manager->OnBoardDidAppear(); }); });
    os_newsfeed_setNewsfeedBoardDidDisappearCallback([] { callbackEvents.AddEvent([] { manager->OnBoardDidDisappear(); }); });
    os_newsfeed_setNewsfeedUnreadMessagesCountChangedCallback([](uint32_t count) {
        // The count is captured by value, as the event runs after the callback has returned.
        callbackEvents.AddEvent([count] { manager->OnUnreadMessagesCountChanged(static_cast<int>(count)); });
    });
    os_newsfeed_start(PluginsUtils::GetApplicationId());
}

void CApiNewsfeedImplementation::Reset() { os_newsfeed_reset(); }
bool CApiNewsfeedImplementation::IsRunning() { return os_newsfeed_isRunning(); }
bool CApiNewsfeedImplementation::ShowBoard() { return os_newsfeed_showBoard(); }
bool CApiNewsfeedImplementation::ShowUrgentBoard() { return os_newsfeed_showUrgentBoard(); }
bool CApiNewsfeedImplementation::CanShowUrgentBoard() { return os_newsfeed_canShowUrgentBoard(); }
void CApiNewsfeedImplementation::DismissBoard() { os_newsfeed_dismissBoard(); }
int  CApiNewsfeedImplementation::GetMessagesCount() { return static_cast<int>(os_newsfeed_messagesCount()); }
int  CApiNewsfeedImplementation::GetUnreadMessagesCount() { return static_cast<int>(os_newsfeed_unreadMessagesCount()); }
int  CApiNewsfeedImplementation::GetUnreadUrgentMessagesCount() {
     return static_cast<int>(os_newsfeed_unreadUrgentMessagesCount());
}

}  // namespace bowling
