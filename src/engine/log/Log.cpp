/*
 * Writes log lines to standard error with a time and a mark for their level, and counts errors.
 * After DateLog the times are UTC dates instead of seconds since the first line, and Measure
 * limits how much is written. Errors are counted before that limit, so LoggedErrors includes those
 * left out.
 */
#include "engine/log/Log.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <utility>

namespace engine {

static std::atomic<int>  errors{0}, escaped{0};
static std::atomic<bool> isDated{false};

void DateLog() { isDated = true; }

static std::string TimeNow() {
    static const auto start = std::chrono::steady_clock::now();
    char              text[32];
    if (!isDated) {
        std::snprintf(text, sizeof text, "%8.3f",
                      std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        return text;
    }
    const std::time_t now = std::time(nullptr);
    std::tm           date{};
    // strftime returns the length, which together with text makes the string.
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", gmtime_r(&now, &date))};
}

/// What runs for weeks must not fill the disk, whatever strangers provoke: so many lines of a level are written in a minute.
class Measure {
public:
    bool IsFull(LogLevel level) {
        constexpr int         MostAMinute = 300;
        const std::lock_guard lock(guard);
        const std::time_t     now = std::time(nullptr) / 60;
        // The count of lines left out is reported only when the first line of a later minute
        // arrives.
        if (std::exchange(minute, now) != now) {
            const int leftOut = std::exchange(tooMuch, 0);
            std::ranges::fill(written, 0);
            if (leftOut) std::fprintf(stderr, "%s warn  %d lines more were left out\n", TimeNow().c_str(), leftOut);
        }
        // Each level has its own count: the 300th line is written, the 301st is not. The sum in
        // tooMuch covers all levels.
        const bool isFull = ++written[static_cast<size_t>(level)] > MostAMinute;
        tooMuch += isFull;
        return isFull;
    }

private:
    std::mutex         guard;
    std::time_t        minute = 0;
    std::array<int, 3> written{};
    int                tooMuch = 0;
};

void WriteLog(LogLevel level, const std::string& line) {
    if (level == LogLevel::Error) ++errors;
    static Measure measure;
    if (isDated && measure.IsFull(level)) return;
    constexpr const char* marks[] = {"      ", "warn  ", "ERROR "};
    std::fprintf(stderr, "%s %s%s\n", TimeNow().c_str(), marks[static_cast<int>(level)], line.c_str());
}

int  LoggedErrors() { return errors; }
int  EscapedExceptions() { return escaped; }
void LogEscaped(const std::string& where, const std::exception& error) {
    ++escaped;
    LogError(where, ": ", error.what());
}

}  // namespace engine
