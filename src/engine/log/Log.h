// One line for the person who will read it at night: what happened, to what, and what the program did about it.
#pragma once

#include <exception>
#include <sstream>
#include <string>

namespace engine {

enum class LogLevel { Info, Warning, Error };

/// Writes a line with time and level to the terminal. Any thread.
void WriteLog(LogLevel level, const std::string& line);
/// From now on the time is the date, in UTC, and not the seconds since the start: for what runs for weeks.
void DateLog();
/// How many errors were written since the start: a headless run fails if there was one.
int LoggedErrors();

/// An exception that left a hook, a routine or a callback: an error, and a fault of the program in any case.
void LogEscaped(const std::string& where, const std::exception& error);
int  EscapedExceptions();

namespace detail {
template <class... Parts>
std::string Join(const Parts&... parts) {
    std::ostringstream line;
    (line << ... << parts);
    return std::move(line).str();
}
}  // namespace detail

template <class... Parts>
void LogInfo(const Parts&... parts) {
    WriteLog(LogLevel::Info, detail::Join(parts...));
}
template <class... Parts>
void LogWarning(const Parts&... parts) {
    WriteLog(LogLevel::Warning, detail::Join(parts...));
}
template <class... Parts>
void LogError(const Parts&... parts) {
    WriteLog(LogLevel::Error, detail::Join(parts...));
}

}  // namespace engine
