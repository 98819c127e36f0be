// What the benchmarks read from the machine.
#pragma once

#include <unistd.h>

#include <ctime>
#include <fstream>
#include <string>

namespace bowling {

inline double Milliseconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
}

/// Since the program was started, with all that ran before main.
inline double MillisecondsSinceStart() {
    std::ifstream stat("/proc/self/stat");
    std::string   word;
    for (int i = 0; i < 22; ++i) stat >> word;
    return Milliseconds(CLOCK_BOOTTIME) - std::stod(word) * 1e3 / static_cast<double>(sysconf(_SC_CLK_TCK));
}

inline double ResidentMegabytes() {
    std::ifstream statm("/proc/self/statm");
    double        size = 0, resident = 0;
    statm >> size >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

}  // namespace bowling
