/*
 * Measures what a list screen costs a frame, at rest and under a moving finger, and what it costs
 * to make such a screen and throw it away. List builds the template as text with as many rows as
 * asked, and the benchmarks copy it and run the loop one frame an iteration.
 */
#include <benchmark/benchmark.h>

#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/templates/Template.h"

namespace engine {
namespace {

/// Nine widgets a row.
std::shared_ptr<Template> List(int rows) {
    std::string xml = R"(<panel> <box size="600 800"> <scrollView> <column anchor="top" width="572" gap="7">)";
    for (int i = 0; i < rows; ++i)
        xml +=
            R"(<row style="listRow" fill="width"> <sprite sprite="medal2" size="56"/> <box style="avatar" face.sprite="face-tom" flag.sprite="flag-de"/>
                  <label style="label" fill="width" align="Left" text="Player )" +
            std::to_string(i) + R"("/> <label style="number" text="95,110"/>
                  <button style="second inRow" text="VS"/> </row>)";
    return Template::Parse(xml + "</column> </scrollView> </box> </panel>", "list");
}

/// A frame of a screen in which nothing changes, or that a finger scrolls; what drawing costs is the canvas's figure.
void ShowList(benchmark::State& state, int rows, bool scrolls) {
    LoadTheme();
    Object* list = List(rows)->Copy();
    for (auto _ : state) {
        // A new swipe begins only when the input has finished the last; without this check each
        // frame would start another.
        if (scrolls && !Input::IsBusy()) Input::Swipe({300, 300}, {300, 700}, 2);
        RunFrames(1);
    }
    // The library may call ShowList several times, and a list left behind would be measured along
    // with the next.
    list->Destroy();
}
// 22 rows of nine widgets are 198, near enough to the 200 of the name; 500 rows are 4500.
BENCHMARK_CAPTURE(ShowList, Still200, 22, false);
BENCHMARK_CAPTURE(ShowList, Scrolling200, 22, true);
BENCHMARK_CAPTURE(ShowList, Still4500, 500, false);
BENCHMARK_CAPTURE(ShowList, Scrolling4500, 500, true);

void MakeScreenOf200(benchmark::State& state) {
    LoadTheme();
    // Parsed once outside the loop, so an iteration counts only the copy, its first frame and its
    // end.
    const auto screen = List(22);
    for (auto _ : state) {
        Object* copy = screen->Copy();
        RunFrames(1);
        copy->Destroy();
    }
}
BENCHMARK(MakeScreenOf200);

}  // namespace
}  // namespace engine
