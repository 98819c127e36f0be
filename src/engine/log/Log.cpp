#include "engine/log/Log.h"

#include <atomic>
#include <chrono>
#include <cstdio>

namespace engine {

static std::atomic<int> errors{0}, escaped{0};

void WriteLog(LogLevel level, const std::string& line) {
    static const auto start = std::chrono::steady_clock::now();
    if (level == LogLevel::Error) ++errors;
    constexpr const char* marks[] = {"      ", "warn  ", "ERROR "};
    const double          seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    std::fprintf(stderr, "%8.3f %s%s\n", seconds, marks[static_cast<int>(level)], line.c_str());
}

int  LoggedErrors() { return errors; }
int  EscapedExceptions() { return escaped; }
void LogEscaped(const std::string& where, const std::exception& error) {
    ++escaped;
    LogError(where, ": ", error.what());
}

}  // namespace engine
