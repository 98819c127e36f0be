/*
 * Three benchmarks time how long texts and data tables take to load. The first walks every listed
 * table and keeps a clock for each, so a slow table shows up by name beside the overall figure.
 * The other two time the table texts and the screen texts as a whole.
 */
#include "core/DesignDataLocalization.h"
#include "core/Table.h"
#include "engine/templates/Resources.h"
#include "engine/text/Localisation.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace bowling {
namespace {

/// Reads every shipped table, and reports the microseconds of each.
void Tables(benchmark::State& state) {
    std::map<std::string, double> total;
    for (auto _ : state)
        for (const std::string& path : Resources::List("Res/xts", ".xts")) {
            // Without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole path is the
            // name.
            const std::string name  = path.substr(path.rfind('/') + 1);
            const auto        start = std::chrono::steady_clock::now();
            benchmark::DoNotOptimize(ReadTable<std::string>(
                name + ".xts", {{"ID", [](std::string& row, std::string_view text) { return row = text, true; }}}));
            total[name] += std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
        }
    // The sums run over all rounds: 600 microseconds in 3 rounds are reported as 200.
    for (const auto& [name, microseconds] : total) state.counters[name] = microseconds / static_cast<double>(state.iterations());
}
BENCHMARK(Tables)->Unit(benchmark::kMicrosecond);

void TableTexts(benchmark::State& state) {
    for (auto _ : state) DesignDataLocalization().Load();
}
BENCHMARK(TableTexts)->Unit(benchmark::kMicrosecond);

void ScreenTexts(benchmark::State& state) {
    for (auto _ : state) {
        Localisation::SetLanguage("Korean");
        benchmark::DoNotOptimize(Localisation::Get("Number"));
    }
}
BENCHMARK(ScreenTexts)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace bowling
