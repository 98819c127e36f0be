// Time that runs out.
#pragma once

#include "engine/loop/Time.h"
#include "engine/time/DateTime.h"

#include <algorithm>
#include <cmath>

namespace bowling {

/// By the real time since the start: a pause, summer time, another zone or a clock set anew move nothing. Whatever is said to
/// come "in so many seconds" is kept in one of these. One that was never set is over.
class Countdown {
public:
    Countdown() = default;
    explicit Countdown(double seconds) : end(engine::Time::Real() + seconds) {}

    bool             IsOver() const { return engine::Time::Real() >= end; }
    float            Seconds() const { return static_cast<float>(std::max(0., end - engine::Time::Real())); }
    engine::TimeSpan Left() const { return engine::TimeSpan::FromSeconds(std::max(0., end - engine::Time::Real())); }
    /// In a row that comes every so many seconds, the first one that is not over.
    Countdown Next(double every) const {
        Countdown next;
        next.end = end + every * std::max(1., std::ceil((engine::Time::Real() - end) / every));
        return next;
    }
    bool operator==(const Countdown&) const = default;

private:
    double end = 0;
};

}  // namespace bowling
