/*
 * Decides whether the player may be asked to rate the game, and asks through a confirmation popup.
 * os_rate_startWithDelegate puts limits, texts and callbacks into the one question object and
 * counts a start. Counters and the day of the last asking are kept in Preferences, apart from that
 * object. os_rate_showRatePopup checks the limits itself, and the answer comes back through
 * Question.
 */
#include "core/Utility.h"
#include "engine/loop/Time.h"
#include "engine/storage/Preferences.h"
#include "net/web/WebCommon.h"
#include "services/native/osservices.h"
#include "startup/OutsideLinks.h"
#include "ui/PopupUI.h"

#include <string>

using namespace bowling;
namespace Preferences = engine::Preferences;

namespace {

constexpr const char *StartsKey = "RateStarts", *DayKey = "RateDay", *ExperiencesKey = "RateExperiences";

/// A plain confirmation that leads to the game's page in the store.
struct Question {
    void Answer(bool isYes) {
        if (isYes) OpenStorePage();
        // Cleared before the callback, so that didDisappear already finds the question closed.
        isShown = false;
        didDisappear();
    }
    void Yes() { Answer(true); }
    void No() { Answer(false); }

    uint32_t    mostPerVersion = 0, leastStarts = 0, leastExperiences = 0;
    double      leastSeconds = 0, leastDays = 0;
    std::string title, message;
    os_event    willAppear = nullptr, didAppear = nullptr, didDisappear = nullptr;
    bool        isEnabled = true, isShown = false;
};
Question question;

// The version is part of the key, so askings are counted anew for each version, while starts and
// experiences add up across versions.
std::string AskedKey() { return std::string("RateAsked_") + ClientVersion::target_Version; }
uint32_t    Kept(const std::string& key) { return static_cast<uint32_t>(Preferences::Get(key, 0)); }
void        Count(const std::string& key) { Preferences::Set(key, Preferences::Get(key, 0) + 1); }

}  // namespace

void os_rate_startWithDelegate(uint32_t questionLimitPerVersion, double minimumActiveTime, uint32_t minimumSessionStarts,
                               double minimumDaysInterval, uint32_t minimumPositiveExperiences, const char* title,
                               const char* message, const char*, const char*, os_event willAppear, os_event didAppear, os_event,
                               os_event didDisappear, os_ownPopup, uint32_t) {
    // Fields left out take their defaults, so this also enables the question and marks it as not
    // shown.
    question = {questionLimitPerVersion,
                minimumSessionStarts,
                minimumPositiveExperiences,
                minimumActiveTime,
                minimumDaysInterval,
                title,
                message,
                willAppear,
                didAppear,
                didDisappear};
    Count(StartsKey);
}

bool os_rate_canShowRatePopup() {
    // The default limit of 0 makes this fail until the start call has been made. With a limit of
    // 2, counts 0 and 1 pass and 2 is refused.
    return question.isEnabled && !question.isShown && Kept(AskedKey()) < question.mostPerVersion &&
           Kept(StartsKey) >= question.leastStarts && Kept(ExperiencesKey) >= question.leastExperiences &&
           engine::Time::Real() >= question.leastSeconds &&
           Utility::DayCount() - Preferences::Get(DayKey, 0) >= question.leastDays;
}
bool os_rate_showRatePopup() {
    if (!os_rate_canShowRatePopup()) return false;
    // Set before willAppear, so that a callback that tries to show the question again is refused.
    question.isShown = true;
    question.willAppear();
    PopupUI::OpenConfirmation(question.title, question.message, engine::Bind<&Question::Yes>(&question),
                              engine::Bind<&Question::No>(&question));
    // Being shown is what counts, whatever the answer will be.
    Count(AskedKey());
    Preferences::Set(DayKey, Utility::DayCount());
    question.didAppear();
    return true;
}
void os_rate_enable() { question.isEnabled = true; }
void os_rate_disable() { question.isEnabled = false; }
void os_rate_experienceCompleted() { Count(ExperiencesKey); }
