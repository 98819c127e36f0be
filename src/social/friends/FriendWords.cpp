/*
 * Orders two friends for a sorted list and words the time since one was last seen. SortFriendList
 * compares a tuple of ranks first and the names only on a tie; LastSeenText picks a text by the
 * length of the span.
 */
#include "social/friends/FriendWords.h"

#include "core/UILocalizationManager.h"
#include "engine/text/Unicode.h"

#include <tuple>

namespace bowling {

/// Friends whom the social network does not know are called by their number.
static bool IsNumber(const std::string& name) {
    int64_t number = 0;
    return ReadValue(name, number) && number > 0;
}

bool SortFriendList(const FriendInfo& a, const FriendInfo& b) {
    // Whole seconds: "less than a second apart" would be no order among three.
    const auto rank = [](const FriendInfo& one) {
        // False sorts before true, so each flag names what sinks a friend. An online friend from
        // elsewhere still stands above an offline Facebook friend. The login time is negated to
        // put the latest first.
        return std::tuple(one.isBlocked, !one.isOnline, one.friendType != CommonDefine::FriendType::FacebookFriend,
                          -(one.lastLoginTime.Ticks() / TimeSpan::PerSecond), IsNumber(one.name), one.name.empty());
    };
    const auto first = rank(a), second = rank(b);
    return first != second ? first < second : CompareNames(a.name, b.name) < 0;
}

std::string LastSeenText(TimeSpan away) {
    const std::string key   = "PanelPlaywithFriends_Renew_Status_";
    const auto        whole = [](double amount) { return static_cast<int>(amount); };
    // Fractions are cut off: 30 seconds would give 0 minutes, so 1 is the least shown.
    if (away < TimeSpan::FromHours(1)) return LocalMgr::Get(key + "60M", std::max(1, whole(away.TotalMinutes())));
    // Exactly 12 hours still shows its number; 12 and a half falls to the next text, which has
    // none.
    if (away <= TimeSpan::FromHours(12)) return LocalMgr::Get(key + "12h", whole(away.TotalHours()));
    if (away <= TimeSpan::FromHours(24)) return LocalMgr::Get(key + "24h");
    if (away <= TimeSpan::FromHours(48)) return LocalMgr::Get(key + "48h");
    if (away <= TimeSpan::FromDays(7)) return LocalMgr::Get(key + "7d", whole(away.TotalDays()));
    return LocalMgr::Get(key + (away <= TimeSpan::FromDays(14) ? "14d" : "more14d"));
}

}  // namespace bowling
