// Dates and spans in ticks of 100 ns. What time it is, and in which zone, the wall clock tells.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A length of time. Parts (hours 0 to 23) carry the sign of the whole; totals are fractions.
class TimeSpan {
public:
    static constexpr int64_t PerMillisecond = 10'000, PerSecond = 10'000'000, PerMinute = 60 * PerSecond,
                             PerHour = 60 * PerMinute, PerDay = 24 * PerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : ticks(ticks) {}
    constexpr TimeSpan(int days, int hours, int minutes, int seconds)
        : ticks(days * PerDay + hours * PerHour + minutes * PerMinute + seconds * PerSecond) {}

    static constexpr TimeSpan FromDays(double days) { return Of(days, PerDay); }
    static constexpr TimeSpan FromHours(double hours) { return Of(hours, PerHour); }
    static constexpr TimeSpan FromMinutes(double minutes) { return Of(minutes, PerMinute); }
    static constexpr TimeSpan FromSeconds(double seconds) { return Of(seconds, PerSecond); }

    constexpr int64_t Ticks() const { return ticks; }
    constexpr int     Days() const { return static_cast<int>(ticks / PerDay); }
    constexpr int     Hours() const { return static_cast<int>(ticks / PerHour % 24); }
    constexpr int     Minutes() const { return static_cast<int>(ticks / PerMinute % 60); }
    constexpr int     Seconds() const { return static_cast<int>(ticks / PerSecond % 60); }
    constexpr int     Milliseconds() const { return static_cast<int>(ticks / PerMillisecond % 1000); }

    constexpr double TotalDays() const { return static_cast<double>(ticks) / PerDay; }
    constexpr double TotalHours() const { return static_cast<double>(ticks) / PerHour; }
    constexpr double TotalMinutes() const { return static_cast<double>(ticks) / PerMinute; }
    constexpr double TotalSeconds() const { return static_cast<double>(ticks) / PerSecond; }

    constexpr TimeSpan operator-() const { return TimeSpan(-ticks); }
    constexpr TimeSpan operator+(TimeSpan other) const { return TimeSpan(ticks + other.ticks); }
    constexpr TimeSpan operator-(TimeSpan other) const { return TimeSpan(ticks - other.ticks); }
    constexpr auto     operator<=>(const TimeSpan&) const = default;

private:
    /// Server-tuned numbers may be absurd: they end at the longest span instead of overflowing.
    static constexpr TimeSpan Of(double amount, int64_t unit) {
        constexpr int64_t longest = int64_t{1} << 62;
        double            value   = amount * static_cast<double>(unit);
        if (!(value > -static_cast<double>(longest))) return TimeSpan(-longest);
        if (value >= static_cast<double>(longest)) return TimeSpan(longest);
        return TimeSpan(static_cast<int64_t>(value + (value < 0 ? -0.5 : 0.5)));
    }

    int64_t ticks = 0;
};

/// A date and time of day between the years 1 and 9999. Comparing and subtracting look at the clock face alone, not at the kind.
class DateTime {
public:
    enum class Kind : uint8_t { Unspecified, Utc, Local };

    static constexpr int64_t MaxTicks = 3'155'378'975'999'999'999;

    constexpr DateTime() = default;
    /// Ticks beyond the calendar end at its border.
    constexpr explicit DateTime(int64_t ticks, Kind kind = Kind::Unspecified)
        : ticks(ticks < 0          ? 0
                : ticks > MaxTicks ? MaxTicks
                                   : ticks),
          kind(kind) {}
    /// Parts out of range run over: February 30 is March 1 or 2.
    constexpr DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Kind::Unspecified)
        : DateTime(DaysBefore(year, month) * TimeSpan::PerDay + TimeSpan(day - 1, hour, minute, second).Ticks(), kind) {}

    static constexpr DateTime Min() { return DateTime(0); }
    static constexpr DateTime Max() { return DateTime(MaxTicks); }

    constexpr int64_t Ticks() const { return ticks; }
    constexpr Kind    GetKind() const { return kind; }

    int                Year() const { return Split().year; }
    int                Month() const { return Split().month; }
    int                Day() const { return Split().day; }
    constexpr int      Hour() const { return TimeOfDay().Hours(); }
    constexpr int      Minute() const { return TimeOfDay().Minutes(); }
    constexpr int      Second() const { return TimeOfDay().Seconds(); }
    constexpr int      DayOfWeek() const { return static_cast<int>((ticks / TimeSpan::PerDay + 1) % 7); }  ///< Sunday is 0
    int                DayOfYear() const { return static_cast<int>(ticks / TimeSpan::PerDay - DaysBefore(Year(), 1)) + 1; }
    constexpr DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::PerDay, kind); }
    constexpr TimeSpan TimeOfDay() const { return TimeSpan(ticks % TimeSpan::PerDay); }

    constexpr DateTime operator+(TimeSpan span) const { return DateTime(ticks + span.Ticks(), kind); }
    constexpr DateTime operator-(TimeSpan span) const { return DateTime(ticks - span.Ticks(), kind); }
    constexpr TimeSpan operator-(DateTime other) const { return TimeSpan(ticks - other.ticks); }
    constexpr auto     operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }
    constexpr bool     operator==(const DateTime& other) const { return ticks == other.ticks; }

    /// The same instant in the other zone; an unspecified time counts as one of the zone it comes from.
    DateTime ToUtc() const;
    DateTime ToLocal() const;

    /// The form that messages and saved preferences use: ticks in bits 0 to 61, bit 62 marks UTC, bit 63 a local time, kept in
    /// UTC.
    int64_t                        ToBinary() const;
    static std::optional<DateTime> FromBinary(int64_t binary);

    /// "MM/dd/yyyy HH:mm:ss"
    std::string                    ToText() const;
    static std::optional<DateTime> FromText(std::string_view text);

    /// How far local time is ahead of UTC at a time, given as local (or unspecified) or UTC. The wall clock sets it; none until
    /// then.
    using Zone = TimeSpan (*)(DateTime at);
    static void SetZone(Zone zone);

private:
    struct Calendar {
        int year, month, day;
    };
    Calendar Split() const;

    /// Days from the first day of the calendar to the first of a month (shifted so that a year ends with February).
    static constexpr int64_t DaysBefore(int year, int month) {
        int64_t months = int64_t{year} * 12 + month - 3, y = months / 12, m = months % 12;
        return y * 365 + y / 4 - y / 100 + y / 400 + (153 * m + 2) / 5 - 306;
    }

    int64_t ticks = 0;
    Kind    kind  = Kind::Unspecified;
};

}  // namespace engine
