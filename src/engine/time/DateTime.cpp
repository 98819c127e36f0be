/*
 * Turns tick counts into calendar dates, other zones, a 64-bit form and text, and back. The zone
 * is one function pointer shared by the whole program: ToUtc(), ToLocal() and the binary form of
 * local times ask it for the offset, so their results change with it. Both readers return nothing
 * for input that they do not accept.
 */
#include "engine/time/DateTime.h"

#include <charconv>
#include <cstdio>

namespace engine {
namespace {

constexpr int64_t UtcBit    = int64_t{1} << 62;
constexpr int64_t TicksMask = UtcBit - 1;

// A constant initialiser: it is in place before code runs at start-up, so a SetZone() from another
// file's static initialiser is not overwritten.
DateTime::Zone zone = [](DateTime) { return TimeSpan(); };

}  // namespace

void DateTime::SetZone(Zone newZone) { zone = newZone; }

DateTime DateTime::ToUtc() const { return kind == Kind::Utc ? *this : DateTime(ticks - zone(*this).Ticks(), Kind::Utc); }

DateTime DateTime::ToLocal() const {
    // An unspecified time is handed over as Utc, or the zone would take it for a local one.
    return kind == Kind::Local ? *this : DateTime(ticks + zone(DateTime(ticks, Kind::Utc)).Ticks(), Kind::Local);
}

DateTime::Calendar DateTime::Split() const {
    // Years that begin in March put the leap day last. Tick 0 gives day 306, so yearOfEra 0,
    // dayOfYear 306 and month 10, which is January 1 of the year 1.
    int64_t day = ticks / TimeSpan::PerDay + 306;  // from March 1 of the year 0
    int64_t era = day / 146'097, dayOfEra = day % 146'097;
    int64_t yearOfEra = (dayOfEra - dayOfEra / 1460 + dayOfEra / 36'524 - dayOfEra / 146'096) / 365;
    int64_t dayOfYear = dayOfEra - (365 * yearOfEra + yearOfEra / 4 - yearOfEra / 100);
    int64_t month     = (5 * dayOfYear + 2) / 153;  // March is 0
    return {static_cast<int>(era * 400 + yearOfEra + (month >= 10)), static_cast<int>(month < 10 ? month + 3 : month - 9),
            static_cast<int>(dayOfYear - (153 * month + 2) / 5 + 1)};
}

int64_t DateTime::ToBinary() const {
    if (kind == Kind::Unspecified) return ticks;
    if (kind == Kind::Utc) return ticks | UtcBit;
    // East of Greenwich the first hours of the calendar lie before it in UTC: they wrap round.
    return ((ticks - zone(*this).Ticks()) & TicksMask) | std::numeric_limits<int64_t>::min();
}

std::optional<DateTime> DateTime::FromBinary(int64_t binary) {
    int64_t ticks = binary & TicksMask;
    Kind    kind  = binary < 0 ? Kind::Local : binary & UtcBit ? Kind::Utc : Kind::Unspecified;
    if (kind == Kind::Local) {
        // Undoes the wrap of ToBinary(): 00:30 on the first day, one hour ahead of UTC, was stored
        // as 2^62 less 30 minutes and becomes minus 30 minutes again.
        if (ticks > UtcBit - TimeSpan::PerDay) ticks -= UtcBit;
        ticks += zone(DateTime(ticks, Kind::Utc)).Ticks();
        if (ticks < 0) ticks += TimeSpan::PerDay;
    }
    if (ticks < 0 || ticks > MaxTicks) return std::nullopt;
    return DateTime(ticks, kind);
}

std::string DateTime::ToText() const {
    auto [year, month, day] = Split();
    char text[80];
    int  length = std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", month, day, year, Hour(), Minute(), Second());
    return {text, static_cast<size_t>(length)};
}

std::optional<DateTime> DateTime::FromText(std::string_view text) {
    constexpr std::string_view form = "00/00/0000 00:00:00";
    if (text.size() != form.size()) return std::nullopt;
    for (size_t i = 0; i < form.size(); ++i)
        if (form[i] == '0' ? text[i] < '0' || text[i] > '9' : text[i] != form[i]) return std::nullopt;
    auto number = [&](size_t at, size_t length) {
        int value = 0;
        std::from_chars(text.data() + at, text.data() + at + length, value);
        return value;
    };
    int year = number(6, 4);
    if (year == 0) return std::nullopt;
    DateTime result(year, number(0, 2), number(3, 2), number(11, 2), number(14, 2), number(17, 2));
    // The constructor lets such parts run over, so the text no longer matches: 02/30/2023 comes
    // back as 03/02/2023.
    if (result.ToText() != text) return std::nullopt;  // a 13th month or a 61st minute
    return result;
}

}  // namespace engine
