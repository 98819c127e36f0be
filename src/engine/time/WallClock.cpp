/*
 * Tells the time from one of two sources. Normally it is the system clock plus the pace's lead and
 * the shift, with the machine's own zone; after Set() it is the given time, carried on by real
 * microseconds with a fixed offset, and neither pace nor shift counts. FollowMachine() goes back
 * to the first.
 */
#include "engine/time/WallClock.h"

#include "engine/loop/Time.h"
#include "engine/time/ClockShift.h"
#include "engine/time/Pace.h"

#include <chrono>
#include <ctime>

namespace engine::WallClock {

namespace {

constexpr DateTime Epoch(1970, 1, 1, 0, 0, 0, DateTime::Kind::Utc);

struct Driven {
    DateTime utc;
    TimeSpan offset;
    int64_t  since;  // in real microseconds
};
std::optional<Driven> driven;
TimeSpan              shift;

TimeSpan MachineOffset(DateTime utc) {
    const time_t seconds = (utc - Epoch).Ticks() / TimeSpan::PerSecond;
    tm           local{};
    localtime_r(&seconds, &local);
    return TimeSpan(local.tm_gmtoff * TimeSpan::PerSecond);
}

TimeSpan OffsetAt(DateTime at) {
    if (driven) return driven->offset;
    const TimeSpan offset = MachineOffset(at);
    // A local time was taken for UTC, which errs by hours where summer time begins or ends.
    return at.GetKind() == DateTime::Kind::Utc ? offset : MachineOffset(at - offset);
}

// Its initialiser is there for the side effect: it installs OffsetAt at start-up, without a call
// from outside.
const bool isZoneSet = (DateTime::SetZone(OffsetAt), true);

}  // namespace

DateTime UtcNow() {
    // A microsecond is 10 ticks.
    if (driven) return driven->utc + TimeSpan((Time::RealMicroseconds() - driven->since) * 10);
    const auto now  = std::chrono::system_clock::now().time_since_epoch();
    const auto lead = std::chrono::duration<double>(PaceLead());
    return Epoch + shift +
           TimeSpan(std::chrono::duration_cast<std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>>(now + lead).count());
}
DateTime Now() { return UtcNow().ToLocal(); }
TimeSpan UtcOffset() { return OffsetAt(UtcNow()); }

void Set(DateTime utc, TimeSpan offset) {
    // Keeps the ticks but forces the kind to Utc, since Now() would return a time marked Local
    // unconverted.
    driven = Driven{DateTime(utc.Ticks(), DateTime::Kind::Utc), offset, Time::RealMicroseconds()};
    DateTime::SetZone(OffsetAt);
}
void Shift(TimeSpan ahead) { shift = ahead; }
void FollowMachine() {
    driven.reset();
    shift = {};
    DateTime::SetZone(OffsetAt);
}

}  // namespace engine::WallClock
