/*
 * Turns a time span into localized text: the largest unit that is not zero picks the key, and the
 * text gets all four parts.
 */
#include "ui/TimeLeft.h"

#include "core/UILocalizationManager.h"

namespace bowling::TimeLeft {

static std::string Get(const char* key, TimeSpan left) {
    return LocalMgr::Get(key, left.Days(), left.Hours(), left.Minutes(), left.Seconds());
}

std::string Clock(TimeSpan left) {
    left = std::max(left, TimeSpan());
    return Get(left.Days() > 0 ? "TimeLeft_Clock_Day" : left.Hours() > 0 ? "TimeLeft_Clock_Hour" : "TimeLeft_Clock_Min", left);
}

std::string Words(TimeSpan left) {
    // 20 seconds become one minute, while zero and less end as zero.
    if (left > TimeSpan()) left = std::max(left, TimeSpan::FromMinutes(1));
    left = std::max(left, TimeSpan());
    return Get(left.Days() > 0 ? "TimeLeft_Words_Day" : left.Hours() > 0 ? "TimeLeft_Words_Hour" : "TimeLeft_Words_Min", left);
}

}  // namespace bowling::TimeLeft
