#include "engine/storage/Files.h"
#include "services/GameZephyn.h"

#include <benchmark/benchmark.h>

namespace bowling {

/// What an event costs the frame in which it happens, its line in the file included.
static void Report(benchmark::State& state) {
    engine::Files::UseScratchFolders();
    GameZephyn::Instance()->Login("000010000");
    for (auto _ : state) GameZephyn::Instance()->EventShare(true, "facebook", "1on1Result");
}
BENCHMARK(Report)->Iterations(900);  // as many as may wait

}  // namespace bowling
