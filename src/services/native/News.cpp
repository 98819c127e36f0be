/*
 * Works out which news is on at the server's time and answers the module's newsfeed functions with
 * it. The table is a weekly plan; each call of Current lays it over the present week and the one
 * before, and nothing of the result is kept. Whether a message is unread follows from one stored
 * time, that of the last look, and from the time of registration. The C functions below build on
 * this: counting also reports a changed number of unread messages, and showing counts first, then
 * sets up the board and plays it as a popup.
 */
#include "services/native/News.h"

#include "core/Table.h"
#include "data/AccountManager.h"
#include "engine/storage/Preferences.h"
#include "net/game/OVNetwork.h"
#include "services/native/PanelNewsBoard.h"
#include "services/native/osservices.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

constexpr const char* ReadKey = "NewsRead";  // Unix time

static DateTime Now() { return OVNetwork::Instance()->ServerTime(); }
// Whole seconds since the start of 1970; the fraction is cut off.
static int      UnixTime(DateTime time) { return static_cast<int>((time - DateTime(1970, 1, 1)).TotalSeconds()); }

static const std::vector<std::shared_ptr<News::Message>>& Week() {
    using Row              = News::Message;
    // Read on the first call and kept from then on, so a later change of the table is not seen in
    // this run.
    static const auto rows = ReadTable<Row>("New_RefNews.xts", {{"ID", &Row::id},
                                                                {"DayOfWeek", &Row::day},
                                                                {"StartHour", &Row::hour},
                                                                {"Hours", &Row::hours},
                                                                {"Picture", &Row::picture},
                                                                {"Move", &Row::move},
                                                                {"IsUrgent", Flag(&Row::isUrgent)},
                                                                {"Title", &Row::title},
                                                                {"Text", &Row::text}});
    return rows;
}

std::vector<News::Message> News::Current() {
    constexpr int        DaysAWeek = 7;
    std::vector<Message> messages;
    // Goes back to the midnight that began the week: on a Wednesday, day 3, three days are taken
    // off today's date.
    const DateTime       now = Now(), sunday = now.Date() - TimeSpan(now.DayOfWeek(), 0, 0, 0);
    for (const auto& row : Week())
        for (const int weeks : {-1, 0}) {
            // Last week is tried as well, for a message may run over the week's end. With day 6,
            // hour 20 and 48 hours, on Sunday at 10:00 this week's start is still to come, but
            // last week's, -7 + 6 = -1 day from Sunday, was yesterday at 20:00 and lasts until
            // Monday.
            const DateTime start = sunday + TimeSpan(weeks * DaysAWeek + row->day, row->hour, 0, 0);
            // The first moment belongs to the message, the last does not: 2 hours from 10:00 are
            // over at 12:00 sharp.
            if (start > now || start + TimeSpan(0, row->hours, 0, 0) <= now) continue;
            // Copied, because the start is written into it and the rows of the table are shared by
            // later calls.
            messages.push_back(*row);
            messages.back().start = start;
        }
    std::ranges::stable_sort(messages, std::greater(), &Message::start);
    // The second sort must be stable: it moves the urgent ones to the front and keeps the order by
    // start within both groups.
    std::ranges::stable_sort(messages, std::greater(), &Message::isUrgent);
    return messages;
}

bool News::Message::IsUnread() const {
    // Both comparisons are strict, so a message that began in the very second of the last look
    // counts as read. The second one keeps a new player from finding old news unread.
    return UnixTime(start) > Preferences::Get(ReadKey, 0) && start > AccountManager::Instance()->RegisterTime.ToUtc();
}
void News::Read() {
    // Stored before the count below, which reads this time again and would otherwise still find
    // the old messages unread.
    Preferences::Set(ReadKey, UnixTime(Now()));
    os_newsfeed_messagesCount();  // tells that there is nothing new any more
}
// With 0 stored, only the time of registration still decides what is unread.
void News::Forget() { Preferences::Set(ReadKey, 0); }

}  // namespace bowling

// ---- what games can ask --------------------------------------------------------------------------------------------

using bowling::News;

static bowling::Ref<bowling::PanelNewsBoard> Board() { return bowling::Prefabs().panelNewsBoard(); }
static os_countEvent                         unreadChanged = nullptr;

static uint32_t CountUnread(bool isUrgentOnly) {
    const auto isCounted = [=](const News::Message& one) { return one.IsUnread() && (one.isUrgent || !isUrgentOnly); };
    return static_cast<uint32_t>(std::ranges::count_if(News::Current(), isCounted));
}
/// Also tells how many are unread when that has changed: nobody asks for it by himself.
static uint32_t Count() {
    static uint32_t told   = 0;
    const uint32_t  unread = CountUnread(false);
    // The new number is stored before the callback is called. As told begins at 0, a first count
    // of 0 reports nothing; going from 2 to 0 reports 0.
    if (std::exchange(told, unread) != unread && unreadChanged) unreadChanged(unread);
    return static_cast<uint32_t>(News::Current().size());
}
static uint32_t Show(bool isUrgentOnly) {
    if (Count() == 0 || !Board()) return 0;
    // Set before the popup is played, since the board reads and clears this when it comes in.
    Board()->SetUrgentOnly(isUrgentOnly);
    bowling::UIPopupPanelManager::PlayPopup(Board());
    return 1;
}

// The news comes from a table that is read on demand, so there is nothing to start, and isRunning
// can answer 1 from the beginning.
void     os_newsfeed_start(const char*) {}
void     os_newsfeed_reset() { News::Forget(); }
uint32_t os_newsfeed_isRunning() { return 1; }
uint32_t os_newsfeed_showBoard() { return Show(false); }
uint32_t os_newsfeed_showUrgentBoard() { return os_newsfeed_canShowUrgentBoard() ? Show(true) : 0; }
void     os_newsfeed_dismissBoard() {
        if (Board()) Board()->Out();
}
// Looks for urgent messages whether read or not, unlike the count of unread ones.
uint32_t os_newsfeed_canShowUrgentBoard() { return std::ranges::any_of(News::Current(), &News::Message::isUrgent); }
uint32_t os_newsfeed_messagesCount() { return Count(); }
uint32_t os_newsfeed_unreadMessagesCount() { return CountUnread(false); }
uint32_t os_newsfeed_unreadUrgentMessagesCount() { return CountUnread(true); }

void os_newsfeed_setNewsfeedBoardWillAppearCallback(os_event) {}
void os_newsfeed_setNewsfeedBoardWillDisappearCallback(os_event) {}
void os_newsfeed_setNewsfeedBoardDidAppearCallback(os_event callback) { bowling::PanelNewsBoard::didAppear = callback; }
void os_newsfeed_setNewsfeedBoardDidDisappearCallback(os_event callback) { bowling::PanelNewsBoard::didDisappear = callback; }
void os_newsfeed_setNewsfeedUnreadMessagesCountChangedCallback(os_countEvent callback) { unreadChanged = callback; }
